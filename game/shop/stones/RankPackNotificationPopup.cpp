/*
 * Shows a pack that has come on sale as one turn of the feature notices. A listener opens the
 * window for a product id, `Init` fills it from the product and pack tables and starts the
 * countdown, and the turn's callback is called when the window is dismissed, whether the player
 * closes it or goes to the shop.
 */
#include "game/shop/stones/RankPackNotificationPopup.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/Countdowns.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/home/Features.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/shop/common/ShopWords.h"
#include "game/ui/notices/FeatureNotices.h"

namespace velumen {
namespace {

const Registered<RankPackNotificationPopup> registered_popup;

// The table is asked first because `Init` reads the product's row without a check of its own.
const FeatureNotices::Listener announces_packs([](FeatureNotices& notices) {
  notices.ShowRankPack.Add(&notices, [](const FeatureNotices::Turn& turn, int id, bool more_follow) {
    if (DataManager::mana_shop_table().HasSingleInfo(id))
      Instantiate<RankPackNotificationPopup>(turn.parent)->Init(id, more_follow, turn.closed);
  });
});

}  // namespace

void RankPackNotificationPopup::Init(int id, bool more_follow, Callback<> callback) {
  const std::string key = "HOME_MANA_SHOP_RANKPACK_NOTIFY_POPUP_";
  const ManaShopTable::Info product = DataManager::mana_shop_table().GetSingleInfo(id);
  const ManaShopPackTable::Info pack = DataManager::mana_shop_pack_table().GetSingleInfo(id);
  const std::string kind =
      key + (product.productType == ManaShopProductType::ArchivePack ? "ARCHIVE" : "RANKUP");
  // Whole hours; a remainder is dropped, so a period of 1470 gives 24.
  const int hours = pack.SalesPeriod / 60;
  // The text for rank 1 takes no rank, so the hours are its first argument and not its second.
  description->SetText(pack.Rank == 1 ? Localized(kind + "_TUTORIAL_END_TEXT", hours)
                                      : Localized(kind + "_TEXT", pack.Rank, hours));
  nameText->SetText(WithLineBreaks(product.name));
  priceText->SetText(Localized(key + "PRICE", Util::Get3DigitSring(product.price)));
  ShowPicture(baseImage, Util::Named(Util::pack_notification_banner, id));
  ShowPicture(icon, Util::Named(Util::pack_base_icon, product.resource_id));
  // While more notices follow, the close button gets its own label and the way to the shop is
  // hidden.
  if (more_follow) closeButton->FindBelow<Label>()->SetKey(key + "CLOSE_BUTTON");
  shopButton->SetActive(!more_follow && SceneManager::Instance()->actualScene == "Home");
  Start(CountDown(DataManager::mana_shop_pack_info().GetSingleNotificationInfo(id).end_time));
  OnDismiss.Add(this, [callback] { callback(); });
  Present();
}

Task RankPackNotificationPopup::CountDown(DateTime end) {
  for (;;) {
    const TimeSpan left = countdown::LeftUntil(end);
    // The hours are the total and don't wrap at a day: 2 days, 1 hour and 5 minutes show as
    // "49:05".
    remainingTimeText->SetText(Localized("SHOP_PACK_TIME_LEFT") +
                               Format(" {0:00}:{1:00}", left.ticks / TimeSpan::kHour, left.Minutes()));
    // No seconds are shown, so one update a minute is enough.
    co_await Seconds(60);
  }
}

void RankPackNotificationPopup::MoveToShop() {
  Dismiss();
  OpenStoneShop(ManaShopTabType::Pack);
}

}  // namespace velumen
