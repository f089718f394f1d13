#include "game/daily/tasks/TaskDestinations.h"

#include <algorithm>

#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/home/HomeSceneController.h"
#include "game/home/menu/MenuGameScreen.h"

namespace velumen {
namespace {

constexpr int kMainTab = 1, kSpecialTab = 2;
constexpr GachaId kPointGacha{2};

bool IsBehindUs(KobetsuType tutorial) {
  return TutorialUtil::TutorialEnd() && !TutorialUtil::NeedKobetsuTutorial(tutorial);
}

bool SwitchTo(const char* screen) {
  if (const Ref<HomeSceneController> home = HomeSceneController::Instance()) home->ChangeScreen(screen);
  return true;
}

bool GoToTraining() {
  DataManager::homeScreenDisplayInfo().mission_top_voice_flag = true;
  return SwitchTo("Ikusei");
}

bool GoToTraining(KuniType country, ResinId spot) {
  DataManager::homeScreenDisplayInfo().SetScreenIkuseiScreen(country, spot);
  return GoToTraining();
}

bool GoToStage(int stage) {
  if (!TutorialUtil::CanMission()) return false;
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Mission)) {
    HomeScreenDisplayInfo& next = DataManager::homeScreenDisplayInfo();
    const bool is_special =
        DataManager::mission_stage_table().GetInfo(MissionStageId{stage}).type == MissionStageType::special;
    next.mission_top_voice_flag = true;
    next.SetMissionScreenName(MissionScreenName::TrainingStageSelect, is_special ? kSpecialTab : kMainTab,
                              std::max(stage, 0));
  }
  return SwitchTo("Mission");
}

bool GoToDisaster(int id) {
  if (!TutorialUtil::CanMission()) return true;
  const MissionSelectInfo& missions = DataManager::mission_select_info();
  HomeScreenDisplayInfo& next = DataManager::homeScreenDisplayInfo();
  if (missions.HaveYakusai() && (id < 1 || missions.GetSingleYakusai().id == id)) {
    next.SetMissionScreenName(MissionScreenName::VisitationStageSelect,
                              missions.HaveYakusaiEvent() ? kSpecialTab : kMainTab, std::max(id, 0));
  } else {
    next.SetMissionScreenName(MissionScreenName::MissionTop, kMainTab);
  }
  return SwitchTo("Mission");
}

bool GoToParty(PartyShowStatus page, KobetsuType after) {
  if (!IsBehindUs(after)) return false;
  DataManager::homeScreenDisplayInfo().SetPartyScreen(page, -1);
  return SwitchTo("Party");
}

bool GoToFriends() {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  SwitchTo("Menu");
  if (home && home->Screen("Menu"))
    home->Screen("Menu")->Node().Find<MenuGameScreen>()->OpenFriendSelectWindow();
  return true;
}

}  // namespace

bool HasTaskDestination(IraiType type) {
  using enum IraiType;
  constexpr IraiType kNowhere[] = {none, login, user_rank, irai_all_clear, syougou, parent_task};
  return std::ranges::count(kNowhere, type) == 0;
}

bool IsTaskDestinationLocked(IraiType type) {
  switch (type) {
    case IraiType::training_play:
      return !TutorialUtil::TutorialEnd();
    case IraiType::card:
      return !IsBehindUs(KobetsuType::CardSeichou);
    case IraiType::mini_chara:
      return !IsBehindUs(KobetsuType::Mission);
    case IraiType::card_kyoka:
      return !IsBehindUs(KobetsuType::Ikusei);
    case IraiType::cooking:
    case IraiType::cooking_food:
      return !TutorialUtil::TutorialEnd() || !TutorialUtil::CanWizardsHouse();
    default:
      return false;
  }
}

bool GoToTaskDestination(const IraiTable::Info& task) {
  using enum IraiType;
  switch (task.type) {
    case ikusei:
      return task.value < 1 ? GoToTraining(KuniType::central, ResinId::none)
                            : GoToTraining(KuniType::none, ResinId{task.value});
    case ikusei_country:
      return GoToTraining(KuniType{task.value}, ResinId::none);
    case mini_chara_get:
    case chara:
    case sr_tokusei_white:
    case sr_tokusei_red:
    case sr_tokusei_green:
    case sr_tokusei_blue:
    case sr_tokusei_purple:
      return GoToTraining();
    case training_play:
    case training_win:
    case sage_class:
      return GoToStage(task.value);
    case mission_play:
      return TutorialUtil::CanMission() && SwitchTo("Mission");
    case yakusai:
    case reprint_event_yakusai:
      return GoToDisaster(task.value);
    case story:
      return SwitchTo("Story");
    case card:
    case card_kyoka:
      return GoToParty(PartyShowStatus::CardGrow, KobetsuType::Ikusei);
    case mini_chara:
      return GoToParty(PartyShowStatus::MiniChara, KobetsuType::Mission);
    case friend_follow:
      return GoToFriends();
    case point_gacha:
      DataManager::homeScreenDisplayInfo().SetScreenGacha(kPointGacha);
      return SwitchTo("Gacha");
    case transfer:
      return SwitchTo("Menu");
    case affection_level_35:
    case cooking:
    case cooking_food:
      if (!TutorialUtil::CanWizardsHouse()) return false;
      DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::Cooking;
      return SwitchTo("MagicalHouse");
    default:
      return true;
  }
}

}  // namespace velumen
