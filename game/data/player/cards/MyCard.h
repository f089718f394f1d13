#pragma once

#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/CharaId.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/player/cards/HeldCards.h"

namespace velumen {

/// One copy of a partner card. Its name is `MyCard::Info`.
struct CardCopy {
  static constexpr int kNoRow = -1;
  static constexpr CardId kWithoutAny = CardId::none;

  int row_id = kNoRow;
  CardId card_id = CardId::none;
  int exp = 0;
  int level = 0;
  int max_level = 0;  ///< as the server tells it
  int limit_break_count = 0;
  std::vector<int> commu_bonus_rates;  ///< passion, happy, relax, cool, pride
  bool lock_ = false;
  bool favorite = false;
  DateTime get_time;

  /// By the card's table and the limit breaks.
  int MaxLevel() const;
  bool IsMaxLevel() const { return level == MaxLevel(); }
};

/// The player's partner cards, sorted by card id.
class MyCard : public HeldCards<CardCopy> {
 public:
  /// Puts the "cards" of `data` in the place of all that are held. Unsent changes stay.
  void Rebuild(const Json& data);
  void AddCard(const Json& data);
  /// "card_flags" of a party update's answer. Confirm the changed rows first.
  void UpdateCards(const Json& data);
  /// One copy that has grown.
  void UpdateCardFull(const Json& data);

  List GetCharaCardList(CharaId chara_id) const;
  /// One copy of each card, the one with the lowest row id; in the order given.
  List GetMyCardList() const { return GetMyCardList(card_list); }
  static List GetMyCardList(List cards);
  List GetHasCardList(CardId card_id) const;
  /// The row ids of those.
  std::vector<int> GetHasCard(CardId card_id) const;

  void UpdateCardAlbum() const;

  /// Choose the card that friends may borrow, and the one at home. Both stand in `UserTrainingData`, and go
  /// to the server like the flags.
  void SetForFriend(int row_id);
  void SetHomeRowId(int row_id);
  /// Takes "home_card_id" and "lend_card_id" from an answer, where it has them, except for a choice that the
  /// server has not heard of yet.
  void UpdateHomeAndLend(const Json& data);
  /// For the request that tells the home card alone: the server has the choice made up to this moment.
  void ConfirmHomeCard(ChangedRows::Mark mark);

 private:
  struct Choice {
    int row_id = CardCopy::kNoRow;
    ChangedRows::Mark at = 0;
  };
  int UnlessChosenHere(const Choice& choice, int servers_row_id) const;
  void Append(List cards);

  Choice home, lend;
};

namespace DataManager {
inline MyCard& my_card() { return Record<MyCard>(); }
}  // namespace DataManager

}  // namespace velumen
