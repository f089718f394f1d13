/*
 * Turns a route into a queue of deeds, room by room, and hands them out one at a time. `Next`
 * looks at the climb before the queue, so each step must be carried out before the next is asked
 * for. A lost battle puts in Pay and FightOn until it is won, while the queued deeds wait.
 */
#include "game/rovora/climb/ClimbSteps.h"

namespace velumen {
namespace {

std::vector<ClimbDeed> DeedsIn(const RovoraDungeonMap::Info& room) {
  using enum ClimbDeed;
  switch (room.quest_type) {
    case RoomType::battle:
      // The great Disaster fights only at the top.
      if (room.selected_disaster_rank == kBossRank) return {};
      return {Fight, TakeSpoils, BeastFindsChest, BeastRecovery};
    case RoomType::heal:
      return {HealParty};
    case RoomType::resurrection:
      return {PlayRevivalCircle};
    case RoomType::beast_contact:
      return {MeetBeast};
    case RoomType::tresure:
      return {OpenChest};
    case RoomType::beast_skill:
      return {TakeBlessing};
    default:
      return IsSkillRoom(room.quest_type) ? std::vector{UpgradeSkill} : std::vector<ClimbDeed>{};
  }
}

}  // namespace

ClimbSteps::ClimbSteps(const Climb& climb, const RoomRoute& route) : climb(&climb) {
  using enum ClimbDeed;
  for (const RoomPlace place : route) {
    Add(place, {Enter});
    // The final room gets no LeaveRoom, so its Arrive is planned here, before the fight; the
    // return keeps the Arrive below from adding a second one.
    if (climb.Map().IsFinal(place)) {
      Add(place, {Arrive, Fight, TakeFinalSpoils});
      return;
    }
    Add(place, DeedsIn(climb.Map().GetRoom(place)->info));
    Add(place, {LeaveRoom});
  }
  if (!route.empty()) Add(route.back(), {Arrive});
}

void ClimbSteps::Add(RoomPlace place, const std::vector<ClimbDeed>& deeds) {
  for (const ClimbDeed deed : deeds) ahead.push_back({deed, place});
}

std::optional<ClimbStep> ClimbSteps::Next() {
  using enum ClimbDeed;
  if (last) {
    const ClimbDeed done = last->deed;
    const bool has_fought = done == Fight || done == FightOn;
    // A trap may fell the last one, too. That is told when the room's record is safe.
    if (has_fought ? !climb->Data().battleResult->isWin() : done == LeaveRoom && climb->IsWipedOut())
      return last = ClimbStep{Pay, last->place};
    // If no battle result is there to go on from, the payment only lets the queue continue.
    if (done == Pay && climb->Data().battleResult) return last = ClimbStep{FightOn, last->place};
  }
  last.reset();
  if (!ahead.empty()) {
    last = ahead.front();
    ahead.pop_front();
  }
  return last;
}

}  // namespace velumen
