/*
 * Lets the player leaf through the levels and confirm one. SelectStage keeps the old picture on a
 * second backdrop, ShowStage puts the new one in place and fires OnShown, and a tween then clears
 * the old one away.
 */
#include "game/aprilfool/kit/AfStageChooser.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "game/data/Ids.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<AfStageChooser> registered;

constexpr float kSlideTime = 1, kWipeTime = 0.5f;

}  // namespace

std::string AfStageName(AfStage stage) { return LocalizedGroup("APRIL_STAGE_{0}", ToInt(stage)); }

void AfStageChooser::Open() {
  Node().SetActive(true);
  SetEnableButton(true);
  // Ends a change that was still running when the view was closed.
  change.Complete();
  ShowStage();
}

void AfStageChooser::SetEnableButton(bool on) { Node().Find<CanvasGroup>()->SetInteractable(on); }

void AfStageChooser::ShowStage() {
  const int index = ToInt(stage) - 1;
  backdrop->SetSprite(backdrops.at(index));
  foe->SetSprite(foes.at(index));
  for (int i = 0; i < std::ssize(buttons); ++i) {
    buttons[i]->Node().Parent()->place.SetScale(i == index ? 1 : 0.8f);
    buttons[i]->TargetImage()->SetSprite(i == index ? "ring_chosen" : "ring_rest");
    buttons[i]->Node().Child("portrait")->Find<Image>()->SetSprite(foes.at(i));
  }
  OnShown.Fire(stage);
}

void AfStageChooser::SelectStage(AfStage to) {
  if (to == stage || (slides && !change.IsOver())) return;
  // A wipe may be cut short by the next choice. Left running, its end would hide the old backdrop
  // in the middle of the new wipe.
  change.Complete();
  stage = to;
  Object& old = old_backdrop->Node();
  // Must come before ShowStage, which overwrites this sprite. Fill and position are reset because
  // the last change left them at 0 or one height down.
  old_backdrop->SetSprite(backdrop->GetSprite());
  old_backdrop->SetFillAmount(1);
  old.place.SetAnchoredY(0);
  old.SetActive(true);
  ShowStage();

  const Sequence both(this);
  if (slides) {
    const float height = old.place.Size().y;
    backdrop->Node().place.SetAnchoredY(height);
    both.Append(MoveToY(&backdrop->Node(), 0, kSlideTime)).Join(MoveToY(&old, -height, kSlideTime));
  } else {
    both.Append(FillTo(old_backdrop, 0, kWipeTime));
  }
  change = both.Then({this, [this] { old_backdrop->Node().SetActive(false); }});
}

void AfStageChooser::Confirm() {
  if (!slides || change.IsOver()) OnChosen.Fire(stage);
}

}  // namespace velumen
