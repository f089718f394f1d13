#pragma once

#include <span>

#include "game/data/player/cards/MyMiniParties.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {

class RandomSource;
struct MissionStagePickInfo;

/// The rules of a mission party: ten slots, of which the first is the leader's and three each belong to sky,
/// land and sea.
namespace MissionParty {

using Slots = MyMiniParties::RowIds;
inline constexpr int kLeaderSlot = 0, kPerPosition = 3;
/// Where a position's three are shown, the leader stands in the middle.
inline constexpr int kLeaderIndex = 1;

MissionCharaPosition PositionOf(int slot);
int FirstSlot(MissionCharaPosition position);
int SlotOf(MissionCharaPosition position, int index);
int IndexOf(int slot);
/// For the leader: nobody, the leader, nobody.
std::array<int, kPerPosition> MembersOf(const Slots& party, MissionCharaPosition position);

MiniParams SumParams(std::span<const int> row_ids);

/// Only the highest event bonus of a party counts; among equals that of the first slot.
struct BestBonus {
  float percent = 0;
  int slot = -1;
};
BestBonus FindBestBonus(const Slots& party);

/// The strongest in that parameter leads, and the next fill the positions that they have. With
/// `event_first` the highest event bonus is sure of a place. Chance decides among equals.
Slots Form(const MyMini::List& minis, SortBonus bonus, bool event_first, RandomSource& dice);

/// What the party brings against a disaster on that stage, and how much of it is owed to the event.
struct Attack {
  int total = 0;
  int bonus = 0;
};
Attack AttackOn(const Slots& party, const MissionStagePickInfo& stage);

}  // namespace MissionParty

}  // namespace velumen
