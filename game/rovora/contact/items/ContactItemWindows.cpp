/*
 * Leads the player through using an item on the beast, for contact points or for the satiety
 * reset. Recovery starts with a list of items, whereas a reset goes straight to the confirmation;
 * both then share the request and the result sheet. The field kind is set on opening and decides
 * which gauge, texts and request the later steps use. SwitchTo keeps one sheet current in open,
 * and item and gauge_before carry the chosen item and the starting value from confirmation to
 * result.
 */
#include "game/rovora/contact/items/ContactItemWindows.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/objects/Moves.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Numbers.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Deadline.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/BeastContactEndpoints.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/ErrorWinInfo.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"
#include "game/ui/widgets/CountChooser.h"

namespace velumen {
namespace {

const Registered<ContactPointWindowBase> sheet;
const Registered<ContactItemWindows> registered;

constexpr float AnimationDuration = 0.2f;

const ItemTable::Info& RowOfItem(ItemID id) { return DataManager::item_table().GetInfo(id); }

/// The tower is where such items are found.
void TellShortage(std::string text) {
  ErrorWinInfo notice = QuietNotice(Localized("CONFIRM_TITLE"), std::move(text));
  notice.WinTitleColor = WinTitleBackColor::pink;
  notice.Button2Text = Localized("CONTACT_TO_TOWER");
  notice.Button2Color = WinButtonColor::pink;
  notice.func2 = {RovoraEventManager::Instance(),
                  [] { RovoraEventManager::Instance()->ResumeOrChooseRoom(); }};
  ErrorManager::Instance()->InstanceWindow(std::move(notice));
}

void DrawRecoveryItem(Object& cell, const ItemInfo& item) {
  const ItemTable::Info& row = RowOfItem(item.id);
  cell.FindBelow<PresentItem>()->Show({RewardType::item, ToInt(item.id), 0});
  cell.Child("itemName")->Find<Label>()->SetText(row.name);
  cell.Child("description")->Find<Label>()->SetText(row.effect_description);
  cell.Child("expiry")->Find<Label>()->SetText(UntilText("CONTACT_ITEM_EXPIRY", item.end_time));
  cell.Child("held")->Find<Label>()->SetText(Localized("CONTACT_ITEM_HELD", item.count));
  LightButton(cell.Child("useButton")->Find<QxButton>(), item.count > 0);
}

}  // namespace

void ContactPointWindowBase::ActiveWindowAnimation() {
  Node().SetActive(true);
  Node().Find<CanvasGroup>()->SetInteractable(true);
  KillTweens(_window);
  ScaleTo(_window, {1, 1}, AnimationDuration);
}

// Input is blocked at once, but the node stays active until the window has shrunk. The callback
// runs just before the node is switched off.
void ContactPointWindowBase::InActiveWindowAnimation(Callback<> hidden) {
  Node().Find<CanvasGroup>()->SetInteractable(false);
  // Drops a growing tween that is still running, since two tweens on the same scale would pull
  // against each other.
  KillTweens(_window);
  ScaleTo(_window, {}, AnimationDuration).Then({this, [this, hidden] {
                                                  hidden();
                                                  Node().SetActive(false);
                                                }});
}

void ContactItemWindows::OpenContactPointRecovery() {
  kind = ContactItemKind::RecoveryPointType;
  const std::vector<ItemInfo> items = HeldContactItems(kind);
  // The notice about full points needs at least one item record, even one with a count of 0. With
  // no record at all the player is told of the shortage, full or not.
  if (!items.empty() && Gauge() >= GaugeMax()) return ShowNotice(Localized("CONTACT_POINTS_FULL"));
  if (std::ranges::none_of(items, [](const ItemInfo& each) { return each.count > 0; }))
    return TellShortage(Localized("CONTACT_NO_RECOVERY_ITEM"));
  OpenSelectRecoveryItem();
}

void ContactItemWindows::OpenSatietyReset() {
  kind = ContactItemKind::ResetSatietyDegreeType;
  const ItemID id = SatietyResetItem();
  const ItemInfo held = DataManager::my_item().GetInfo(id);
  if (held.count <= 0) return TellShortage(Localized("CONTACT_NO_RESET_ITEM", RowOfItem(id).name));
  OpenConfirm(held);
}

int ContactItemWindows::Gauge() const {
  const BeastInteractionData& beast = DataManager::rovora_info().beast_interaction_data;
  // Satiety counts up as the beast is fed, so it is turned round into feedings left: with a
  // maximum of 5 and a satiety of 3 the gauge is 2. Both kinds of item therefore raise the gauge,
  // and the rest of the code can treat them alike.
  return IsReset() ? GaugeMax() - beast.satiety_degree : beast.interaction_point;
}

int ContactItemWindows::GaugeMax() const {
  const RovoraGlobalTable& rules = DataManager::rovora_global_table();
  return IsReset() ? rules.GetSatietyDegreeMax() : rules.GetNaturalRecoveryMax();
}

void ContactItemWindows::OpenSelectRecoveryItem() {
  SwitchTo(select_view);
  list->Show<Object>(HeldContactItems(kind), DrawRecoveryItem, {this, &ContactItemWindows::OpenConfirm});
}

void ContactItemWindows::OpenConfirm(const ItemInfo& chosen) {
  // Kept as a copy, so item.count stays at the number held before use, which the result sheet
  // needs as its starting value.
  item = chosen;
  gauge_before = Gauge();
  icon->Show({RewardType::item, ToInt(item.id), 0});
  remark->SetText(IsReset() ? RowOfItem(item.id).description
                            : UntilText("CONTACT_ITEM_EXPIRY", item.end_time));
  // Limits the choice to what fills the gauge: with 50 of 100 points, an effect of 30 and 5 items
  // held, the range is 1 to 2.
  chooser->SetRange(1,
                    MostContactItemsToUse(ContactItemEffect(item.id), GaugeMax() - gauge_before, item.count));
  chooser->SetValue(1);
  DrawConfirm();
  SwitchTo(confirm_view);
}

void ContactItemWindows::DrawConfirm() {
  const int count = chooser->Value();
  // The effect loses its fraction before it is multiplied: 3 items of 2.5 give 6, not 7. The sum
  // is not capped at the maximum, so 50 points and two items of 30 are previewed as 110.
  const int gain = TruncateToInt(count * std::trunc(ContactItemEffect(item.id)));
  const std::string& name = RowOfItem(item.id).name;
  question->SetText(IsReset() ? Localized("CONTACT_RESET_ASK", name, count, EventBeast().name)
                              : Localized("CONTACT_RECOVER_ASK", name, count, gain));
  ShowChange(gauge_line, held_line, gauge_before + gain, item.count - count);
}

void ContactItemWindows::ShowChange(const Ref<ChangeLine>& gauge, const Ref<ChangeLine>& held,
                                    int gauge_after, int held_after) const {
  gauge->Show(Localized(IsReset() ? "CONTACT_FEEDINGS_LEFT" : "CONTACT_POINTS"), gauge_before, gauge_after);
  held->Show(RowOfItem(item.id).name, item.id, item.count, held_after);
}

// A reset has no list to go back to, so cancelling closes the windows. For recovery the list is
// built afresh.
void ContactItemWindows::Cancel() { IsReset() ? Close() : OpenSelectRecoveryItem(); }

void ContactItemWindows::Confirm() { Start(Use(chooser->Value())); }

Task ContactItemWindows::Use(int count) {
  // The beast may have recovered by itself while the window was open.
  const int before = Gauge();
  // A reset needs room for the whole count, while recovery needs only one missing point. If the
  // gauge lacks 2, a reset with 3 items is refused but a recovery with 3 goes ahead.
  if (GaugeMax() - before < (IsReset() ? count : 1)) {
    ShowNotice(Localized(IsReset() ? "CONTACT_RESET_TOO_MANY" : "CONTACT_POINTS_FULL"));
    co_return;
  }
  if (IsReset()) {
    // If the request does not succeed, the task ends with the confirmation still open, and OnUsed
    // does not fire.
    if (!co_await Posted(RovoraBeastInteractionResetApi(item.id, count))) co_return;
  } else {
    if (!co_await Posted(RovoraBeastInteractionRecoverApi(item.id, count))) co_return;
  }
  OnUsed.Fire();

  // Replaces the value from when the confirmation opened with the one read just before the
  // request, so both the gained points and the line of change start from the same number.
  gauge_before = before;
  result->SetText(IsReset() ? Localized("CONTACT_RESET_DONE", EventBeast().name)
                            : Localized("CONTACT_RECOVER_DONE", Gauge() - before));
  // The gauge and the held count are read anew from the player's records, so this must come after
  // the request.
  ShowChange(gauge_result, held_result, Gauge(), DataManager::my_item().GetitemCount(item.id));
  SwitchTo(finish_view);
}

void ContactItemWindows::SwitchTo(const Ref<ContactPointWindowBase>& next) {
  // The new sheet is put into open before the old one starts to shrink. When the callback runs
  // later, it thus sees the current state: the curtain stays if a sheet is open by then and goes
  // if none is.
  if (const auto last = std::exchange(open, next))
    last->InActiveWindowAnimation({this, [this] { _blackCurtain->SetActive(bool(open)); }});
  if (!next) return;
  _blackCurtain->SetActive(true);
  next->ActiveWindowAnimation();
}

}  // namespace velumen
