/*
 * Fills the bodies of the card requests and carries their answers into the player's stored cards,
 * parties and training data. Constructors read that shared data at once and put the fields into
 * `senddata`; `SetResponse` later writes the answer back to the same places. A party update takes
 * a mark from the record of changed rows when it is built, and its answer confirms changes only up
 * to that mark, so a lock or heart changed in between stays unsent.
 */
#include "game/core/endpoints/CardEndpoints.h"

#include <algorithm>

#include "game/core/endpoints/Gains.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/training/UserTrainingData.h"

namespace velumen {
namespace {

constexpr const char* kPartyUpdate = "game/trainingPartyUpdate";

// The loop runs over the parties and not over the numbers, so {1, 1} still gives party 1 once, and
// a number without a party gives nothing. The entries keep the order of `parties.list`.
Json ChangedParties(const MyCardParties& parties, const std::vector<int>& numbers) {
  Json changed = Json::Array();
  for (const auto& [name, number, rows] : parties.list) {
    if (std::ranges::count(numbers, number) == 0) continue;
    changed.Add(Json::Object(
        {{"party_no", number}, {"name", name}, {"cards", std::vector(rows.begin(), rows.end())}}));
  }
  return changed;
}

}  // namespace

using namespace DataManager;

void TrainingCardSlotAddApi::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  main_info().UpdateTrainingMaxCard(answer);
}

TrainingPartyUpdateApi::TrainingPartyUpdateApi() : TrainingPartyUpdateApi(MyCardParties(), 0, {}, false) {}

TrainingPartyUpdateApi::TrainingPartyUpdateApi(const MyCardParties& party, int user_scenario_id,
                                               const std::vector<int>& change_party, bool scenario_changed)
    : Endpoint(kPartyUpdate), written_at(my_card().changed_card_rowids.Now()), tells_all(true) {
  const UserTrainingData& training = user_training_data();
  // Parties, flags and the leading card are left out of the body when there is nothing to tell,
  // while the home and lend cards below are sent regardless.
  if (!change_party.empty()) senddata.Set("training_parties", ChangedParties(party, change_party));
  if (!my_card().changed_card_rowids.empty()) senddata.Set("card_flags", my_card().UnsentFlags());
  if (scenario_changed) senddata.Set("user_scenario_card_id", user_scenario_id);
  senddata.Set("home_card_id", training.home_card_id);
  senddata.Set("lend_card_id", training.lend_card_id);
  if (training.is_parm_special_illust_id) senddata.Set("special_illust_id", training.special_illust_id);
  if (training.is_parm_home_card_status) senddata.Set("home_card_status", training.home_card_status);
}

TrainingPartyUpdateApi::TrainingPartyUpdateApi(int before_home_card_id,
                                               SpecialIllustId before_special_illust_id,
                                               HomeCardStatus before_home_card_status)
    : Endpoint(kPartyUpdate), written_at(my_card().changed_card_rowids.Now()) {
  const UserTrainingData& now = user_training_data();
  // A changed painting goes out if its own flag is set, or if the status flag is set and the
  // status is now `SpecialIllust`. A changed home card needs no such flag.
  const bool server_knows_paintings =
      now.is_parm_special_illust_id ||
      (now.is_parm_home_card_status && now.home_card_status == HomeCardStatus::SpecialIllust);
  if (now.home_card_id != before_home_card_id) senddata.Set("home_card_id", now.home_card_id);
  if (now.special_illust_id != before_special_illust_id && server_knows_paintings)
    senddata.Set("special_illust_id", now.special_illust_id);
  if (now.home_card_status != before_home_card_status && now.is_parm_home_card_status)
    senddata.Set("home_card_status", now.home_card_status);
}

void TrainingPartyUpdateApi::SetResponse(const Json& answer) {
  // The short form carries no card flags, so its answer must not confirm them. The home card is
  // confirmed by either form, but only if its id was in the body.
  if (tells_all) my_card().changed_card_rowids.ConfirmUpTo(written_at);
  if (senddata.Has("home_card_id")) my_card().ConfirmHomeCard(written_at);

  my_card_parties() = MyCardParties(answer);
  user_training_data().scenario_card_row_id = answer.Get<int>("user_scenario_card_id");
  my_card().UpdateCards(answer);
  my_card().UpdateHomeAndLend(answer);
  user_training_data().UpdateHomeDisplay(answer);
}

void TrainingCardSellApi::SetResponse(const Json& answer) {
  const auto rows = answer.Get<std::vector<int>>("sold_cards");
  my_card().DeleteCards(rows);
  Gains::TakeItems(answer);
  my_card().UpdateHomeAndLend(answer);
  Gains::TellOverflow(answer);
  // Comes last, so that the receiver finds the cards gone and the items already taken in.
  sold(rows);
}

TrainingCardPowerUpApi::TrainingCardPowerUpApi(int target_row_id, const std::vector<int>& sell_ids,
                                               const Counts<ItemID>& items,
                                               Callback<const std::vector<int>&, bool> grown)
    : Endpoint("game/trainingCardGrow", {{"target_card_id", target_row_id}, {"cards", sell_ids}}),
      grown(std::move(grown)) {
  // `cards` is sent even as an empty list, but `items` only if there are some.
  if (!items.empty()) senddata.Set("items", CountsById(items));
}

void TrainingCardPowerUpApi::SetResponse(const Json& answer) {
  // The rows to delete come from the answer, not from the `sell_ids` that were sent.
  const auto rows = answer.Get<std::vector<int>>("used_cards");
  my_card().DeleteCards(rows);
  my_card().UpdateCardFull(answer["target_card"]);
  Gains::TakeItems(answer);
  my_card().UpdateHomeAndLend(answer);
  grown(rows, answer.Get<bool>("great_success"));
}

}  // namespace velumen
