/*
 * Builds one row for each item at the start and later changes just the state of those rows. A tap
 * on a row's button swaps the list for a question about that item, and confirming reports its
 * number to the owner. Items are numbered from 1 in the order of itemInfoList. Initialize must run
 * before Open, which matches states to rows by position.
 */
#include "game/training/windows/menu/ItemWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/RewardType.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"

namespace velumen::Ikusei {
namespace {

const Registered<ItemWindow> registered;

// Items beyond the third are ignored.
constexpr std::size_t kMostItems = 3;

void ShowItemOf(PresentItem& cell, const ItemTable::Info& item) {
  cell.Show({RewardType::item, ToInt(item.id), 1});
  cell.DisableCount();
}

// Sets background, button and text of a row together. An unused item has the button and no text;
// the other states have a text and no button, and a state that is none of the three reads as not
// usable.
void ShowState(Object& row, ItemStateType state) {
  using enum ItemStateType;
  row.Find<Image>()->SetSprite(state == InUse ? "row_chosen" : state == Used ? "row_done" : "row_plain");
  row.Child("useButton")->SetActive(state == UnUsed);
  const Ref<Label> text = row.Child("state")->Find<Label>();
  text->SetText(state == UnUsed ? ""
                                : Localized(state == InUse  ? "TRAINING_WINDOWS_IN_USE"
                                            : state == Used ? "TRAINING_WINDOWS_USED"
                                                            : "TRAINING_WINDOWS_CANNOT_USE"));
}

}  // namespace

// To be called once, since rows are added and not cleared.
void ItemWindow::Initialize(const ItemTable::Info& eventItemInfo, const std::vector<ItemInfo>& itemInfoList,
                            Callback<> closed, Callback<int> used) {
  onClose = std::move(closed);
  onUse = std::move(used);
  for (const ItemInfo& item : itemInfoList) {
    if (items.size() == kMostItems) break;
    items.push_back(item.data);
    rows.push_back(AddRow(item.data));
    // The number is taken after the item was stored, so the first row captures 1.
    rows.back()
        ->Child("useButton")
        ->Find<QxButton>()
        ->OnClick.Add(this, [this, number = static_cast<int>(items.size())] {
          OnClickOpenItemUseWindowButton(number);
        });
  }
  // An id of 0 or less means there is no event item. Its row comes last and stays out of rows, so
  // it shifts no number.
  if (ToInt(eventItemInfo.id) > 0) eventRow = AddRow(eventItemInfo);
  noItemText->SetActive(rowParent->ChildCount() == 0);
  constexpr float kRow = 152, kAround = 296;
  // Three items and the event item give 296 + 4 * 152 = 904. With no row at all the height of one
  // is kept, 448, which leaves room for noItemText.
  sheet->place.SetHeight(kAround + kRow * std::max<std::size_t>(1, rowParent->ChildCount()));
}

Ref<Object> ItemWindow::AddRow(const ItemTable::Info& item) {
  const Ref<Object> made = row.Make(rowParent);
  ShowItemOf(*made->FindBelow<PresentItem>(), item);
  made->Child("name")->Find<Label>()->SetText(item.name);
  made->Child("effect")->Find<Label>()->SetText(item.effect_description);
  return made;
}

void ItemWindow::Open(bool available, const std::vector<ItemStateType>& itemStateList, bool isUsedEventItem) {
  itemUnavailableText->SetActive(!available && !itemStateList.empty());
  // The two lists may differ in length; rows without a state keep the look they had.
  for (std::size_t i = 0; i < std::min(rows.size(), itemStateList.size()); ++i) {
    ShowState(*rows[i], itemStateList[i]);
    IkuseiUtil::SetEnabledGrayscaleButton(*rows[i]->Child("useButton")->Find<QxButton>(), available);
  }
  // The event item is never UnUsed here, so its row shows no button.
  if (eventRow) ShowState(*eventRow, isUsedEventItem ? ItemStateType::Used : ItemStateType::InUse);
  window->Open();
}

void ItemWindow::Close(Callback<> onFinish) {
  if (window->Node().IsSwitchedOn()) window->Close();
  // If the question is not open, onFinish is called at once and does not wait for the list to
  // close.
  if (!itemUseWindow->Node().IsSwitchedOn()) return onFinish();
  itemUseWindow->Close(std::move(onFinish));
}

void ItemWindow::OnClickClose() {
  window->Close();
  onClose();
}

void ItemWindow::OnClickOpenItemUseWindowButton(int number) {
  const ItemTable::Info& item = items[number - 1];
  // Remembered for OnClickUse, which gets no number from the button in the question.
  asked_number = number;
  ShowItemOf(*itemUseWindowIcon, item);
  itemUseWindowItemName->SetText(item.name);
  itemUseWindowItemDesc->SetText(item.effect_description);
  itemUseWindow->Open();
  window->Close();
}

void ItemWindow::OnClickItemUseWindowCloseButton() {
  window->Open();
  itemUseWindow->Close();
}

}  // namespace velumen::Ikusei
