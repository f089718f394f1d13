/*
 * Maps slots to positions and back, fills a party automatically and reckons its sums, best event
 * bonus and attack. Slot numbers tie these together: the leader has his own, then come equal
 * blocks for the positions from sky to marine. A party holds just row ids, with kNoMini in a free
 * slot, and the characters are looked up in the player's minis when values are needed.
 */
#include "game/minichara/data/MissionParty.h"

#include <climits>
#include <cmath>

#include "game/data/filters/Sorting.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/missions/MissionStagePickInfo.h"

namespace velumen {
namespace {

// Takes the first free slot that fits and moves nobody to make room; false leaves the party
// unchanged.
bool PlaceInFreeSlot(MissionParty::Slots& party, const MiniCopy& mini) {
  for (int slot = MissionParty::kLeaderSlot + 1; slot < std::ssize(party); ++slot) {
    if (party[slot] != kNoMini || !HasPosition(mini, MissionParty::PositionOf(slot))) continue;
    party[slot] = mini.row_id;
    return true;
  }
  return false;
}

}  // namespace

MissionCharaPosition MissionParty::PositionOf(int slot) {
  if (slot <= kLeaderSlot) return MissionCharaPosition::leader;
  // With three to a position slot 4 gives (4 - 1) / 3 + 1 = 2, the second position. The cap keeps
  // an index past the end at marine.
  return MissionCharaPosition{std::min((slot - 1) / kPerPosition + 1, ToInt(MissionCharaPosition::marine))};
}

int MissionParty::FirstSlot(MissionCharaPosition position) {
  if (position < MissionCharaPosition::sky || position > MissionCharaPosition::marine) return kLeaderSlot;
  return (ToInt(position) - 1) * kPerPosition + 1;
}

int MissionParty::SlotOf(MissionCharaPosition position, int index) {
  return position == MissionCharaPosition::leader ? kLeaderSlot : FirstSlot(position) + index;
}

int MissionParty::IndexOf(int slot) {
  return slot == kLeaderSlot ? kLeaderIndex : slot - FirstSlot(PositionOf(slot));
}

std::array<int, 3> MissionParty::MembersOf(const Slots& party, MissionCharaPosition position) {
  // The leader sits in the middle of three, so the result has the same shape for each position.
  if (position == MissionCharaPosition::leader) return {kNoMini, party[kLeaderSlot], kNoMini};
  const int first = FirstSlot(position);
  return {party[first], party[first + 1], party[first + 2]};
}

MiniParams MissionParty::SumParams(std::span<const int> row_ids) {
  MiniParams sums{};
  for (const int row_id : row_ids) {
    std::ranges::transform(sums, ParamsOf(*DataManager::my_mini().GetCardInfo(row_id)), sums.begin(),
                           std::plus());
  }
  return sums;
}

MissionParty::BestBonus MissionParty::FindBestBonus(const Slots& party) {
  BestBonus best;
  for (int slot = 0; slot < std::ssize(party); ++slot) {
    const float percent = StartedBonus(*DataManager::my_mini().GetCardInfo(party[slot]));
    // A tie keeps the earlier slot.
    if (percent > best.percent) best = {percent, slot};
  }
  return best;
}

MissionParty::Slots MissionParty::Form(const MyMini::List& minis, SortBonus bonus, bool event_first,
                                       RandomSource& dice) {
  const auto ranked = [&](bool by_event) {
    // The smallest keys come first, so values are negated to put the largest in front. The dice
    // settle what bonus, parameter and rarity leave equal.
    return SortedBy(minis, [&](const auto& mini) {
      return SortKeys{by_event ? -StartedBonus(*mini) : 0, -Key(GetCommuBonus(*mini, bonus)),
                      -Key(RowOf(*mini).rarity), Key(dice.Range(0, INT_MAX))};
    });
  };
  Slots party = MyMiniParties::Nobody();
  MyMini::List rest = ranked(false);
  // The one with the highest event bonus gets a member's slot before anybody else, which leaves
  // the lead to the strongest of the others. He is then taken out of `rest`, or he could be placed
  // twice.
  if (event_first && !minis.empty()) {
    const auto best = ranked(true).front();
    PlaceInFreeSlot(party, *best);
    std::erase(rest, best);
  }
  for (const auto& mini : rest) {
    if (party[kLeaderSlot] == kNoMini) {
      party[kLeaderSlot] = mini->row_id;
    } else {
      PlaceInFreeSlot(party, *mini);
    }
  }
  return party;
}

MissionParty::Attack MissionParty::AttackOn(const Slots& party, const MissionStagePickInfo& stage) {
  const EventEffective& event = DataManager::eventEffective();
  Attack attack;
  for (const int row_id : party) {
    const auto mini = DataManager::my_mini().GetCardInfo(row_id);
    MiniParams values = ParamsOf(*mini);
    for (std::size_t i = 0; i < std::min(values.size(), stage.magnification.size()); ++i) {
      // Whole numbers drop the fraction: 99 at 15 per cent gains 14.
      values[i] += values[i] * stage.magnification[i] / 100;
    }
    for (const auto& valued : stage.evaluationCharacteristics) {
      // `param` counts from 1, and a trait that is held twice scores twice.
      if (valued.param >= 1 && valued.param <= kMiniParams)
        values[valued.param - 1] +=
            valued.score * static_cast<int>(std::ranges::count(mini->tokusei, valued.tokusei_id));
    }
    const float percent = event.IsMissionCharaEventStarted(*mini, MissionViewMode::none)
                              ? event.GetEffectiveBonus(mini->card_id)
                              : 0;
    for (const int value : values) {
      // Stage and traits are already in the value, so the event raises them too. Each value is
      // rounded down by itself: 20 per cent of 4 and 4 gives 0 and 0, not the 1 of their sum.
      const int more = static_cast<int>(std::floor(percent / 100 * static_cast<float>(value)));
      attack.bonus += more;
      attack.total += value + more;
    }
  }
  return attack;
}

}  // namespace velumen
