#pragma once

#include <algorithm>
#include <memory>
#include <span>
#include <vector>

#include "engine/Engine.h"
#include "engine/values/Json.h"
#include "engine/values/Random.h"
#include "game/data/player/cards/ChangedRows.h"

namespace velumen {

/// What partner cards and mini characters have in common: the player holds copies of them, each a row of the
/// server's, and can lock a copy or make it a favourite. Those two flags change at once on the device and go
/// to the server with the next party update; until it has confirmed them no answer overwrites them.
///
/// A copy is shared: screens keep it and see it change. After a home answer they must ask for it again.
template <class Copy>
class HeldCards {
 public:
  using Info = Copy;
  using List = std::vector<std::shared_ptr<Info>>;
  using Id = decltype(Info::card_id);

  /// While it is not empty a party update is due.
  ChangedRows changed_card_rowids;

  const List& GetAll() const { return card_list; }
  int GetCardCount() const { return static_cast<int>(card_list.size()); }
  bool CheckHasCard(Id card_id) const {
    return std::ranges::find(card_list, card_id, &Info::card_id) != card_list.end();
  }
  /// Never null: a row that is not held gives an empty copy of its own.
  std::shared_ptr<Info> GetCardInfo(int row_id) const {
    const std::shared_ptr<Info> held = Find(row_id);
    return held ? held : std::make_shared<Info>();
  }

  /// The card of any copy, and of any favourite if there is one.
  Id GetRandomCardId() const { return AnyOf(card_list); }
  Id GetFavoriteCard() const {
    List favorites = card_list;
    std::erase_if(favorites, [](const auto& card) { return !card->favorite; });
    return AnyOf(favorites.empty() ? card_list : favorites);
  }

  void UpdateFavoriteLock(int row_id, bool favorite, bool lock_) {
    const std::shared_ptr<Info> card = Find(row_id);
    if (!card) return;
    card->favorite = favorite;
    card->lock_ = lock_;
    changed_card_rowids.Add(row_id);
  }
  void WakareChangedCard(int row_id) { changed_card_rowids.Remove(row_id); }

  /// For the body of a party update: "row_id", "favorite" and "lock" of each changed copy.
  Json UnsentFlags() const {
    Json flags = Json::Array();
    for (const int row_id : changed_card_rowids.Rows()) {
      if (const auto card = Find(row_id)) {
        flags.Add(Json::Object({{"row_id", row_id}, {"favorite", card->favorite}, {"lock", card->lock_}}));
      }
    }
    return flags;
  }

  void DeleteCards(std::span<const int> row_ids) {
    for (const int row_id : row_ids) {
      const auto last = std::ranges::find(card_list.rbegin(), card_list.rend(), row_id, &Info::row_id);
      if (last != card_list.rend()) card_list.erase(std::prev(last.base()));
      changed_card_rowids.Remove(row_id);
    }
  }

 protected:
  std::shared_ptr<Info> Find(int row_id) const {
    const auto held = std::ranges::find(card_list, row_id, &Info::row_id);
    return held == card_list.end() ? nullptr : *held;
  }

  /// Takes the server's word for the flags of a copy.
  void UpdateFlags(const Json& data) {
    const std::shared_ptr<Info> card = Find(data.Get<int>("row_id"));
    if (!card || changed_card_rowids.Contains(card->row_id)) return;
    card->favorite = data.Get<bool>("favorite");
    card->lock_ = data.Get<bool>("lock");
  }

  /// For a copy from the server that is to take the place of a held one.
  void KeepUnsentFlags(Info& fresh) const {
    if (!changed_card_rowids.Contains(fresh.row_id)) return;
    if (const std::shared_ptr<Info> old = Find(fresh.row_id)) {
      fresh.favorite = old->favorite;
      fresh.lock_ = old->lock_;
    }
  }

  List card_list;

 private:
  static Id AnyOf(const List& cards) {
    return cards.empty() ? Info::kWithoutAny : Service<Random>().Pick(cards)->card_id;
  }
};

}  // namespace velumen
