/*
 * Turns a link id and its text option into a move within the home scene, a dialog or a browser
 * page. LoadScene first parses the option where the link wants a number, then asks LockOf whether
 * something still bars the way, and calls Follow if it gives null. A bad number thus stops the
 * link before a lock dialog or a screen can open.
 */
#include "game/home/campaign/NextSceneLoadManger.h"

#include "engine/device/Device.h"
#include "engine/values/Strings.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/home/menu/MenuGameScreen.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ReleaseConditionWin.h"

namespace velumen {
namespace {

using TutorialUtil::NeedKobetsuTutorial;

Ref<HomeSceneController> Home() { return HomeSceneController::Instance(); }

void ShowBrokenLink() { ShowNotice(Localized("CAMPAIGN_BROKEN_LINK")); }

// Switches to the main screen before handing out its shortcuts, so that news and tasks open from
// there.
Ref<HomeShortcuts> ToHomeScreen() {
  LeadTo::MainScreen();
  return Home()->home_screen->shortcuts;
}

void ToStoneShop(ManaShopTabType tab) {
  LeadTo::MainScreen();
  OpenStoneShop(tab, /*ignore_packs=*/true);
}

/// The dialog that says why the player can't follow the link yet; null if he can.
using LockedDialog = void (*)();
// Gives a pointer to the dialog and leaves the call to LoadScene. A link with no case here, such
// as Party, is never barred.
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

// Every case but None returns, so the log line after the switch is reached by None or by a value
// without a case. The number matters to Gacha, ItemShop and News, the option to Url.
void Follow(LinkId link, std::string_view option, int number) {
  switch (link) {
    case LinkId::None:
      break;
    case LinkId::Home:
      return LeadTo::MainScreen();
    case LinkId::EventTop:
      return LeadTo::EventScreen();
    case LinkId::StorySelect:
      return LeadTo::Stories();
    case LinkId::EventStory:
      return LeadTo::EventStories();
    case LinkId::ScenarioCardSelect:
      return LeadTo::Training();

    case LinkId::MissionTop:
      return LeadTo::Missions();
    case LinkId::MissionStage:
      // This link has no lock dialog: while the PreMission tutorial is still needed, it leads to
      // the missions instead of the stages.
      return NeedKobetsuTutorial(KobetsuType::PreMission) ? LeadTo::Missions() : LeadTo::MainStages();
    case LinkId::Disaster:
      return LeadTo::Disaster();

    case LinkId::Party:
      return LeadTo::Party();
    case LinkId::CardGrow:
      return LeadTo::CardGrowth();
    case LinkId::MiniCharacterGrow:
      return LeadTo::MiniGrowth();

    case LinkId::Gacha:
      return LeadTo::Draw(GachaId{number});
    case LinkId::ItemShop:
      return LeadTo::Shop(number);
    case LinkId::HomeMenu:
      return LeadTo::Menu();
    case LinkId::FriendTop:
      return MenuGameScreen::LeadToFriends();

    case LinkId::MagicalHouseTop:
      return LeadTo::House();
    case LinkId::IndoorTraining:
      return LeadTo::Workshop();
    case LinkId::Cooking:
      return LeadTo::Kitchen();
    case LinkId::MagicalHouseMap:
      // During the tutorial the map link ends where MagicalHouseTop does.
      return DataManager::wizards_house_info().GetIsTutorial() ? LeadTo::House() : LeadTo::WizardRooms();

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
  // For links that want no number this is an engaged 0, so the check below fails on nothing but
  // unparsable text. Gacha with 12 gives 12, Gacha with abc gives no value, and Party with abc
  // gives 0, its text unread.
  const std::optional<int> number = wants_number && !linkOption.empty() ? TryParseInt(linkOption) : 0;
  if (!number) {
    log::Warning("the option of link " + std::to_string(ToInt(linkId)) + " is no number");
    ShowBrokenLink();
    return false;
  }
  // A lock dialog counts as handled: the result is still true, and CampaignWindow closes just as
  // after a real move.
  if (const LockedDialog say_why = LockOf(linkId)) {
    say_why();
  } else {
    Follow(linkId, linkOption, *number);
  }
  return true;
}

}  // namespace velumen
