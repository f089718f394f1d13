/*
 * Runs the scene of a climb, from starting or resuming it to its result or the way out. Run
 * obtains the climb, loads and initialises the views, and then leaves the map to the player; a
 * second tap on a selected room starts DecisionRoom, which plays the steps of the route one after
 * another. Steps on the way go to Play and mostly on to RoomPlay, while those of the final room go
 * to PlayAtTheTop. The flag canMapMove keeps a second route from starting meanwhile. Rest and
 * giving up leave by separate paths, since only giving up tells the server.
 */
#include "game/rovora/dungeon/RovoraSceneController.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/HomeApi.h"
#include "game/core/endpoints/LoginEndpoints.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/dungeon/RoomPlay.h"
#include "game/rovora/dungeon/TowerDoors.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/rovora/fight/RovoraLoseWindow.h"
#include "game/rovora/footer/DungeonPartyCharaController.h"
#include "game/rovora/map/DungeonMapController.h"
#include "game/rovora/map/RoomDetailWindow.h"
#include "game/rovora/requests/DungeonEndpoints.h"
#include "game/rovora/requests/RovoraDungeonInfo.h"
#include "game/rovora/result/RovoraResultController.h"
#include "game/rovora/state/EventRovoraEventInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/superior/RovoraSuperiorDisasterBattle.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWindow.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/loading/LoadingCurtain.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<RovoraSceneController> registered;

constexpr float kWaitBeforeLastBattle = 3;

}  // namespace

// Gathers what the climb needs from the player's data. Starting and resuming both use it, so a
// resumed climb gets its party from current data and not from the save.
ClimbSetting CurrentClimbSetting() {
  const RovoraInfo& tower = DataManager::rovora_info();
  ClimbSetting setting{.event = DataManager::event_info_list().GetEventId(),
                       .beast_flag = tower.dungeon_data.beast_flag,
                       .sympathy_level = tower.rovora_common.sympathy_level,
                       .blessing = tower.dungeon_data.beast_blessing_type,
                       .blessing_clear_count = tower.dungeon_data.beast_blessing_clear_count,
                       .total_clear_count = tower.GetTotalClearCount(),
                       .retry_count = tower.dungeon_data.retry_count};
  const std::vector<int>& row_ids = DataManager::eventRovoraEventInfo().rovora_dungeon_party.rowIds;
  for (int i = 0; i < kClimbers; ++i) {
    // An empty slot is skipped but keeps its index, so a party with a gap stays in its places. The
    // checked access throws if there are fewer rows than climbers.
    if (row_ids.at(i) == RovoraEventParty::kEmpty) continue;
    const MiniCopy mini = *DataManager::my_mini().GetCardInfo(row_ids[i]);
    setting.members[i] = {.row_id = row_ids[i],
                          .card_id = mini.card_id,
                          .chara_id = DataManager::mission_character_table().GetInfo(mini.card_id).chara_id,
                          .power = EventRovoraEventInfo::CalcBasePower(row_ids[i]),
                          .max_hp = EventRovoraEventInfo::GetBasicHpOfMissionChara(row_ids[i]),
                          .traits = mini.tokusei};
  }
  return setting;
}

// ---- The start ----

void RovoraSceneController::Build() {
  rooms = Node().Find<RoomPlay>();
  mapController->OnClickRoom.Add(this, &RovoraSceneController::OnClickRoom);
  mapController->OnLongClickRoom.Add(this, &RovoraSceneController::OnLongClickRoom);
  loseWindow->OnRest.Add(this, &RovoraSceneController::Rest);
  loseWindow->OnGiveUp.Add(this, &RovoraSceneController::AskGiveUp);
  // The buttons stay locked until Run has a climb and has shown the start, because giving up reads
  // the climb's map.
  SetEnableButtons(false);
}

Task RovoraSceneController::Run() {
  co_await NextFrame();
  co_await developing;
  // The server's flag decides, not the presence of a save: an open climb is resumed, and otherwise
  // a new one is begun.
  if (DataManager::rovora_info().dungeon_data.start_flag) {
    ResumeClimb();
  } else {
    co_await BeginClimb();
  }
  // Everything below dereferences the climb, so without one the scene stops here, still behind its
  // curtain.
  if (!climb) co_return;

  AudioManager::Instance()->PlayBgm(CommonBGM::dungeon);
  // Done while the curtain is down, so that the figures are loaded before the footer and the map
  // are set up.
  co_await Preload();
  dungeonNameText->SetText(DungeonName());
  partyCharaController->Init(*climb, windows);
  mapController->Init(*climb);
  rooms->Init(*climb);
  mapController->SetActiveMapBlock(true);
  SceneManager::Instance()->FadeCurtainOut();
  if (!climb->IsResumed()) {
    PlayVoice(DungeonVoiceType::DungeonStart, mapController->MapCharaId());
    co_await startAnimation->StartAnimation(climb->Data().playDungeonId);
  }
  co_await AwaitChoice(/*isFirst=*/true);
  SetEnableButtons(true);
  mapController->SetActiveMapBlock(false);

  // A resumed party may already be down. It has to be revived before an unfinished move can be
  // played on.
  if (climb->IsWipedOut()) {
    co_await rooms->Defeat();
    mapController->UpdateMapChara();
  }
  co_await Called([](Callback<> end) { RovoraHelpUtil::ShowForcedHelp(RovoraHelpUtil::kDungeon, end); });
  const RoomRoute unfinished = climb->ResumeMove();
  // An empty route means that the player stands free to choose. Otherwise the interrupted route is
  // finished first, and arriving unlocks the map.
  canMapMove = unfinished.empty();
  if (!canMapMove) co_await DecisionRoom(unfinished);
}

Task RovoraSceneController::BeginClimb() {
  const RovoraInfo& tower = DataManager::rovora_info();
  // If the program ends between the server's start and the first save, the last climb must not be resumed.
  RovoraDungeonSaveController::Delete();
  if (!co_await Posted(RovoraDungeonStart(tower.playDungeonId, tower.useKeyId))) {
    co_await GoHomeAfterDialog();
    co_return;
  }
  // The server's answer names the maps, and the climb takes the first. With an empty list no climb
  // is made and the refusal below is shown.
  const std::vector<MapId>& maps = DataManager::rovoraDungeonInfo().map_ids;
  if (!maps.empty())
    climb = Climb::Begin(CurrentClimbSetting(), tower.playDungeonId, maps.front(), tower.useKeyId,
                         Service<Dice>());
  if (!climb) RefuseSave();
}

void RovoraSceneController::ResumeClimb() {
  RovoraDungeonSaveController save;
  if (!save.Load()) return RefuseSave();
  // Puts the saved choice back into the shared data, from which DungeonName and others read it.
  // These lines have to come before the save is moved into the climb.
  DataManager::rovora_info().SetPlayDungeonId(save.saveData.playDungeonId);
  DataManager::rovora_info().SetUseKeyID(save.saveData.useKeyRate);
  DataManager::rovoraDungeonInfo().map_ids = {save.saveData.mapId};
  climb = Climb::Resume(CurrentClimbSetting(), std::move(save), Service<Dice>());
}

void RovoraSceneController::RefuseSave() {
  // Closing the notice gives the climb up on the server. Without that, its start flag would lead
  // the next visit to the same save.
  ErrorManager::Instance()->InstanceWindow(QuietNotice(Localized("CONFIRM_TITLE"),
                                                       Localized("CLIMB_UNREADABLE"),
                                                       {this, [this] { Start(GiveUp(MapId::none)); }}));
}

Task RovoraSceneController::Preload() {
  using enum ResourceManager::FileType;
  std::vector<ResourceManager::Entry> files{{RovoraBattleUtil::effectIconName, Sprite},
                                            {RovoraBattleUtil::battleBgName(), Sprite}};
  for (const ClimbMember& member : climb->Setting().members) {
    // Empty slots have no card, and so no figure to load.
    if (member.card_id != MissionCharaId::none) files.push_back({MiniKyaraFile(member.card_id), Object});
  }
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadMultipleByList(files, loaded); });
}

Task RovoraSceneController::PrepareDevelopmentPlay() {
  // The requests run in this order and the first failure ends the preparation, because the short
  // circuit skips those after it.
  if (!co_await Posted(LogInApi()) || !co_await Posted(HomeApi()) || !co_await Posted(RovoraInfoApi()))
    co_return;
  if (DataManager::rovora_info().dungeon_data.start_flag) co_await Posted(RovoraDungeonStop(MapId::none));
  // Asked again after the stop, so that the start flag read later is the server's new one and a
  // fresh climb begins.
  if (!co_await Posted(RovoraInfoApi())) co_return;
  DataManager::rovora_info().SetUseKeyID(1);
  DataManager::rovora_info().SetPlayDungeonId(DungeonId{2});
}

// ---- The way up ----

void RovoraSceneController::OnClickRoom(RoomPlace place) {
  const DungeonRoom& room = *climb->Map().GetRoom(place);
  // Rooms can be tapped up to MovablePhaseCount phases ahead. If that were 1, a party in phase 3
  // could pick phase 4 but not 5.
  if (!canMapMove || room.IsDisable() ||
      place.phase > climb->Position().phase + DungeonMap::MovablePhaseCount)
    return;
  // The first tap selects and a second on the same room decides. A tap that the climb refuses to
  // select changes nothing and makes no sound.
  if (room.IsSelecting()) {
    Start(DecisionRoom(climb->Decide(place)));
  } else if (climb->Select(place)) {
    PlaySe(DungeonSeType::RootSelect);
    mapController->Refresh();
  }
}

// Does not look at canMapMove, so details can be opened for rooms that cannot be entered now.
void RovoraSceneController::OnLongClickRoom(RoomPlace place) {
  PlaySe(DungeonSeType::TapSe);
  const auto window = Instantiate<RoomDetailWindow>(windows);
  window->Init(climb->Map().GetRoom(place)->info, climb->Data().playDungeonId);
  window->Present();
}

Task RovoraSceneController::DecisionRoom(RoomRoute route) {
  // Lowered before the first wait, so a further tap cannot start another route. It is raised again
  // on arrival below the top, while the final room leaves it down.
  canMapMove = false;
  partyCharaController->SetEnableFooterButtons(false);
  PlaySe(DungeonSeType::RootDecision);
  mapController->Refresh();
  // The next step is asked for only when the last has been played, so it can depend on the
  // outcome, such as a lost fight that must be paid for.
  for (ClimbSteps steps(*climb, route); const std::optional<ClimbStep> step = steps.Next();)
    co_await (climb->Map().IsFinal(step->place) ? PlayAtTheTop(*step) : Play(*step));
}

Task RovoraSceneController::Play(ClimbStep step) {
  switch (step.deed) {
    using enum ClimbDeed;
    case Enter:
      // The figure walks first and the climb enters afterwards, so the room's state changes on
      // arrival.
      co_await mapController->MoveMiniChara(step.place);
      climb->Enter(step.place);
      break;
    case LeaveRoom:
      climb->LeaveRoom();
      mapController->Refresh();
      // A party that is down leaves the figure as it is; the Pay step updates it after the
      // revival.
      if (!climb->IsWipedOut()) mapController->UpdateMapChara();
      break;
    case Arrive:
      climb->Arrive();
      mapController->Refresh();
      // The footer opens at once, but the map waits until the new phase has been shown.
      partyCharaController->SetEnableFooterButtons(true);
      co_await AwaitChoice(/*isFirst=*/false);
      canMapMove = true;
      break;
    case Pay:
      co_await rooms->Defeat();
      mapController->UpdateMapChara();
      break;
    default:
      co_await rooms->Play(step);
  }
}

Task RovoraSceneController::PlayAtTheTop(ClimbStep step) {
  switch (step.deed) {
    using enum ClimbDeed;
    case Arrive:
      // Does not unlock the map or the footer as an ordinary arrival does, because no choice
      // follows the final room.
      climb->Arrive();
      co_await mapController->ShowNowPhasePos(/*isFirst=*/false);
      break;
    case Fight:
      SceneManager::Instance()->GetCurtain()->Show();
      co_await Seconds(kWaitBeforeLastBattle);
      // The map is hidden behind the curtain, after the pause, to make room for the last battle.
      ingameObject->SetActive(false);
      // Must come before PlayBossBattle, which dereferences the battle's data.
      climb->BeginBattle();
      co_await PlayBossBattle();
      break;
    case Pay:
      // The curtain is drawn just before the lose window closes, which covers the change to the
      // next round of the battle.
      co_await rooms->Defeat({this, [] { SceneManager::Instance()->GetCurtain()->Show(); }});
      break;
    case FightOn:
      // The lost battle is cleared away and a frame passes before a new one is placed under the
      // same parent. BeginBattle is not called again, since this continues the same fight.
      for (const Ref<Object>& lost : superiorDisasterParent->Children()) lost->Destroy();
      co_await NextFrame();
      co_await PlayBossBattle();
      break;
    case TakeFinalSpoils:
      co_await OpenResult();
      break;
    default:
      // Walking in and leaving work as in other rooms.
      co_await Play(step);
  }
}

Task RovoraSceneController::AwaitChoice(bool isFirst) {
  co_await mapController->ShowNowPhasePos(isFirst);
  // This does not wait for the player. A voice for low HP has precedence, and the usual one for
  // choosing is played only if that check reports none.
  if (!partyCharaController->CheckPlayVoiceRowHpChara())
    PlayVoice(DungeonVoiceType::RootSelect, mapController->MapCharaId());
}

Task RovoraSceneController::PlayBossBattle() {
  // A copy, so the battle's view keeps its data while it plays, whatever happens to the climb's
  // own.
  const BattleInfo info = *climb->Data().battleInfo;
  // Comes before the battle is created, so that nothing the battle loads is unloaded along with
  // the rest.
  ResourceManager::Instance()->UnloadSceneResources();
  const auto battle = Instantiate<RovoraSuperiorDisasterBattle>(superiorDisasterParent);
  co_await Called([&](Callback<> touched) {
    battle->Battle(info, *climb->Data().battleResult, info.charaRowIdList, touched);
  });
  // The climb learns that the battle is over only after the view has reported back, so the next
  // step waits for the display.
  climb->EndBattle();
}

Task RovoraSceneController::OpenResult() {
  co_await endAnimation->EndAnimation(climb->Data().playDungeonId,
                                      {this, [this] { superiorDisasterParent->SetActive(false); }});
  // Taken before the report, so that the result screen and the request work from the final totals.
  climb->TakeFinalSpoils();
  const auto result = Instantiate<RovoraResultController>(resultParent);
  co_await result->ApiWait(&*climb);
  if (result->IsReported()) {
    co_await result->OpenResult();
  } else {
    // The climb is still saved, and on the server: resumed, it is reported again.
    co_await GoHomeAfterDialog();
  }
}

// ---- The menu ----

void RovoraSceneController::SetEnableButtons(bool enable) {
  menuButton->SetTakesTouches(enable);
  partyCharaController->SetEnableFooterButtons(enable);
}

std::string RovoraSceneController::DungeonName() const {
  return DataManager::rovoraDungeonData().GetInfo(DataManager::rovora_info().playDungeonId).name;
}

void RovoraSceneController::OpenMenu() {
  const auto menu = Instantiate<QxWindow>("RovoraDungeonMenuWindow", windows);
  const auto clicks = [&](const char* button) -> Event<>& {
    return menu->Node().Child(std::string("windowObject/choices/") + button)->Find<QxButton>()->OnClick;
  };
  clicks("helpButton").Add(this, [] { Util::OpenHelpWindow(HelpWindowId{RovoraHelpUtil::kDungeon}); });
  clicks("restButton").Add(this, &RovoraSceneController::Rest);
  clicks("giveupButton").Add(this, &RovoraSceneController::AskGiveUp);
  menu->Present();
}

// Sends nothing to the server: its start flag stays set, and the next visit resumes from the save.
void RovoraSceneController::Rest() {
  AskOkCancel(Localized("CLIMB_REST_TEXT", DungeonName()), {this, &LeadTo::EventScreen}, {},
              Localized("CLIMB_REST"));
}

void RovoraSceneController::AskGiveUp() {
  // The map is read when the player agrees, not when the question opens. This needs a climb,
  // unlike the refusal of a save, which passes none.
  AskOkCancel(Localized("CLIMB_GIVE_UP_TEXT", DungeonName()),
              {this, [this] { Start(GiveUp(climb->Data().mapId)); }}, {}, Localized("CLIMB_GIVE_UP"));
}

Task RovoraSceneController::GiveUp(MapId last_played) {
  // Lives in the coroutine's frame, so it lasts across the wait for the server and not just until
  // the first suspension.
  const TouchBlock block;
  // Map number 0 is sent as none, the same value that is used when there was no climb at all.
  if (co_await Posted(RovoraDungeonStop(last_played == MapId{0} ? MapId::none : last_played))) {
    // Without a climb the event screen is passed over in favour of the main screen.
    climb ? LeadTo::EventScreen() : LeadTo::MainScreen();
    co_return;
  }
  DataManager::rovoraDungeonInfo().ResetMapIds();
  // With a climb the player can go on; without one nothing is behind the curtain.
  if (!climb) co_await GoHomeAfterDialog();
}

Task RovoraSceneController::GoHomeAfterDialog() {
  // Leaves the player time to read and close the error windows before the scene changes. With none
  // open it goes on directly.
  co_await Until([] { return ErrorWindow::All().empty(); });
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace velumen
