/*
 * Reads the mission parties and flattens each into one array of ten row ids, which the lookups and
 * tutorial resets then index by place.
 */
#include "game/data/player/cards/MyMiniParties.h"

#include "engine/values/Json.h"
#include "game/resources/language/Localized.h"

namespace velumen {

void MyMiniParties::UpdateInfo(const Json& data) {
  const Json* parties = data.Find("mission_parties");
  if (!parties) return;
  // Filled aside, so that a party that fails to read leaves the old list whole.
  std::vector<Info> read;
  for (const Json& party : parties->Items()) read.push_back(GetInfoByJson(party));
  list = std::move(read);
}

MyMiniParties::Info MyMiniParties::GetInfoByJson(const Json& data) {
  Info party{.name = data.Has("name") ? data.Get("name", "") : Localized("DATA_MANAGER_PARTY_NAME_TEXT"),
             .party_num = data.Get<int>("party_no")};
  party.cards_row_ids[kLeader] = data.Get<int>("leader_char_id");
  // With i = 2, the rows go to places 3, 6 and 9; the three groups together fill 1 to 9 behind the
  // leader.
  for (std::size_t i = 0; i < kPerPosition; ++i) {
    party.cards_row_ids[kFirstSky + i] = data["sky"][i].As<int>();
    party.cards_row_ids[kFirstLand + i] = data["land"][i].As<int>();
    party.cards_row_ids[kFirstMarine + i] = data["marine"][i].As<int>();
  }
  return party;
}

int MyMiniParties::GetPartyRowId(int party_num, int index) const {
  // The index is ignored for a missing party; with no parties at all the result is kEmptyPlace.
  return GetPartyRowIds(party_num).at(Has(party_num) ? index : kLeader);
}

void MyMiniParties::ResetPartyTutorial() {
  RowIds row_ids = GetPartyRowIds(1);
  row_ids[kLeader] = kEmptyPlace;
  EditPartyCards(1, row_ids);
}

}  // namespace velumen
