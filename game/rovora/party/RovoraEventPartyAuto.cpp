/*
 * Turns the player's wish in a dialog into a party. The window only translates its two toggle
 * groups into a Choice and hands it to the callback from Init; AutoParty uses nothing of the
 * window but that type. It scores all the player's row ids, orders them and fills the places from
 * the best down.
 */
#include "game/rovora/party/RovoraEventPartyAuto.h"

#include <algorithm>
#include <set>

#include "engine/controls/Toggle.h"
#include "engine/values/Random.h"
#include "game/minichara/data/MiniFacts.h"
#include "game/rovora/state/EventRovoraEventInfo.h"

namespace velumen {
namespace {

const Registered<RovoraEventPartyAuto> registered;

struct PartyCandidate {
  int row_id;
  CharaId chara;
  int score, rarity;
  float bonus;
};

int AutoScore(int row_id, RovoraEventPartyAuto::Type type) {
  using enum RovoraEventPartyAuto::Type;
  return type == hp               ? EventRovoraEventInfo::GetBasicHpOfMissionChara(row_id)
         : type == characteristic ? EventRovoraEventInfo::CalcCharacteristic(row_id)
                                  : EventRovoraEventInfo::CalcBasePower(row_id);
}

}  // namespace

void RovoraEventPartyAuto::Init(Choice choice, Callback<Choice> changeAction) {
  chosen = std::move(changeAction);
  // Type begins with None, so toggle 0 is power (1); Apply adds the 1 back.
  criteria->Choose(ToInt(choice.selectType) - 1);
  bonusChoice->Choose(choice.isTokkou ? 0 : 1);
  Present();
}

void RovoraEventPartyAuto::Apply() {
  chosen({Type{criteria->Chosen() + 1}, bonusChoice->Chosen() == 0});
  Dismiss();
}

std::vector<int> AutoParty(std::vector<int> party, RovoraEventPartyAuto::Choice choice, RandomSource& dice) {
  std::vector<PartyCandidate> all;
  for (const auto& mini : DataManager::my_mini().GetAll()) {
    all.push_back({mini->row_id, RowOf(*mini).chara_id, AutoScore(mini->row_id, choice.selectType),
                   choice.isTokkou ? ToInt(RowOf(*mini).rarity) : 0,
                   EventRovoraEventInfo::BonusOf(mini->row_id)});
  }
  // The stable sort keeps equals as it finds them, so the shuffle must come first to part them by
  // chance.
  dice.Shuffle(all);
  std::ranges::stable_sort(all, std::greater{},
                           [](const PartyCandidate& one) { return std::pair(one.score, one.rarity); });
  if (choice.isTokkou && !all.empty()) {
    // Of equal bonuses the first, and so the best scored, leads; the others keep their order.
    const auto leader = std::ranges::max_element(all, {}, &PartyCandidate::bonus);
    std::rotate(all.begin(), leader, leader + 1);
  }

  std::set<CharaId> taken;
  // From `place` on the old members stand: {5, 7, 9} filled with just 9 and 5 is {9, 5, 9}, and
  // ends as {9, 5, kNoMini}.
  auto place = party.begin();
  for (const PartyCandidate& one : all) {
    if (place != party.end() && taken.insert(one.chara).second) *place++ = one.row_id;
  }
  // Whoever has just been given another place leaves his old one.
  std::replace_if(
      place, party.end(), [&](int old) { return std::find(party.begin(), place, old) != place; }, kNoMini);
  return party;
}

}  // namespace velumen
