// Parties, locks and hearts, and who stands at home.

#include <algorithm>

#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

/// As a model, a card or a painting; and which painting.
constexpr const char* kDisplayKeys[] = {"home_card_status", "special_illust_id"};

/// Each row of `changes` is written over the held row with the same `id`.
void Merge(Json& held, const Json* changes, const char* id) {
  if (!changes) return;
  for (const Json& change : changes->Items()) {
    for (Json& row : held.Items()) {
      if (row[id] != change[id]) continue;
      for (const auto& [key, value] : change.Members()) row[key] = value;
    }
  }
}

void UpdateTrainingParties(Call& call) {
  Json& user = call.Player().User();
  Merge(user["training_parties"], call.body.Find("training_parties"), "party_no");
  Merge(user["character_cards"]["cards"], call.body.Find("card_flags"), "row_id");
  call.answer.Set("training_parties", user["training_parties"]);
  call.answer.Set("card_flags", call.body.Has("card_flags") ? call.body["card_flags"] : Json::Array());

  Json& data = user["training_data"];
  // A client that has not heard of its first cards yet names none, and the one who has a part keeps it.
  for (const char* role : {"user_scenario_card_id", "home_card_id", "lend_card_id"}) {
    const Json* row_id = call.body.Find(role);
    if (row_id && std::ranges::any_of(user["character_cards"]["cards"].Items(),
                                      [&](const Json& card) { return card["row_id"] == *row_id; }))
      data.Set(role, *row_id);
    if (data.Has(role)) call.answer.Set(role, data[role]);
  }
  for (const char* key : kDisplayKeys) {
    if (call.body.Has(key)) data.Set(key, call.body.Get<int>(key));
    if (data.Has(key)) call.answer.Set(key, data[key]);
  }
}

/// The client sends how the partner stands only to a server that has named it.
void NameHowThePartnerStands(Call& call) {
  Json& data = call.User()["training_data"];
  for (const char* key : kDisplayKeys) {
    if (!data.Has(key)) data.Set(key, 0);
  }
}

void UpdateMissionParties(Call& call) {
  Json& user = call.Player().User();
  Merge(user["mission_parties"], call.body.Find("mission_parties"), "party_no");
  Merge(user["mission_characters"], call.body.Find("char_flags"), "row_id");
  call.answer.Set("mission_parties", user["mission_parties"]);
  if (call.body.Has("char_flags")) call.answer.Set("char_flags", call.body["char_flags"]);
}

const Rules registered{
    {"game/trainingPartyUpdate", UpdateTrainingParties, Rule::kOwnAnswer},
    {"game/missionPartyUpdate", UpdateMissionParties, Rule::kOwnAnswer},
    Before("game/home", NameHowThePartnerStands),
};

}  // namespace
}  // namespace velumen::sample
