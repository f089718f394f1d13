#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/values/Json.h"
#include "sample/server/books/Deed.h"
#include "sample/server/books/Reward.h"

namespace velumen::sample {

struct Call;

/// Of what goes into a `Ledger::Collection`. Given only once, it waits in the present box for good.
bool ComesOnce(RewardType type);

/// The one way in which a rule changes what the player has: `call.ledger`. It knows the limits, remembers
/// what this request has changed, and writes that into the answer. What cannot be done refuses the request:
/// an id that no table knows, a negative count, a price that the player does not have.
class Ledger {
 public:
  explicit Ledger(Call& call) : call(call) {}
  Ledger(const Ledger&) = delete;

  // ---- Giving ----

  /// Any kind. What does not fit (the item's limit, the room for cards) goes to the present box.
  void Give(const Reward& reward);
  void GiveItem(int item_id, int count) { Give({RewardType::item, item_id, count}); }
  /// Gives what it gave, for answers that list it under a key of their own.
  std::vector<Reward> GiveGroup(int reward_group_id, int times = 1);
  /// How many more of that kind and id the player can hold.
  int RoomFor(const Reward& reward) const;

  /// Into the present box, for 30 days or, if it `ComesOnce`, for good. Gives the present as answers write
  /// it.
  Json SendPresent(const Reward& reward, std::string_view title, std::string_view body = "");
  /// A present for each of its prizes; gives their list.
  Json SendGroup(int reward_group_id, std::string_view title, std::string_view body = "");

  // ---- Paying ----

  int Held(int item_id) const;
  /// A price in `kFreeStones` takes the free ones first and then paid ones; one in `kPaidStones` only those.
  void Pay(int item_id, std::int64_t count);
  /// All that the player holds of an item, for so many of another each. The next home answer tells him.
  void Exchange(int item_id, int into, int each = 1);

  /// Whether this request has taken anything so far: items, points of a gauge, cards or mini characters.
  bool HasPaid() const { return has_paid; }

  // ---- Rank and gauges ----

  /// A new rank fills both gauges, and every second one makes the TP gauge longer.
  void AddRankExp(int exp);
  void PayTp(int points);
  void PayMp(int points);
  /// Also beyond a full gauge, up to the game's limit.
  void AddTp(int points);
  void AddMp(int points);
  /// The user's "params" with the gauges as time has left them. The answer will tell them.
  Json& Params();

  // ---- Cards and mini characters ----

  /// A new copy and its page in the album, whether there is room or not. It is not among the rewards that
  /// `Write` tells: the rule puts it where its answer has it. Good until the next one is added.
  Json& AddCard(int card_id);
  /// The same. `traits` is written over a plain mini character: {"basic_params": […], "score": …}.
  Json& AddMini(int mission_char_id, const Json& traits = {});
  /// The copy that the player holds.
  Json& Card(int row_id) const;
  Json& Mini(int row_id) const;
  /// It leaves its parties, too. One that is locked is refused.
  void RemoveCard(int row_id);
  void RemoveMini(int row_id);
  /// The ids of the player's backgrounds, titles, music or paintings; or the voices that were given.
  Json& Collection(RewardType type) const;

  // ---- Tasks ----

  /// Tasks that move by it are told in "!task", with no more ado.
  void Count(const Deed& deed);

  // ---- The answer ----

  /// "items" (what is held now of those that changed), "received_items", "item_max_presents" and
  /// "deleted_present_ids"; "character_cards" and "user_params" if there is something to tell.
  void Write(Json& answer) const;
  /// For answers that have them below "user": its "params" and "items"; and what overflowed.
  void WriteUser(Json& answer);
  /// Pieces of those, for answers of another shape.
  Json ChangedItems() const;
  const std::vector<Reward>& Received() const { return received; }

  /// The server's own: when the rules are done.
  void Close();

 private:
  void SetHeld(int item_id, int count);
  void ChangeGauge(bool is_tp, int by);
  void WriteOverflow(Json& answer) const;

  Call& call;
  std::vector<int> changed_items;
  std::vector<Reward> received;
  Json given_cards, overflow, deleted_presents;  // null while there are none
  bool tells_params = false, has_paid = false;
  Json moved_tasks;
};

/// Adds it to a list that does not have it yet. Gives whether it did.
bool AddOnce(Json& list, const Json& item);

}  // namespace velumen::sample
