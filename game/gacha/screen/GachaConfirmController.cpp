/*
 * Asks the player to confirm a draw and then starts it, or leads to the stone shop if stones are
 * short. Init works out the cost once and keeps it with items_are_enough; Arrange sizes the window
 * by these, and GachaOK acts on them. What is confirmed is therefore what was shown, even if the
 * player's items change meanwhile.
 */
#include "game/gacha/screen/GachaConfirmController.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/SharedIds.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/gacha/screen/GachaScreenController.h"
#include "game/home/Features.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen {
namespace {

const Registered<GachaConfirmController> registered;

/// A draw may begin until the cards are so many more than their room.
constexpr int kCardsBeyondRoom = 100;

std::string ConfirmText(std::string_view key, const auto&... values) {
  return Localized("HOME_GAME_GACHA_CONFIRM_" + std::string(key), values...);
}

std::string NameOfCost(ItemID item) {
  if (item == Util::mana_ishi_paid) return ConfirmText("COST_ITEM_PAID_MANA_STONE");
  if (item == Util::mana_ishi) return ConfirmText("COST_ITEM_MANA_STONE");
  return DataManager::item_table().GetInfo(item).name;
}

// A priority item gets the stones' unit word on every tab. Tabs other than those for stones,
// tickets and selective draws count in points.
std::string UnitOfCost(GachaTab tab, const DrawCost& cost) {
  if (tab == GachaTab::mana_ishi || cost.is_priority) return ConfirmText("COST_ITEM_UNIT_MANA_STONE");
  return tab == GachaTab::ticket || tab == GachaTab::selective ? ConfirmText("COST_ITEM_UNIT_TICKET") : "pt";
}

void FillStockLine(Object& line, ItemID item, const std::string& name, int count, const std::string& split) {
  ShowPicture(line.Child("icon")->Find<Image>(), Format("item_icon-{0}", item));
  line.Child("name")->Find<Label>()->SetText(name);
  line.Child("count")->Find<Label>()->SetText(ToText(count, "#,0"));
  line.Child("split")->Find<Label>()->SetText(split);
  // The taller line has room for the split into paid and free stones.
  line.place.SetHeight(split.empty() ? 56 : 88);
}

// The lower limit wins. With room for 200 cards and a global maximum of 1000 the box is full from
// 300 cards on; with a maximum of 250, from 250 on.
bool IsCardBoxFull() {
  return DataManager::my_card().GetCardCount() >=
         std::min(DataManager::main_info().max_character_cards + kCardsBeyondRoom,
                  DataManager::global_info().MAX_HasCard);
}

}  // namespace

void GachaConfirmController::Init(GachaId gacha, GachaButtonId button) {
  gacha_id = gacha;
  button_id = button;
  const GachaTable::Info& info = DataManager::gacha_table().GetInfo(gacha);
  const DrawButton drawn = DrawButton::Of(gacha, button);
  cost = DrawCost::Of(drawn.entry);
  items_are_enough = cost.CanPay();
  const std::string name = NameOfCost(cost.item), unit = UnitOfCost(info.gacha_tab, cost);
  const std::string short_title = name + ConfirmText("COST_ITEM_NOT_ENOUGH_TITLE");
  // Only the stone tab can lead to the shop. On the others a notice takes the place of this
  // window, which is destroyed before it is ever presented.
  if (!items_are_enough && info.gacha_tab != GachaTab::mana_ishi) {
    ShowNotice(ConfirmText("HOLD_COST_ITEM_NOT_ENOUGH_MESSAGE", name), {}, short_title);
    return Node().Destroy();
  }

  // Only a price in free stones is split, since paid ones may be used for it too.
  const auto split = [&](std::string_view key, Stones stones) {
    return cost.item == Util::mana_ishi ? ConfirmText(key, stones.paid, stones.free) : "";
  };
  FillStockLine(*held_line, cost.item, name + ConfirmText("COST_ITEM_APPEND"), cost.Held(),
                split("COST_COUNT_MESSAGE", Stones::Held()));
  if (items_are_enough) {
    titleBackImage->SetSprite("plate_quiet");
    descriptionText->SetText(
        ConfirmText("COST_COUNT_CONFIRM_MESSAGE", name, cost.count, unit, drawn.row.name));
    FillStockLine(*after_line, cost.item, ConfirmText("COST_ITEM_COUNT_AFTER") + name,
                  cost.Held() - cost.count,
                  split("COST_ITEM_COUNT_MESSAGE_AFTER", Stones::Held().After(cost.count)));
  } else {
    titleText->SetText(short_title);
    // Names what is missing: 3 held for a price of 10 gives 7.
    descriptionText->SetText(
        ConfirmText("COST_ITEM_NOT_ENOUGH_MESSAGE", name, cost.count - cost.Held(), unit));
    descriptionText->Node().place.SetHeight(56);
    // Here the second line shows the full price instead of what would be left.
    FillStockLine(*after_line, cost.item, ConfirmText("COST_ITEM_NOT_ENOUGH_COUNT_LABEL"), cost.count, "");
    OKButtonText->SetText(ConfirmText("GO_SHOP_BUTTON"));
  }
  // Needs cost and items_are_enough, so it comes after both are set, and before the window
  // appears.
  Arrange(info);
  Present();
}

void GachaConfirmController::Arrange(const GachaTable::Info& gacha) {
  offerPeriodnText->SetText(PeriodText(gacha.start_date, gacha.end_date));
  // The period is shown only if there is one and the draw can be paid.
  const bool has_period = items_are_enough && !offerPeriodnText->Text().empty();
  descriptionRed->SetActive(items_are_enough && cost.item == Util::mana_ishi);
  offerPeriodnRect->SetActive(has_period);
  // x is the height without the period, y the one with it. The 0 is never used, as has_period is
  // false while items are short.
  const Vec2 heights = !items_are_enough                   ? Vec2{616.7f, 0}
                       : cost.item == Util::mana_ishi      ? Vec2{800, 911.2f}
                       : cost.item == Util::mana_ishi_paid ? Vec2{735.3f, 821.2f}
                                                           : Vec2{651.3f, 740};
  winRect->place.SetHeight(has_period ? heights.y : heights.x);
}

void GachaConfirmController::GachaOK() {
  // A press after Dismiss does nothing, so a quick second press can't start another draw.
  if (IsDismissed()) return;
  const GachaInfo& gachas = DataManager::gacha_info();
  if (!items_are_enough) {
    // Reached only from the stone tab, since Init closes the window on the others.
    OpenStoneShop(ManaShopTabType::Normal);
  } else if (IsCardBoxFull()) {
    ShowOkNotice(ConfirmText("CARD_MAX_MASSAGE"));
  } else if (gachas.isLotterryRewardTime(gacha_id, button_id) != gachas.isOpenLottery(gacha_id, button_id)) {
    // The two answers about the lottery must agree before a draw may start. If they differ, the
    // player gets the data update window, and this one is not dismissed.
    return ErrorManager::Instance()->DataUpdateWin();
  } else {
    // The item is named a second time only if it is the priority item; otherwise none tells that
    // the normal price is paid.
    GachaScreenController::Instance()->CALL_GACHA_API(gacha_id, button_id, cost.item,
                                                      cost.is_priority ? cost.item : ItemID::none);
  }
  Dismiss();
}

void GachaConfirmController::OnTransactionButton() { OpenLegalNotice(); }

}  // namespace velumen
