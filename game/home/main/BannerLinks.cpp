#include "game/home/main/BannerLinks.h"

#include "engine/device/Device.h"
#include "engine/values/Strings.h"
#include "game/core/start/ServerList.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomeShortcuts.h"

namespace velumen {
namespace {

using TutorialUtil::NeedKobetsuTutorial;

constexpr int kCardsLink = 1, kMinisLink = 2;
constexpr int kMainStagesTab = 1, kSpecialStagesTab = 2;

int TabOfStage(int stage) {
  return DataManager::mission_select_info().IsSpecialStage(MissionStageId{stage}) ? kSpecialStagesTab
                                                                                  : kMainStagesTab;
}

/// Writes the place into the return record and gives its screen. Null: the banner leads to none.
const char* PrepareScreen(HomeBannerLink type, std::optional<int> number) {
  HomeScreenDisplayInfo& record = DataManager::homeScreenDisplayInfo();
  switch (type) {
    case HomeBannerLink::Gacha:
      record.SetScreenGacha(GachaId{number.value_or(0)});
      return "Gacha";
    case HomeBannerLink::Event:
      return "Event";
    case HomeBannerLink::Item_shop:
      if (!number) return nullptr;
      record.DirectBannerId = *number;
      record.SetMenuScreen(MenuScreenStatus::item_shop);
      return "Menu";
    case HomeBannerLink::EventResin:
      if (NeedKobetsuTutorial(KobetsuType::Ikusei)) return nullptr;
      record.SetScreenIkuseiScreen(KuniType::none, ResinId{number.value_or(0)});
      record.mission_top_voice_flag = true;
      return "Ikusei";
    case HomeBannerLink::EventMission:
      if (NeedKobetsuTutorial(KobetsuType::MissionOsaraiWindow) || !number) return nullptr;
      record.mission_top_voice_flag = true;
      record.SetMissionScreenName(MissionScreenName::TrainingStageSelect, TabOfStage(*number), *number);
      return "Mission";
    case HomeBannerLink::Cooking:
      DataManager::cookingScreenDisplayInfo().MagicalHouseOpen = true;
      record.magical_house_screen_name = MagicalHouseScreenStatus::Cooking;
      return "MagicalHouse";
    case HomeBannerLink::Party:
      if (number == kCardsLink) record.SetPartyScreen(PartyShowStatus::Party, -1);
      if (number == kMinisLink) record.SetPartyScreen(PartyShowStatus::MiniChara, -1);
      return "Party";
    case HomeBannerLink::IndoorTraining:
      if (!NeedKobetsuTutorial(KobetsuType::Mission)) {
        record.magical_house_screen_name = MagicalHouseScreenStatus::IndoorTraining;
      }
      return "MagicalHouse";
    case HomeBannerLink::MagicalHouse:
      return "MagicalHouse";
    case HomeBannerLink::EventStory:
      record.SetStoryScreenName(StoryScreenName::EventStory, 0, /*move_event_top=*/false);
      return "Story";
    default:
      return nullptr;
  }
}

}  // namespace

void FollowBanner(const HomeBannerInfo::Info& banner) {
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  const std::optional<int> number = TryParseInt(banner.linkID);
  if (banner.type == HomeBannerLink::Url) {
    Service<Device>().OpenInBrowser(Util::ReplaceUrlInfo(banner.linkID));
  } else if (banner.type == HomeBannerLink::Oshirase) {
    home->home_screen->shortcuts->OpenNews(false, false, number.value_or(0));
  } else if (banner.type == HomeBannerLink::StampRally) {
    home->OpenStampRallyWindow("Home", HomeStampWindow::kAnyPart, /*forceReceivePage=*/false);
  } else if (const char* screen = PrepareScreen(banner.type, number)) {
    home->ChangeScreen(screen);
  }
}

}  // namespace velumen
