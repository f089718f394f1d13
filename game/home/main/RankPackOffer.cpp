/*
 * Swaps the main screen's banners for the sign of a shop pack whenever the player's pack record
 * holds one, and otherwise lets the banners show. Of several packs, the one that ends first
 * decides both the picture and the time. A routine then rewrites that time once a minute until the
 * next call stops it.
 */
#include "game/home/main/RankPackOffer.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/Countdowns.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/home/Features.h"
#include "game/home/main/HomeBannerController.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<RankPackOffer> registered;

constexpr float kMinute = 60;

}  // namespace

void RankPackOffer::RankPackBanner() {
  const std::span<const ManaShopPackInfo::Info> packs = DataManager::mana_shop_pack_info().GetInfo();
  // Stopped before the early return, so that no earlier countdown goes on writing to the label
  // once the packs are gone.
  countdown.Stop();
  banner_controller->Node().SetActive(packs.empty() && banner_controller->HasBanners());
  rankPackButton->Node().SetActive(!packs.empty());
  if (packs.empty()) return;

  const ManaShopPackInfo::Info& first_to_end =
      *std::ranges::min_element(packs, {}, &ManaShopPackInfo::Info::end_time);
  ShowPicture(rankPackButton, first_to_end.rankup != 0 ? Util::pack_home_banner : Util::archive_home_banner);
  remainingTimeText->Node().SetActive(IsDeadline(first_to_end.end_time));
  countdown = Start(CountDown(first_to_end.end_time));
}

Task RankPackOffer::CountDown(DateTime endTime) {
  for (;;) {
    const TimeSpan left = countdown::LeftUntil(endTime);
    // Hours are not wrapped into days: 26 hours and 5 minutes read as 26:05.
    remainingTimeText->SetText(Format("{0:00}:{1:00}", left.ticks / TimeSpan::kHour, left.Minutes()));
    co_await Seconds(kMinute);
  }
}

void RankPackOffer::OpenPacks() { OpenStoneShop(ManaShopTabType::Pack); }

}  // namespace velumen
