/*
 * Carries the player from the banners of the past-event shops to a finished purchase. A banner
 * opens one shop, whose rows come from ArchiveWaresOf. A row's buy tap, made directly or through
 * its detail sheet, reaches ConfirmBuy, and the buy window then hands the chosen count back to
 * Buy. Buy posts the request and, once the reply is in, refills the list before it opens a result
 * window. The windows know nothing of each other beyond the callbacks they are given, so each one
 * stores its callback before it is presented.
 */
#include "game/shop/archive/ArchiveShopWindows.h"

#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/ShopEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/StoryType.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/resources/language/Localized.h"
#include "game/storyselect/start/VoiceConfirmWindow.h"
#include "game/ui/deals/BuyWin.h"
#include "game/ui/items/RewardLight.h"

namespace velumen {
namespace {

const Registered<ArchiveShopTopWindow> registered_top;
const Registered<ArchiveShopWindow> registered_shop;
const Registered<ArchiveShopItemContent> registered_row;
const Registered<ArchiveShopItemDetailWindow> registered_detail;
const Registered<ArchiveShopBuyWindow> registered_purchase;
const Registered<EventStoryBuyConfirmWindow> registered_story;

}  // namespace

void ArchiveShopTopWindow::Init() {
  RedrawBanners();
  // Reading the link also resets it to none, so a later Init doesn't open the same shop again.
  const ArchiveShopId linked = std::exchange(DataManager::CurrentSelectArchiveShopId(), ArchiveShopId::none);
  if (linked != ArchiveShopId::none) OpenArchiveShop(linked);
}

void ArchiveShopTopWindow::RedrawBanners() {
  const Ref<Object> list = ClearedList();
  for (const ArchiveShopTable::Info& shop : OpenArchiveShops()) {
    // The id is copied for the tap handler because the list that `shop` refers to is gone once the
    // loop ends.
    const ArchiveShopId id = shop.archiveShopId;
    const Ref<StallBanner> banner = Instantiate<StallBanner>(list);
    banner->Node().name = Util::Named("archive", id);
    banner->Init(Util::archive_shop_banner_sheet, shop.thumbnail, IsSoldOut(id),
                 {this, [this, id] { OpenArchiveShop(id); }});
  }
  ShowNotItemText();
}

void ArchiveShopTopWindow::OpenArchiveShop(ArchiveShopId id) {
  // A purchase inside can sell the shop out, which changes both its banner and its place in the
  // list, so RedrawBanners goes along as the `closed` callback.
  Instantiate<ArchiveShopWindow>(&Node())->OpenShop(id, {this, &ArchiveShopTopWindow::RedrawBanners});
}

void ArchiveShopWindow::OpenShop(ArchiveShopId id, Callback<> closed) {
  // The id has to be set before Fill, which reads it for the currency and for the rows.
  shop = id;
  Fill();
  SetUp(std::move(closed));
}

// Runs on opening and again after a purchase. It rebuilds the purse and the rows from the current
// records instead of updating them in place.
void ArchiveShopWindow::Fill() {
  const ItemID currency = DataManager::archive_shop_item_table().GetConsumeItemId(shop);
  purse->Show(
      Localized("HOME_GAME_MENU_SHOP_HAVE_ITEM_LABEL", DataManager::item_table().GetInfo(currency).name),
      {currency});
  const Ref<Object> list = ClearedList();
  // All rows are made first, so that those which go to the end keep their order.
  std::vector<std::pair<Ref<ArchiveShopItemContent>, ArchiveWare>> rows;
  for (const ArchiveWare& ware : ArchiveWaresOf(shop))
    rows.emplace_back(Instantiate<ArchiveShopItemContent>(list), ware);
  // Init sends a closed row to the end. With A sold out, B on sale and C owned, the list goes from
  // A, B, C to B, C, A and then to B, A, C.
  for (const auto& [row, ware] : rows) row->Init(ware, &Node(), {this, [this, ware] { ConfirmBuy(ware); }});
  ShowNotItemText();
}

void ArchiveShopWindow::ConfirmBuy(const ArchiveWare& ware) {
  Instantiate<ArchiveShopBuyWindow>(&Node())->Init(ware,
                                                   {this, [this, ware](int count) { Buy(ware, count); }});
}

void ArchiveShopWindow::Buy(const ArchiveWare& ware, int count) {
  // The ware is captured by value: Fill destroys the rows, and the callbacks that held the earlier
  // copies go with them.
  const auto bought = [this, ware](const ArchiveItemBuy& api) {
    Fill();
    // A single episode can be read at once, so it gets the story window. A whole chapter has
    // EventScenarioId 0 and ends in the plain notice, as prize groups do.
    if (!ware.IsStory() || ware.row.EventScenarioId == 0)
      return BuyWin::OpenBuyWin({}, BuyWin::HasCardLimitWarning(api.WarningCodes));
    Instantiate<EventStoryBuyConfirmWindow>(&Node())->Init(
        ware.row, {this, [this, ware] { OpenVoiceConfirmWindow(ware.row); }});
  };
  Post(ArchiveItemBuy(ware.row.ArchiveShopItemId, count), {this, bought});
}

void ArchiveShopWindow::OpenVoiceConfirmWindow(const ArchiveShopItemTable::Info& episode) {
  const EventId event = DataManager::event_scenario_chapter_table()
                            .GetSingleChapterInfoByChapterId(episode.EventScenarioChapterId)
                            .id;
  // The product row has the episode's id but not its `no`, which the script name needs, so the
  // event's list is searched for it. If no entry matches, no window opens.
  for (const EventScenarioTable::Info& story :
       DataManager::event_scenario_table().GetScenarioChapterList(event)) {
    if (story.id != episode.EventScenarioId) continue;
    return Instantiate<VoiceConfirmWindow>(&Node())->Init(
        StoryType::Event, story.id, Format(Util::event_story_script_name, ToInt(event), story.no));
  }
}

void ArchiveShopItemContent::Init(const ArchiveWare& ware, Ref<Object> windows, Callback<> buy) {
  shown = ware.Shown();
  window_parent = std::move(windows);
  on_buy = std::move(buy);
  Node().name = Util::Named("ware", ware.row.ArchiveShopItemId);
  // A story with no purchases left is shown as owned, so it is stamped and loses its buy button. A
  // prize group in that state is merely greyed.
  ShowWare(shown, ware.IsOwned() || (ware.IsStory() && shown.left == 0));
}

void ArchiveShopItemContent::OnItemIconButton() {
  // The sheet is placed under the shop window, not under the row, and gets its own copy of
  // `on_buy`, so the row's buy button keeps working.
  Instantiate<ArchiveShopItemDetailWindow>(window_parent)->Init(shown, on_buy);
}

void ArchiveShopItemDetailWindow::Init(const Ware& shown, Callback<> to_buy) {
  on_buy = std::move(to_buy);
  ShowDetail(shown);
  Present();
}

void ArchiveShopItemDetailWindow::OnOkButton() {
  Dismiss();
  on_buy();
}

void ArchiveShopBuyWindow::Init(const ArchiveWare& chosen, Callback<int> buy) {
  on_buy = std::move(buy);
  const Ware shown = chosen.Shown();
  // MostAffordable gives all that is left when the price is 0, as it is for a chapter without
  // locked episodes. Passing 0 instead keeps the OK button unlit. Stories have no chooser, so
  // their count stays 1.
  ShowPurchase(shown, shown.price > 0 ? shown.MostAffordable() : 0, !chosen.IsStory(),
               "HOME_GAME_MENU_BUY_ARCHIVE_CONSUME_ITEM_NAME");
  Present();
}

void ArchiveShopBuyWindow::OnOkButton() {
  Dismiss();
  on_buy(Count());
}

void EventStoryBuyConfirmWindow::Init(const ArchiveShopItemTable::Info& episode, Callback<> read) {
  on_read = std::move(read);
  light->ShowOwn(episode.Name);
  storyText->SetText(Localized("HOME_GAME_MENU_ARCHIVE_SHOP_EVENT_STORY_RELEASE", episode.MiniDescription));
  FitToBody();
  Present();
}

}  // namespace velumen
