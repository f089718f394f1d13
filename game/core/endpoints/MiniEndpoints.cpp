/*
 * Writes the requests about mini characters and mission parties, and carries their answers into
 * `main_info`, `my_mini` and `my_mini_parties`. The party update reads locks, hearts and parties
 * while it is constructed, so whatever changes later is not in its body. Trading keeps the row ids
 * it sent, because they decide what is deleted once the answer is here.
 */
#include "game/core/endpoints/MiniEndpoints.h"

#include <algorithm>

#include "game/core/endpoints/Gains.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyMini.h"

namespace velumen {
namespace {

constexpr const char* kTrade = "game/missionCharacterTrade";

// `cards_row_ids` is one flat row, with the leader at `kLeader` and `kPerPosition` ids from each
// of the three firsts. It has to reach to the end of each group, as the iterators move without a
// check.
Json WriteParty(const MyMiniParties::Info& party) {
  const auto three_from = [&](std::size_t first) {
    const auto row = party.cards_row_ids.begin() + first;
    return std::vector(row, row + MyMiniParties::kPerPosition);
  };
  return Json::Object({{"party_no", party.party_num},
                       {"name", party.name},
                       {"leader_char_id", party.cards_row_ids[MyMiniParties::kLeader]},
                       {"sky", three_from(MyMiniParties::kFirstSky)},
                       {"land", three_from(MyMiniParties::kFirstLand)},
                       {"marine", three_from(MyMiniParties::kFirstMarine)}});
}

}  // namespace

using namespace DataManager;

void MissionCardSlotAddApi::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  main_info().UpdateMissionMaxCard(answer);
}

MissionPartyUpdateApi::MissionPartyUpdateApi(const std::vector<MyMiniParties::Info>& party_list,
                                             const std::vector<int>& change_party)
    : Endpoint("game/missionPartyUpdate"), written_at(my_mini().changed_card_rowids.Now()) {
  // Without changed parties the key is left out altogether, rather than sent as an empty array. A
  // number that is listed twice still writes its party once.
  if (!change_party.empty()) {
    Json& parties = senddata.Set("mission_parties", Json::Array());
    for (const MyMiniParties::Info& party : party_list) {
      if (std::ranges::count(change_party, party.party_num) > 0) parties.Add(WriteParty(party));
    }
  }
  if (!my_mini().changed_card_rowids.empty()) senddata.Set("char_flags", my_mini().UnsentFlags());
}

void MissionPartyUpdateApi::SetResponse(const Json& answer) {
  // Confirms no further than the mark set at construction. A lock changed while the request was
  // under way is newer, and stays for the next one.
  my_mini().changed_card_rowids.ConfirmUpTo(written_at);
  my_mini_parties().UpdateInfo(answer);
  my_mini().UpdateCards(answer);
}

MissionCharacterGrow::MissionCharacterGrow(int row_id, const Spending& spending)
    : Endpoint("game/missionCharacterGrow", {{"row_id", row_id},
                                             {"params_mp", spending.params_mp},
                                             {"mission_skill_mp", spending.mission_skill_mp},
                                             {"leader_skill_mp", spending.leader_skill_mp}}) {
  // The three numbers above are sent even when they are 0; these lists only when they hold
  // something.
  if (!spending.characteristics_mp.empty())
    senddata.Set("characteristics_mp", CountsById(spending.characteristics_mp));
  if (!spending.position_mp.empty()) senddata.Set("position_mp", spending.position_mp);
  if (!spending.params_max_up_item.empty()) senddata.Set("params_max_up_item", spending.params_max_up_item);
}

void MissionCharacterGrow::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  my_mini().UpdateCardFull(answer);
}

MissionCharacterTrade::MissionCharacterTrade(int row_id)
    : Endpoint(kTrade, {{"row_id", row_id}}), row_ids{row_id} {}

MissionCharacterTrade::MissionCharacterTrade(std::vector<int> rows)
    : Endpoint(kTrade), row_ids(std::move(rows)) {
  // Done on the member before the body is filled, so that a 0 reaches neither the server nor
  // `DeleteCards`: {5, 0, 7} becomes {5, 7}.
  std::erase(row_ids, 0);
  senddata.Set("row_ids", row_ids);
}

void MissionCharacterTrade::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  my_mini().DeleteCards(row_ids);
  Gains::TellOverflow(answer);
}

}  // namespace velumen
