/*
 * Plays a climb from wherever it stands to its win or its end, with no scene. `Play` picks goals
 * at random, `Move` asks `ClimbSteps` for one step after another, and `Take` turns each into a
 * call on the `Climb`. `between_steps` runs at the seams, so a caller can save, compare or break
 * off there.
 */
#include "game/rovora/climb/testing/HeadlessClimb.h"

#include "engine/values/Random.h"
#include "game/data/tables/events/RovoraGlobalTable.h"

namespace velumen {

ClimbSetting SampleClimbers() {
  return {.event = EventId{7},
          .members = {{{.row_id = 29, .power = 339, .max_hp = 1986, .traits = {CharacteristicId{28}}},
                       {.row_id = 28, .power = 324, .max_hp = 2115},
                       {.row_id = 27, .power = 312, .max_hp = 1824}}},
          .beast_flag = true,
          .sympathy_level = 6};
}

bool HeadlessClimb::Play() {
  // A party that is down has to be continued before anything else. Then a move that was under way
  // is finished before a new goal is drawn.
  if (climb.IsWipedOut() && !Continue()) return false;
  RoomRoute route = climb.ResumeMove();
  if (route.empty()) route = ChooseRoute();
  while (Move(route)) route = ChooseRoute();
  return won;
}

RoomRoute HeadlessClimb::ChooseRoute() {
  std::vector<RoomPlace> goals;
  for (const DungeonRoom& room : climb.Map().Rooms()) {
    if (room.IsMiddleSize && room.state == RoomState::selectable &&
        !climb.Map().GetRoomAndPath(climb.Position(), room.Place()).empty())
      goals.push_back(room.Place());
  }
  return climb.Decide(choices.Pick(goals));
}

bool HeadlessClimb::Move(const RoomRoute& route) {
  // The next step is asked for after the last one has been taken, so it can depend on how that
  // turned out.
  for (ClimbSteps steps(climb, route); const std::optional<ClimbStep> step = steps.Next();) {
    between_steps();
    if (!Take(*step)) return false;
  }
  between_steps();
  return !won;
}

bool HeadlessClimb::Take(ClimbStep step) {
  const RoomType kind = climb.Map().GetRoom(step.place)->info.quest_type;
  switch (step.deed) {
    using enum ClimbDeed;
    case Enter:
      climb.Enter(step.place);
      break;
    case Fight:
      climb.BeginBattle();
      [[fallthrough]];
    case FightOn:
      // A seam inside the battle: it has begun and is not yet ended. `FightOn` enters here,
      // without beginning a battle again.
      between_steps();
      climb.EndBattle();
      break;
    case Pay:
      return Continue();
    case TakeSpoils:
      climb.TakeSpoils();
      break;
    case BeastFindsChest:
      climb.BeastFindsChest();
      break;
    case BeastRecovery:
      climb.BeastRecovery();
      break;
    case HealParty:
      climb.HealParty(DataManager::rovora_global_table().GetHealValue());
      break;
    case PlayRevivalCircle:
      climb.PlayRevivalCircle();
      break;
    case MeetBeast:
      climb.MeetBeast();
      break;
    case OpenChest:
      climb.OpenChest();
      break;
    case TakeBlessing:
      climb.TakeBlessing(climb.OfferBlessing());
      break;
    case UpgradeSkill:
      climb.UpgradeSkill(SkillOf(kind));
      break;
    case LeaveRoom:
      climb.LeaveRoom();
      break;
    case Arrive:
      climb.Arrive();
      break;
    case TakeFinalSpoils:
      climb.TakeFinalSpoils();
      won = true;
      break;
  }
  return true;
}

bool HeadlessClimb::Continue() {
  const std::optional<int> retry_count = pay ? pay() : std::nullopt;
  if (!retry_count) return false;
  // Here the continue is paid for but has not taken effect yet, so breaking off at this seam
  // leaves it owed.
  between_steps();
  climb.Continue(*retry_count);
  return true;
}

}  // namespace velumen
