/*
 * Draws the inside of the hunt's panel. Initialize has to run once before anything else, as it
 * stores the data that Show and ShowDesc read. Show then brings all cells, effects and lights up
 * to date, while GetHuntItem plays one find and updates just its cell and the lights from the
 * numbers it is given.
 */
#include "game/training/places/hunt/HuntTerminal.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/ui/gestures/PressAndHoldButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<HuntTerminal, HuntItem> registered;

constexpr int kLights = 10;

}  // namespace

// Picture and number replace the question mark from the first piece on. A cell with none takes no
// touches, so its description cannot be opened.
void HuntItem::SetNum(int count) {
  itemImage->Node().SetActive(count > 0);
  question->SetActive(count == 0);
  num->SetActive(count > 0);
  num->FindBelow<Label>()->SetText(std::to_string(count));
  Node().Find<Image>()->SetTakesTouches(count > 0);
}

void HuntTerminal::Initialize(const HuntDataManager& of) {
  run = &of;
  // Each flight moves the image away, so its starting place is kept for the next one.
  originalItemMoveImagePos = itemMoveImage->Node().place.Anchored();
  IkuseiUtil::InitializeCanvasGroup(descCanvas);
  for (int i = 0; i < kLights; ++i) light.Make(lights);
  for (int i = 0; i < std::ssize(items); ++i) {
    const auto button = items[i]->Node().Find<PressAndHoldButton>();
    // Cells are ordered by kind, and None takes the value 0, so cell i stands for kind i + 1.
    button->OnClick.Add(this, [this, i] { ShowDesc(HuntItemType{i + 1}); });
    button->OnRelease.Add(this, [this] { IkuseiUtil::HideCanvasGroup(descCanvas); });
  }
}

void HuntTerminal::Show() {
  for (int i = 0; i < std::ssize(items); ++i) items[i]->SetNum(run->Held(HuntItemType{i + 1}));
  for (int metal = 0; metal < std::ssize(bonusBase); ++metal) {
    const std::string effect = run->GetHuntItemEffect(HuntDataManager::Metal{metal});
    bonusBase[metal]->SetActive(!effect.empty());
    bonusBase[metal]->FindBelow<Label>()->SetText(effect);
  }
  SetHuntNumCurrentPart(run->GetHuntItemNumCurrentPart());
  closedImage->SetActive(run->IsClosedHunt());
  // GetHuntItem swaps the gauge for the message box; this swaps them back.
  gaugeParent->SetActive(true);
  messageBox->SetActive(false);
}

void HuntTerminal::SetHuntNumCurrentPart(int finds) {
  caption->SetText(Localized(finds >= kLights ? "HUNT_FINDS_OVER" : "HUNT_FINDS"));
  // Below ten, the first lights up to the number of finds are on: 3 finds light 0, 1 and 2. From
  // ten on all of them change to the other sprite, and i is no longer looked at.
  for (int i = 0; const Ref<Object>& each : lights->Children())
    each->Find<Image>()->SetSprite(finds >= kLights ? "piece_over" : i++ < finds ? "piece_on" : "piece_off");
}

void HuntTerminal::ShowDesc(HuntItemType type) {
  constexpr const char* kKeys[] = {"HUNT_WORTH_BROOCH", "HUNT_WORTH_PENDANT", "HUNT_WORTH_RING"};
  descText->SetText(
      Localized(kKeys[ToInt(HuntDataManager::ShapeOf(type))], run->GetResultBonus(type), run->Held(type)));
  // Set beside the pressed cell, 164 to its right.
  descCanvas->Node().place.SetAnchored(items[ToInt(type) - 1]->Node().place.Anchored() + Vec2{164, 0});
  IkuseiUtil::ShowCanvasGroup(descCanvas);
}

Task HuntTerminal::GetHuntItem(HuntItemType type, int held, int finds, std::string message) {
  const Ref<HuntItem> cell = items.at(ToInt(type) - 1);
  const Ref<Object> flying = &itemMoveImage->Node();
  gaugeParent->SetActive(false);
  messageBox->SetActive(true);
  messageText->SetText(message);
  itemMoveImage->SetSprite(cell->itemImage->GetSprite());
  // Made transparent before it is switched on, so that it fades in and does not flash up.
  itemMoveImage->SetAlpha(0);
  flying->place.SetAnchored(originalItemMoveImagePos);
  flying->SetActive(true);
  co_await FadeTo(itemMoveImage, 1, 0.3f);

  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameItemGet);
  const Vec2 goal = cell->Node().place.Anchored();
  // Both moves last 0.5 and run together, so waiting for the second is enough. Their different
  // easing bends the path into a curve.
  MoveToX(flying, goal.x, 0.5f).With(Ease::Linear);
  co_await MoveToY(flying, goal.y, 0.5f).With(Ease::InSine);
  flying->SetActive(false);
  // Lights and cell change only after the landing. With three finds in one hunt, this shows the
  // counts after each, although the data has the last ones already.
  SetHuntNumCurrentPart(finds);
  cell->SetNum(held);
}

}  // namespace velumen::Ikusei
