#include "game/home/campaign/NextSceneLoadManger.h"

#include "engine/device/Device.h"
#include "engine/values/Strings.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/home/menu/MenuGameScreen.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"

namespace velumen {
namespace {

using TutorialUtil::NeedKobetsuTutorial;

constexpr int kMainTab = 1, kEventTab = 2;
constexpr int kNoRow = -1;
constexpr const char* kRoomMapScene = "WizardRoomMap";

Ref<HomeSceneController> Home() { return HomeSceneController::Instance(); }
HomeScreenDisplayInfo& Place() { return DataManager::homeScreenDisplayInfo(); }

void ShowBrokenLink() { ShowNotice(Localized("CAMPAIGN_BROKEN_LINK")); }

Ref<HomeShortcuts> ToHomeScreen() {
  Home()->ChangeScreen("Home");
  return Home()->home_screen->shortcuts;
}

void ToMission(MissionScreenName screen, int tab = kMainTab) {
  Place().SetMissionScreenName(screen, tab);
  Home()->ChangeScreen("Mission");
}

void ToDisaster() {
  const MissionSelectInfo& missions = DataManager::mission_select_info();
  if (!missions.HaveYakusai()) return ToMission(MissionScreenName::MissionTop);
  ToMission(MissionScreenName::VisitationStageSelect, missions.HaveYakusaiEvent() ? kEventTab : kMainTab);
}

void ToParty(PartyShowStatus view) {
  Place().SetPartyScreen(view, kNoRow);
  Home()->ChangeScreen("Party");
}

void ToFriends() {
  Home()->ChangeScreen("Menu");
  Home()->Screen("Menu")->Node().Find<MenuGameScreen>()->OpenFriendSelectWindow();
}

void ToStoneShop(ManaShopTabType tab) {
  ToHomeScreen();
  OpenStoneShop(tab, /*ignore_packs=*/true);
}

void ToHouse(MagicalHouseScreenStatus room) {
  Place().magical_house_screen_name = room;
  Home()->ChangeScreen("MagicalHouse");
}

void LoadRoomMap() {
  Place().SetMagicalHouseScreen();
  Place().magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseMap;
  SceneManager::Instance()->LoadScene(kRoomMapScene);
}

void ToRoomMap() {
  if (DataManager::wizards_house_info().GetIsTutorial()) return Home()->ChangeScreen("MagicalHouse");
  Post(WizardsHouseInfoAPI(), {Home(), [] { Post(WizardRoomInfoAPI(), {Home(), [] { LoadRoomMap(); }}); }});
}

/// The dialog that says why the player can't follow the link yet; null if he can.
using LockedDialog = void (*)();
LockedDialog LockOf(LinkId link) {
  using namespace ReleaseConditionWin;
  switch (link) {
    case LinkId::CardGrow:
      return NeedKobetsuTutorial(KobetsuType::CardSeichou) ? OpenCardGrowConfirmWin : nullptr;
    case LinkId::MiniCharacterGrow:
      return NeedKobetsuTutorial(KobetsuType::PreMission) ? OpenMiniConfirmWin : nullptr;
    case LinkId::Cooking:
      return TutorialUtil::CanCook() ? nullptr : OpenCookConfirmWin;
    case LinkId::MagicalHouseTop:
    case LinkId::IndoorTraining:
    case LinkId::MagicalHouseMap:
      return TutorialUtil::CanWizardsHouse() ? nullptr : OpenMagicalHouseConfirmWin;
    default:
      return nullptr;
  }
}

void Follow(LinkId link, std::string_view option, int number) {
  switch (link) {
    case LinkId::None:
      break;
    case LinkId::Home:
      return Home()->ChangeScreen("Home");
    case LinkId::StorySelect:
      return Home()->ChangeScreen("Story");
    case LinkId::Party:
      return Home()->ChangeScreen("Party");
    case LinkId::HomeMenu:
      return Home()->ChangeScreen("Menu");
    case LinkId::EventTop:
      return Home()->ChangeScreen("Event");
    case LinkId::ScenarioCardSelect:
      Place().mission_top_voice_flag = true;
      return Home()->ChangeScreen("Ikusei");
    case LinkId::Gacha:
      Place().SetScreenGacha(GachaId{number});
      return Home()->ChangeScreen("Gacha");
    case LinkId::ItemShop:
      Place().DirectBannerId = number;
      Place().SetMenuScreen(MenuScreenStatus::item_shop);
      return Home()->ChangeScreen("Menu");
    case LinkId::EventStory:
      Home()->ChangeScreen("Story");
      return Place().SetStoryScreenName(StoryScreenName::EventStory, 0, /*move_event_top=*/false);

    case LinkId::MissionTop:
      return ToMission(MissionScreenName::MissionTop);
    case LinkId::MissionStage:
      return ToMission(NeedKobetsuTutorial(KobetsuType::PreMission) ? MissionScreenName::MissionTop
                                                                    : MissionScreenName::TrainingStageSelect);
    case LinkId::Disaster:
      return ToDisaster();
    case LinkId::CardGrow:
      return ToParty(PartyShowStatus::CardGrow);
    case LinkId::MiniCharacterGrow:
      return ToParty(PartyShowStatus::MiniCharaSeichou);

    case LinkId::MagicalHouseTop:
      return ToHouse(MagicalHouseScreenStatus::MagicalHouseTop);
    case LinkId::IndoorTraining:
      return ToHouse(MagicalHouseScreenStatus::IndoorTraining);
    case LinkId::Cooking:
      DataManager::cookingScreenDisplayInfo().MagicalHouseOpen = true;
      return ToHouse(MagicalHouseScreenStatus::Cooking);
    case LinkId::MagicalHouseMap:
      return ToRoomMap();

    case LinkId::FriendTop:
      return ToFriends();
    case LinkId::News:
      return ToHomeScreen()->OpenNews(false, false, number);
    case LinkId::Task:
      return ToHomeScreen()->OpenTaskWin();
    case LinkId::NormalManaStoneShop:
      return ToStoneShop(ManaShopTabType::Normal);
    case LinkId::PassManaStoneShop:
      return ToStoneShop(ManaShopTabType::Passes);
    case LinkId::PackManaStoneShop:
      return ToStoneShop(ManaShopTabType::Pack);
    case LinkId::StampRally:
      return Home()->OpenStampRallyWindow("Home", HomeStampWindow::kAnyPart, /*forceReceivePage=*/false);
    case LinkId::SageReport:
      OpenHomeWindow("CreateProfileTexture", Home()->ScreenRect);
      return;
    case LinkId::Url:
      if (!Service<Device>().OpenInBrowser(option)) ShowBrokenLink();
      return;
  }
  log::Message("遷移なし");
}

}  // namespace

bool NextSceneLoadManger::LoadScene(LinkId linkId, std::string_view linkOption) {
  const bool wants_number = linkId == LinkId::Gacha || linkId == LinkId::News || linkId == LinkId::ItemShop;
  const std::optional<int> number = wants_number && !linkOption.empty() ? TryParseInt(linkOption) : 0;
  if (!number) {
    log::Warning("the option of link " + std::to_string(ToInt(linkId)) + " is no number");
    ShowBrokenLink();
    return false;
  }
  if (const LockedDialog say_why = LockOf(linkId)) {
    say_why();
  } else {
    Follow(linkId, linkOption, *number);
  }
  return true;
}

}  // namespace velumen
