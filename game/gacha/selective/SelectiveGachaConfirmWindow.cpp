/*
 * Fills one of two pages, depending on whether the player holds enough of the item that a
 * selective draw costs, and opens the chosen target once he confirms. Init stores both ids before
 * it presents the window, since OpenTarget reads them later. OpenTarget posts the request, makes
 * the target the draw of the home screen, loads its banners and then opens the draw view.
 */
#include "game/gacha/selective/SelectiveGachaConfirmWindow.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/shops/SelectiveGachaInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/shops/GachaTables.h"
#include "game/gacha/screen/GachaScreenController.h"
#include "game/gacha/selective/GachaOpenAPI.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {
const Registered<SelectiveGachaConfirmWindow> registered;
}  // namespace

void SelectiveGachaConfirmWindow::Init(GachaId selection, GachaId target) {
  selectionGachaTitleId = selection;
  targetGachaTitleId = target;
  const SelectiveGachaInfo::Info info = DataManager::selective_gacha_info().GetInfo(selection);
  const ItemTable::Info& item = DataManager::item_table().GetInfo(info.open_item_id);
  const int stock = DataManager::my_item().GetitemCount(info.open_item_id);
  const std::string icon = Format("item_icon-{0}", info.open_item_id);
  // A stock equal to the price suffices: with 3 held and 3 asked, the confirm page shows "3 → 0".
  // The page for a larger price shows the stock alone, so the difference is never negative.
  const bool suffices = stock >= info.open_item_count;
  confirm_page->SetActive(suffices);
  shortage_page->SetActive(!suffices);
  if (suffices) {
    const GachaTable::Info& gacha = DataManager::gacha_table().GetInfo(target);
    descriptionConfirm->SetText(Localized("HOME_GAME_SELECTIVE_GACHA_CONFIRM_MESSAGE", item.name));
    gachaNameText->SetText(gacha.gacha_name);
    ShowPicture(eventIcon, gacha.short_banner_name);
    ShowPicture(itemMiniIcon, icon);
    values->SetText(Format("{0} → {1}", stock, stock - info.open_item_count));
  } else {
    confirmObj->place.SetHeight(560);
    titleText->SetText(Localized("HOME_GAME_SELECTIVE_GACHA_SHORTAGE_TITLE"));
    descriptionShortage->SetText(Localized("HOME_GAME_SELECTIVE_GACHA_SHORTAGE_MESSAGE", item.name));
    ShowPicture(itemFrame, Format("item_icon-frame_{0}", item.rarity));
    ShowPicture(itemIcon, icon);
    itemValueText->SetText(Localized("HOME_GAME_GACHA_RESULT_CUR_ITEM_COUNT", stock));
  }
  Present();
}

// Both windows stand in the top screen, and go with it.
Routine SelectiveGachaConfirmWindow::OpenTarget() {
  // It lives in the frame of the routine, so it lasts across both waits and ends on every way out.
  const TouchBlock block;
  // Without success nothing has changed yet, and the home screen keeps its draw.
  if (!co_await Posted(GachaOpenAPI(selectionGachaTitleId, targetGachaTitleId))) co_return;
  DataManager::homeScreenDisplayInfo().SetScreenGacha(targetGachaTitleId);
  const auto& banners = DataManager::gacha_table().GetInfo(targetGachaTitleId).banner_name;
  // By now the target is open and set for the home screen; a false result here merely leaves the
  // view unopened.
  if (!co_await Called(
          [&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList(banners, loaded); }))
    co_return;
  GachaScreenController::Instance()->GachaViewOpen();
}

}  // namespace velumen
