/*
 * Chooses, by a banner's type, the screen, window or web page to open. What linkID means depends
 * on that type: an address for Url, a number for draws, shops, news, stages and training spots,
 * and nothing for types such as Cooking. Some targets stay closed until the tutorial that
 * introduces them is done.
 */
#include "game/home/main/BannerLinks.h"

#include "engine/device/Device.h"
#include "engine/values/Strings.h"
#include "game/core/start/ServerList.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/home/Features.h"
#include "game/home/HomeSceneController.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/main/HomeShortcuts.h"
#include "game/resources/scenes/LeadTo.h"

namespace velumen {

using TutorialUtil::NeedKobetsuTutorial;

void FollowBanner(const HomeBannerInfo::Info& banner) {
  constexpr int kCardsLink = 1, kMinisLink = 2;
  const Ref<HomeSceneController> home = HomeSceneController::Instance();
  // Empty if the text is not a number. News, draws and training then go on with 0, while shops and
  // stages do nothing.
  const std::optional<int> number = TryParseInt(banner.linkID);
  switch (banner.type) {
    case HomeBannerLink::None:
      return;
    case HomeBannerLink::Url:
      Service<Device>().OpenInBrowser(Util::ReplaceUrlInfo(banner.linkID));
      return;
    case HomeBannerLink::Oshirase:
      return home->home_screen->shortcuts->OpenNews(false, false, number.value_or(0));
    case HomeBannerLink::StampRally:
      return home->OpenStampRallyWindow("Home", HomeStampWindow::kAnyPart, /*forceReceivePage=*/false);
    case HomeBannerLink::Gacha:
      return LeadTo::Draw(GachaId{number.value_or(0)});
    case HomeBannerLink::Item_shop:
      if (number) LeadTo::Shop(*number);
      return;
    case HomeBannerLink::Event:
      return LeadTo::EventScreen();
    case HomeBannerLink::EventStory:
      return LeadTo::EventStories();
    case HomeBannerLink::EventResin:
      // While this tutorial is still due, a tap on the banner has no effect.
      if (!NeedKobetsuTutorial(KobetsuType::Ikusei))
        LeadTo::Training(KuniType::none, ResinId{number.value_or(0)});
      return;
    case HomeBannerLink::EventMission:
      if (!NeedKobetsuTutorial(KobetsuType::MissionOsaraiWindow) && number)
        LeadTo::Stage(MissionStageId{*number});
      return;
    case HomeBannerLink::Party:
      // An empty optional equals no number, so an id other than 1 or 2, or one that is no number,
      // ends at Party(). "2" leads to the minis.
      return number == kCardsLink   ? LeadTo::Cards()
             : number == kMinisLink ? LeadTo::Minis()
                                    : LeadTo::Party();
    case HomeBannerLink::Cooking:
      return LeadTo::Kitchen();
    case HomeBannerLink::MagicalHouse:
      return LeadTo::House();
    case HomeBannerLink::IndoorTraining:
      // Here the tap is not lost while the tutorial is due: it leads to the house instead of the
      // workshop inside it.
      return NeedKobetsuTutorial(KobetsuType::Mission) ? LeadTo::House() : LeadTo::Workshop();
  }
}

}  // namespace velumen
