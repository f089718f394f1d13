/*
 * Keeps the shelf of ingredients for one taste and the slots filled from it. Taps on the shelf or
 * on a slot change the slots, and RefreshStuffList then brings counts, grey tints and slot
 * pictures into line and tells the listeners. Code that changes the slots or the guest must end
 * with that call, or the screen keeps the old state.
 */
#include "game/cooking/top/IngredientBox.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/stuff/StuffController.h"
#include "game/cooking/stuff/StuffDescriptionWindow.h"
#include "game/ui/buttons/QxTabButton.h"

namespace velumen {
namespace {

const Registered<IngredientBox> registered;

}  // namespace

void IngredientBox::OnTabButton(Taste taste) {
  CookingTutorial::Advance();
  if (std::exchange(saveTabId, taste) == taste) return;
  for (int i = 0; i < std::ssize(tasteTab); ++i) tasteTab[i]->SetTab(i + 1 == ToInt(taste));

  std::vector<ItemID> items = GetItemByCookType(taste);
  // Moves the tutorial's ingredient to the front and keeps the others in order, so that FirstCell
  // gives its button.
  if (CookingTutorial::IsDue())
    std::ranges::stable_partition(items, [](ItemID id) { return id == CookingTutorial::kIngredient; });
  // Buttons are made as needed and then reused: going from twelve items to eight hides the last
  // four. Listeners are added on making, so one tap is not reported twice.
  while (stuffs.size() < items.size()) {
    stuffs.push_back(stuffController.Make<StuffController>(shelf));
    stuffs.back()->OnTap.Add(this, &IngredientBox::SetFoodstuff);
    stuffs.back()->OnLongTap.Add(this, &IngredientBox::OpenStuffDetail);
  }
  for (std::size_t i = 0; i < stuffs.size(); ++i) {
    stuffs[i]->Node().SetActive(i < items.size());
    // The 0 is a stopgap; the refresh below puts in the true count.
    if (i < items.size()) stuffs[i]->SetItemInfo(items[i], 0, false);
  }
  RefreshStuffList();
}

void IngredientBox::SetGuest(CharaId chara) {
  guest = chara;
  slots.TakeOutOthersBirthdays(guest);
  RefreshStuffList();
}

void IngredientBox::SetFoodstuffList(const std::vector<ItemID>& ids) {
  slots.Clear();
  for (const ItemID id : ids) slots.Put(id);
  RefreshStuffList();
}

void IngredientBox::ShowNoStuff() {
  // The fade of an earlier notice would otherwise go on and hide this one too soon.
  KillTweens(notStuffText);
  notStuffText->SetAlpha(1);
  notStuffText->Node().SetActive(true);
  FadeTo(notStuffText, 0, 0.5f).Delayed(3).InRealTime().Then({this, [this] {
                                                                notStuffText->Node().SetActive(false);
                                                              }});
}

// Moves and hides pictures alone. The slots keep their IDs, which are still sent to the server
// after the mini game.
void IngredientBox::ThrowIn(Vec2 target) {
  for (const Ref<Image>& stuff : setStuff) {
    MoveLocalTo(&stuff->Node(), target, 0.9f).With(Ease::InCubic);
    After(0.93333334f, {stuff, [stuff] { stuff->Node().SetActive(false); }});
  }
}

Ref<Object> IngredientBox::TabOf(Taste taste) const { return &tasteTab.at(ToInt(taste) - 1)->Node(); }

Ref<Object> IngredientBox::FirstCell() const { return stuffs.empty() ? nullptr : &stuffs.front()->Node(); }

void IngredientBox::SetFoodstuff(ItemID id) {
  if (tutorialStatus == TutorialStatus::TasteChange) return;
  if (tutorialStatus == TutorialStatus::StuffSelect) CookingTutorial::Advance();
  slots.Put(id);
  RefreshStuffList();
}

void IngredientBox::OnSetStuff(int slot) {
  if (tutorialStatus == TutorialStatus::StuffSelect) return;
  slots.TakeOut(slot);
  RefreshStuffList();
}

void IngredientBox::OnResetButton() { SetFoodstuffList({}); }

void IngredientBox::OpenStuffDetail(ItemID id) {
  if (tutorialStatus == TutorialStatus::StuffSelect) return;
  Instantiate<StuffDescriptionWindow>(&Node())->Init(id, slots.GetShowStuffCount(id),
                                                     {this, [this] { OnDetailClosed.Fire(); }});
}

void IngredientBox::RefreshStuffList() {
  for (const Ref<StuffController>& stuff : stuffs) {
    stuff->SetCount(slots.GetShowStuffCount(stuff->GetItemId()));
    stuff->GrayOut(!slots.Admits(stuff->GetItemId(), guest));
  }
  for (int i = 0; i < IngredientSlots::kCount; ++i) {
    const ItemID id = slots.All()[i];
    // Redraws a slot if its ingredient has changed, so going from A, B to A, C makes the second
    // picture pop up and leaves the first at rest.
    if (std::exchange(shown[i], id) == id) continue;
    const bool is_filled = id != IngredientSlots::kEmpty;
    plates[i]->SetSprite(is_filled ? "kitchen_slot" : "kitchen_slot_empty");
    const Ref<Object> picture = &setStuff[i]->Node();
    picture->SetActive(is_filled);
    if (!is_filled) continue;
    ShowItemIcon(setStuff[i], id);
    picture->place.SetScale(0.4f);
    ScaleTo(picture, {1, 1}, 0.25f).With(Ease::OutBack);
  }
  // Fired even if no slot has changed, so a listener must not cause another refresh, which would
  // fire it again without end.
  OnSlotsChanged.Fire();
}

}  // namespace velumen
