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
  for (const RoomPlace place : route) {
    between_steps();
    const DungeonRoom& room = climb.Enter(place);
    if (climb.Map().IsFinal(place)) {
      climb.Arrive();
      between_steps();
      if (!PlayBattle()) return false;
      climb.TakeFinalSpoils();
      between_steps();
      won = true;
      return false;
    }
    if (!PlayRoom(room)) return false;
    between_steps();
    climb.LeaveRoom();
    between_steps();
    if (climb.IsWipedOut() && !Continue()) return false;
  }
  climb.Arrive();
  between_steps();
  return true;
}

bool HeadlessClimb::PlayRoom(const DungeonRoom& room) {
  const RoomType kind = room.info.quest_type;
  if (IsSkillRoom(kind)) climb.UpgradeSkill(SkillOf(kind));
  if (kind == RoomType::heal) climb.HealParty(DataManager::rovora_global_table().GetHealValue());
  if (kind == RoomType::resurrection) climb.PlayRevivalCircle();
  if (kind == RoomType::beast_contact) climb.MeetBeast();
  if (kind == RoomType::tresure) climb.OpenChest();
  if (kind == RoomType::beast_skill) climb.TakeBlessing(climb.OfferBlessing());
  if (kind != RoomType::battle) return true;
  if (!PlayBattle()) return false;
  climb.TakeSpoils();
  climb.BeastFindsChest();
  climb.BeastRecovery();
  return true;
}

bool HeadlessClimb::PlayBattle() {
  climb.BeginBattle();
  while (true) {
    between_steps();
    climb.EndBattle();
    if (climb.Data().battleResult->isWin()) return true;
    if (!Continue()) return false;
  }
}

bool HeadlessClimb::Continue() {
  const std::optional<int> retry_count = pay ? pay() : std::nullopt;
  if (!retry_count) return false;
  between_steps();
  climb.Continue(*retry_count);
  return true;
}

}  // namespace velumen
