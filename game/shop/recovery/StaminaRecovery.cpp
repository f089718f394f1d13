/*
 * Leads the player from a list of remedies through a confirmation to the result, and posts the use
 * to the server in between. ItemCreate fixes the gauge and fills the list, or offers the shop if
 * nothing is held. The chosen remedy and the gauge's value are kept from the confirmation on, and
 * the texts of the last two windows are computed from them and the chooser. Each window opens when
 * the one before it has closed, and the closing of the last one destroys the object.
 */
#include "game/shop/recovery/StaminaRecovery.h"

#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "engine/values/DateTime.h"
#include "game/core/endpoints/ProfileEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/words/Deadline.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardType.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/widgets/CountChooser.h"

namespace velumen {
namespace {

const Registered<StaminaRecovery> registered;

std::string ExpiryOf(ItemID item, const char* key) {
  return UntilText(key, DataManager::my_item().GetInfo(item).end_time, "M/d HH:mm");
}

void ShowRemedy(const Ref<PresentItem>& icon, ItemID item) {
  icon->Show({RewardType::item, ToInt(item), 0});
  icon->DontTap();
}

void DrawRecoveryItem(Object& row, const Remedy& remedy) {
  const auto write = [&](const char* label, const std::string& text) {
    row.Child(label)->Find<Label>()->SetText(text);
  };
  const ItemTable::Info& item = DataManager::item_table().GetInfo(remedy.item);
  row.name = Util::Named("remedy", remedy.item);
  ShowRemedy(row.FindBelow<PresentItem>(), remedy.item);
  // Stones carry their price in the name, since they have no effect text of their own, and their
  // description depends on the gauge.
  write("itemName",
        remedy.IsStones() ? Localized("HOME_STAMINA_RECOVERY_ITEM_NAME_MANA", remedy.cost) : item.name);
  write("description", !remedy.IsStones() ? item.effect_description
                       : remedy.gauge == Stamina::TP
                           ? Localized("HOME_STAMINA_RECOVERY_ITEM_RECOVER_TP_TEXT")
                           : Localized("HOME_STAMINA_RECOVERY_ITEM_RECOVER_MP_TEXT", remedy.cost));
  write("held", Localized("HOME_STAMINA_RECOVERY_ITEM_COUNT", Util::Get3DigitSring(remedy.held)));
  write("expiry", remedy.IsStones() ? "" : ExpiryOf(remedy.item, "HOME_STAMINA_RECOVERY_ITEM_LIMIT_DATE"));
}

void OfferStoneShop(std::string text, Callback<> before_shop = {}) {
  ErrorWinInfo info = QuietNotice(LocalizeTextDic::CONFIRM_TITLE(), std::move(text));
  info.Button2Text = Localized("HOME_STAMINA_RECOVERY_GO_SHOP_BUTTON");
  info.Button2Color = WinButtonColor::pink;
  // Bound to the ErrorManager and not to the recovery window, because ItemCreate destroys that
  // window right after making this offer.
  info.func2 = {ErrorManager::Instance(), [before_shop] {
                  before_shop();
                  OpenStoneShop(ManaShopTabType::Normal);
                }};
  info.closeFuncNo = 0;
  ErrorManager::Instance()->InstanceWindow(info);
}

Ref<Label> TitleOf(const Ref<QxWindow>& window) {
  return window->Node().Child("windowObject/titlePlate")->FindBelow<Label>();
}

}  // namespace

std::string StaminaRecovery::GaugeName() const {
  return Localized(gauge == Stamina::TP ? "HOME_BAR_TP" : "HOME_BAR_MP");
}

// Meant to be handed to a window's Close, so that the object goes when the window has closed and
// not under it.
Callback<> StaminaRecovery::End() {
  return {this, [this] { Node().Destroy(); }};
}

// ---- The list ----

void StaminaRecovery::ItemCreate(Stamina to_fill, Callback<> refilled) {
  // Set first, since both HeldRemedies and GaugeName depend on it.
  gauge = to_fill;
  on_refilled = std::move(refilled);
  const std::vector<Remedy> remedies = HeldRemedies(gauge);
  // No window has been opened yet, so the object can be destroyed at once.
  if (remedies.empty()) {
    OfferStoneShop(Localized("HOME_STAMINA_RECOVERY_GO_SHOP_TEXT", GaugeName()));
    return Node().Destroy();
  }
  for (const Ref<QxWindow>& window :
       std::initializer_list<Ref<QxWindow>>{listWindow, confirmWindow, finishWindow})
    TitleOf(window)->SetText(Localized("HOME_STAMINA_RECOVERY_TITLE", GaugeName()));
  listWindow->Open();
  list->Show<Object>(remedies, &DrawRecoveryItem, {this, &StaminaRecovery::UseButton});
}

void StaminaRecovery::UseButton(const Remedy& chosen) {
  // Stones are listed even when they are too few: holding 3 at a cost of 5 leads here. The list
  // closes before the shop opens, and takes this object with it.
  if (chosen.held < chosen.cost)
    return OfferStoneShop(Localized("SHOP_RECOVERY_SHORT"), {this, &StaminaRecovery::RecoveryCloseButton});
  // The remedy is copied into the callback, as the reference may not last until the list has
  // closed.
  listWindow->Close({this, [this, chosen] { OpenConfirmation(chosen); }});
}

void StaminaRecovery::ExceptManaTPConfirmInit(ItemID item, int maxUseItemCount) {
  // Makes ConfirmCancelButton end the whole recovery, because the player has not chosen from the
  // list.
  checkFlg = true;
  Remedy chosen = RemedyOf(gauge, item);
  // The caller's limit replaces the held count, so it bounds the chooser and is also the figure
  // from which the item line counts down.
  chosen.held = maxUseItemCount;
  listWindow->Close({this, [this, chosen] { OpenConfirmation(chosen); }});
}

void StaminaRecovery::RecoveryCloseButton() { listWindow->Close(End()); }

// ---- How many ----

void StaminaRecovery::OpenConfirmation(const Remedy& chosen) {
  remedy = chosen;
  // Kept apart from the live gauge: after the post that one is already refilled, while the result
  // must still show the value before.
  currentValue = GaugeValue(gauge);
  confirmWindow->Open();
  // Must come before the range is set, since it switches the chooser on or off and the range
  // depends on that.
  LayOutConfirmation();
  ShowRemedy(icon, remedy.item);
  limit_date->SetText(remedy.IsStones() ? "" : ExpiryOf(remedy.item, "HOME_STAMINA_RECOVERY_LIMIT_DATE"));
  // A hidden chooser is held at 1, so that the sums over its value stay right.
  count->SetRange(1, count->Node().IsSwitchedOn() ? remedy.MostUses(currentValue) : 1);
  count->SetValue(1);
  // An item without a known effect has 0 points and cannot be confirmed.
  LightButton(okButton, remedy.points > 0 && remedy.held >= remedy.cost);
  // Draws the texts for the first time, whether or not setting the value has reported a change.
  ChangeItemCount();
}

void StaminaRecovery::LayOutConfirmation() {
  // One set of vertical positions for each of the three forms: a potion, stones for TP and stones
  // for MP. The first value is the height of the sheet, the others are anchors on it.
  struct Heights {
    float sheet, icon, count, question, change, stones, buttons;
  };
  constexpr Heights kPotion{745, 219.3f, 100, -2, -136, -227, -266};
  constexpr Heights kStonesForTp{770, 245, 0, 127, 24, -80, -292},
      kStonesForMp{872, 283, 149, 66, -37, -152, -360};
  const Heights at = !remedy.IsStones() ? kPotion : gauge == Stamina::TP ? kStonesForTp : kStonesForMp;
  buttons->Parent()->place.SetHeight(at.sheet);
  icon_stand->place.SetAnchoredY(at.icon);
  count->Node().place.SetAnchoredY(at.count);
  question->Node().place.SetAnchoredY(at.question);
  change->place.SetAnchoredY(at.change);
  stones->Node().place.SetAnchoredY(at.stones);
  // Halfway between the stones line and the buttons, and 12 higher: for TP (-80 - 292) / 2 + 12 =
  // -174.
  lawButton->place.SetAnchoredY((at.stones + at.buttons) / 2 + 12);
  buttons->place.SetAnchoredY(at.buttons);

  // Stones fill TP in a single use, so there is nothing to choose and the chooser's position of 0
  // in that form is not seen.
  count->Node().SetActive(!remedy.IsStones() || gauge == Stamina::MP);
  count->ShowEnds(gauge == Stamina::MP);
  stones->Node().SetActive(remedy.IsStones());
  lawButton->SetActive(remedy.IsStones());
}

void StaminaRecovery::ChangeItemCount() {
  // Counts items and not uses: 3 uses at a cost of 5 spend 15.
  const int spent = count->Value() * remedy.cost;
  const std::string name = DataManager::item_table().GetInfo(remedy.item).name;
  // Stones for TP fill the gauge, so this question names no points. The other one tells item,
  // amount, gauge and points gained.
  question->SetText(remedy.IsStones() && gauge == Stamina::TP
                        ? Localized("HOME_STAMINA_RECOVERY_USE_MANA_CONFIRM", spent, GaugeName())
                        : Localized("HOME_STAMINA_RECOVERY_USE_ITEM_CONFIRM",
                                    remedy.IsStones() ? LocalizeTextDic::MANA_STONE() : name, spent,
                                    GaugeName(), count->Value() * remedy.points));
  // Computed for potions too, where LayOutConfirmation has hidden the line.
  const Stones before = Stones::Held(), after = before.After(spent);
  stones->SetText(Localized("HOME_STAMINA_RECOVERY_CUR_MANA", before.paid, before.free) + " → " +
                  Localized("HOME_STAMINA_RECOVERY_NEXT_MANA", after.paid, after.free));
  ShowChange(pointsLine, itemsLine);
}

// Draws the forecast and the result alike. It works from the values kept at the confirmation, so
// both show the same figures.
void StaminaRecovery::ShowChange(const Ref<ChangeLine>& points, const Ref<ChangeLine>& items) const {
  // The sum is not capped at the gauge's end: 90 with two uses of 30 shows 150.
  points->Show(GaugeName(), currentValue, currentValue + count->Value() * remedy.points);
  items->Show(
      remedy.IsStones() ? LocalizeTextDic::MANA_STONE() : DataManager::item_table().GetInfo(remedy.item).name,
      remedy.item, remedy.held, remedy.held - count->Value() * remedy.cost);
}

void StaminaRecovery::ConfirmOKButton() {
  // Reads the gauge anew, as it may have changed since the window opened. Exactly full and above
  // full have different texts for TP, and the same one for MP. The window stays open behind the
  // notice.
  if (const int over = GaugeValue(gauge) - GaugeEnd(gauge); over >= 0) {
    return ShowNotice(Localized(gauge == Stamina::MP ? "HOME_STAMINA_RECOVERY_MP_MAX_ALERT"
                                : over == 0          ? "HOME_STAMINA_RECOVERY_TP_MAX_ALERT"
                                                     : "HOME_STAMINA_RECOVERY_TP_UPPER_MAX_ALERT"));
  }
  // Stones for TP need no count, since the chooser stands at 1. ShowResult must come after the
  // answer, because it speaks of the points as gained.
  Post(!remedy.IsStones()     ? StaminaRecoverApi::WithItems(remedy.item, count->Value())
       : gauge == Stamina::TP ? StaminaRecoverApi::OfTp()
                              : StaminaRecoverApi::OfMp(count->Value()),
       {this, &StaminaRecovery::ShowResult});
}

void StaminaRecovery::ConfirmCancelButton() {
  // The type is spelled out because a lambda and a Callback have no common type for the
  // conditional to take.
  confirmWindow->Close(checkFlg ? End() : Callback<>(this, [this] { listWindow->Open(); }));
}

void StaminaRecovery::OnTransactionButton() { OpenLegalNotice(); }

// ---- The result ----

void StaminaRecovery::ShowResult() {
  // The amount comes from the chooser and the remedy, not from the server's answer, so neither may
  // change between the post and this call.
  result->SetText(
      Localized("HOME_STAMINA_RECOVERY_RESULT_TEXT", GaugeName(), count->Value() * remedy.points));
  ShowChange(afterPointsLine, afterItemsLine);
  confirmWindow->Close({this, [this] { finishWindow->Open(); }});
}

void StaminaRecovery::FinishOKButton() {
  finishWindow->Close(End());
  // Taken out of its member first, so that a second press cannot report the refill twice.
  std::exchange(on_refilled, {})();
}

}  // namespace velumen
