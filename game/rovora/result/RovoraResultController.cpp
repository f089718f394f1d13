/*
 * Reports a climb to the server and then leads through its result. ApiWait must run first: it
 * keeps the climb and the points from before the answer, which OpenResult needs later. OpenResult
 * loads the pictures, fills both tabs behind the black cover, and then opens the extra windows one
 * after another, waiting for each to close. Much of what they show comes from rovoraDungeonInfo(),
 * where the answer to RovoraDungeonResult has put it. The Climb is held only by pointer, so it
 * must live as long as the screen reads it.
 */
#include "game/rovora/result/RovoraResultController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/rovora/requests/RovoraDungeonInfo.h"
#include "game/rovora/result/RewardPanels.h"
#include "game/rovora/result/RovoraResultBattleResultWindow.h"
#include "game/rovora/result/RovoraResultEventResultWindow.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/superior/SuperiorBattleData.h"
#include "game/rovora/tables/RovoraBeastTable.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/notices/ResultPanels.h"

namespace velumen {
namespace {

const Registered<RovoraResultController> registered;

constexpr float kBlackScreenDuration = 0.4f, kKeyBeastScale = 20;

}  // namespace

// Turns the climb's data into the report. All cleared rooms go under floor 1, and the blessing is
// taken only if the setting has beast_flag; else -1 keeps it out of the body.
RovoraDungeonResult::Report ReportOf(const Climb& climb) {
  using enum RovoraResonanceEffectType;
  const DungeonSaveData& data = climb.Data();
  RovoraDungeonResult::Report report{
      .floors = {{1, data.clearedRoomDetails}},
      .last_party_hps = data.partyHp,
      .first_attack_counts = std::vector<int>(kClimbers),
      .beast_blessing_type = climb.Setting().beast_flag ? data.LastGetBlessingType : -1,
      // The server has always been sent zeros here.
      .beast_sympathy_skills = {{SurpriseAttack, 0}, {PickUpTreasure, 0}, {RoomRecovery, 0}},
      .party_power = climb.TotalPower(),
      .skill_bonus_power = climb.GetSkillValue(RovoraSkillType::Attack)};
  for (const RovoraEvent::BattleReport& battle : data.battelReport) {
    // A battle with no disaster_id or no turns counts neither in the list nor in the sums.
    if (battle.disaster_id == 0 || battle.turn_count == 0) continue;
    report.battle_report.push_back(battle);
    report.damage_from_party += battle.damage_from_party;
    // An index outside the party adds to no one. Damage of 300, 500 and 200 with
    // first_attack_index 0, 0 and -1 gives damage_from_party 1000 and first_attack_counts[0] 2.
    if (battle.first_attack_index >= 0 && battle.first_attack_index < kClimbers)
      ++report.first_attack_counts[battle.first_attack_index];
  }
  return report;
}

Task RovoraResultController::ApiWait(const Climb* won) {
  climb = won;
  // The old values are copied before the request, for the answer overwrites rovora_common, and the
  // result's windows compare with the old points.
  beforeEventPoint = EventTopInfo::actual_point();
  nextLeagueScoreBefore = DataManager::sage_league_info().next_league_score;
  RovoraInfo& tower = DataManager::rovora_info();
  const int level_before = tower.rovora_common.sympathy_level;
  // If the request fails, is_reported and the next screen stay as they were.
  if (!co_await Posted(RovoraDungeonResult(ReportOf(*climb)))) co_return;
  is_reported = true;
  RovoraEventManager::ForceOpenScreen() = RovoraEventScreen::OrdealRoomSelect;
  // `tower` is a reference, so its level is already the new one.
  RovoraEventReleasedMiniTalkManager::SetReleasedMiniTalkId(level_before, tower.rovora_common.sympathy_level);
}

Task RovoraResultController::LoadAssets() {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  // Unloading comes before the loads, so that it cannot take away what they bring.
  resources->UnloadSceneResources();
  std::vector<std::string> objects{"rovora_special_drop_move_se"};
  for (const ClimbMember& member : climb->Setting().members) {
    // An empty place in the party has no figure to load.
    if (member.card_id != MissionCharaId::none) objects.push_back(MiniKyaraFile(member.card_id));
  }
  co_await Called([&](Callback<> loaded) { resources->LoadObjectbyList(objects, loaded); });
  co_await Called([&](Callback<> loaded) {
    resources->LoadSpritesbyList({"item_icon_spr", RovoraBattleUtil::enemyIconFileName}, loaded);
  });
  co_await Called(
      [&](Callback<> loaded) { resources->GetSpriteFromSpriteAtlas("minitalk_icon_sheet", loaded); });
}

Task RovoraResultController::OpenResult() {
  co_await LoadAssets();
  AudioManager::Instance()->PlayBgm(CommonBGM::result);
  eventTabObj->Initialize(*climb, nextLeagueScoreBefore);
  battelTabObj->Initialize(*climb);
  // Both tabs are filled and the event tab is chosen while the cover still hides them.
  SetTab(true);
  co_await FadeTo(blackCanvasGroup, 0, kBlackScreenDuration);
  blackCanvasGroup->Node().SetActive(false);
  co_await eventTabObj->ShowAnim();
  // The button takes touches only once the animation is over, but before the windows below are
  // opened.
  sceneChangeWindowButton->SetTakesTouches(true);
  sceneChangeWindowButton->SetAlpha(1);

  const RovoraDungeonInfo& answer = DataManager::rovoraDungeonInfo();
  if (answer.sage_league.IsClassUp()) co_await OpenLeagueClassUpWindow();
  co_await OpenEventPointRewardWindows();
  const Ref<PopupManager> popups = PopupManager::Instance();
  popups->PushPopup();
  // Without this wait the key window would open while popups are still showing.
  co_await Until([popups] { return !popups->PopUpShowing(); });
  if (answer.return_key_count > 0) co_await OpenReturnKeyCount();
}

Task RovoraResultController::OpenLeagueClassUpWindow() {
  const RovoraDungeonInfo::SageLeague& league = DataManager::rovoraDungeonInfo().sage_league;
  // Both battleInfo and battleResult must be there: the window is given the leader of that battle.
  const BattleInfo& last = *climb->Data().battleInfo;
  const SuperiorBattleData battle(last, *climb->Data().battleResult, last.charaRowIdList);
  const auto window = Instantiate<LeagueClassUpWindow>(windows);
  window->Init(league.before_class, league.current_class, battle.GetLeaderInfo().charaId);
  co_await Called([&](Callback<> closed) { PresentPanel(window, closed); });
}

Task RovoraResultController::OpenEventPointRewardWindows() {
  const EventTopInfo ladder = DataManager::event_info_list().Current().actualTopInfo;
  // The steps must rise, for the loop ends at the first one not yet reached. reward, reward_point
  // and rovora_scenario_id belong together by index.
  for (std::size_t i = 0; i < ladder.reward.size() && ladder.reward_point[i] <= EventTopInfo::actual_point();
       ++i) {
    // Steps reached earlier and those with a scenario are passed over. From 100 to 350 points,
    // steps at 100, 200, 300 and 400 without scenarios open windows for 200 and 300.
    if (ladder.reward_point[i] <= beforeEventPoint || ladder.rovora_scenario_id[i] != 0) continue;
    const auto window = MakeRewardPanel(windows, Localized("CLIMB_JEWEL_REWARD"),
                                        Localized("CLIMB_JEWEL_REWARD_TEXT", ladder.reward_point[i]));
    DataManager::GetRewardItemList(DataManager::reward_group_table().GetInfo(ladder.reward[i]),
                                   window->itemBase);
    co_await Called([&](Callback<> closed) { PresentPanel(window, closed); });
  }
}

Task RovoraResultController::OpenReturnKeyCount() {
  const BeastId beast = DataManager::rovoraEventDataTable().GetBeastId(climb->Setting().event);
  const std::string file = BeastFigureFile(beast);
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({file}, loaded); });
  const auto window = Instantiate<QxWindow>("RovoraKeyBackWindow", windows);
  const Ref<Object> sheet = window->Node().Child("windowObject");
  // If no figure comes, the window opens without one.
  if (const auto figure = InstantiateMiniKyaraDirect(file, sheet->Child("stage/beast"), kKeyBeastScale))
    RovoraEventMiniKyaraUtil::SetPositionWithCenterBone(figure, RovoraEventMiniKyaraUtil::Bone::CenterBody);
  sheet->Child("descriptionText")
      ->Find<Label>()
      ->SetText(Localized("CLIMB_KEYS_BACK_TEXT", DataManager::rovoraBeastTable().GetBeastName(beast),
                          DataManager::rovoraDungeonInfo().return_key_count));
  co_await Called([&](Callback<> closed) { window->Present(closed); });
}

// An int used as yes or no: 1 shows the event tab, 0 the battle tab, so one page is hidden
// whenever the other is shown.
void RovoraResultController::SetTab(int isEventTab) {
  eventTabButton->SetTab(isEventTab);
  battleTabButton->SetTab(!isEventTab);
  eventTabObj->Node().SetActive(isEventTab);
  battelTabObj->Node().SetActive(!isEventTab);
}

void RovoraResultController::Leave() { LeadTo::EventScreen(); }

}  // namespace velumen
