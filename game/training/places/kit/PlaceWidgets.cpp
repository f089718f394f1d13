#include "game/training/places/kit/PlaceWidgets.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "game/resources/content/ResourceManager.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/turn/ActionButtonsView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

namespace {

const Registered<PlaceButton, PlacePanel, PlaceCutIn> registered;

/// The ring is open below.
constexpr float kRingShare = 0.772f;

}  // namespace

void SetAvailable(QxButton& button, bool available) {
  button.SetEnabled(available);
  SetGrey(button.Node(), !available);
}

// ---- The button ----

void PlaceButton::Build() {
  prop->SetSprite("place_prop_" + *place);
  SetReady(false);
}

void PlaceButton::SetGauge(float share) {
  const float amount = Clamp01(share) * kRingShare;
  if (amount > gauge->FillAmount()) {
    CompleteTweens(Ref<Object>(&prop->Node()));
    MoveToY(&prop->Node(), 12, 0.15f).Relative().Looping(2, Loop::ThereAndBack);
  }
  gauge->SetFillAmount(amount);
}

void PlaceButton::SetReady(bool ready) {
  halo->SetActive(ready);
  face->SetSprite("place_button_" + (ready ? "ready" : *place));
  tag->SetSprite(ready ? "place_tag_ready" : "place_tag_rest");
  tagText->SetColor(StyleColor(ready ? "inkOnAmber" : "cream").WithAlpha(tagText->Alpha()));
  rocking.Kill();
  prop->Node().place.SetAngle(0);
  if (!ready) return;
  rocking = Sequence(this)
                .Append(TurnTo(&prop->Node(), 3, 0.5f).With(Ease::OutSine))
                .Append(TurnTo(&prop->Node(), -3, 1).With(Ease::InOutSine))
                .Append(TurnTo(&prop->Node(), 0, 0.5f).With(Ease::InSine))
                .Insert(0, SpinTo(halo, -30, 2).Relative().With(Ease::Linear))
                .Looping(-1);
}

void PlaceButton::SetBadge(std::string_view text) {
  badge->SetActive(!text.empty());
  badge->FindBelow<Label>()->SetText(text);
}

// ---- The panel ----

void PlacePanel::Build() {
  medallion->SetSprite("place_medallion_" + *place);
  prop->SetSprite("place_prop_" + *place);
}

void PlacePanel::SetGauge(int value, int most) {
  placeGauge->Child("value")->Find<Label>()->SetText(Format("{0}/{1}", value, most));
  placeGauge->Child("bar/fill")
      ->Find<Image>()
      ->SetFillAmount(most > 0 ? static_cast<float>(value) / most : 1);
}

void PlacePanel::Open() {
  SetTakesTouches(true);
  if (IsShown()) return;
  Show();
  Node().place.SetAnchoredY(-24);
  MoveToY(&Node(), 0, 0.24f).With(Ease::OutCubic);
}

void PlacePanel::SetTakesTouches(bool on) {
  Node().Find<CanvasGroup>()->SetTakesTouches(on);
  backButton->SetEnabled(on);  // for the back key
}

// ---- The cut-in ----

Task PlaceCutIn::Show(Content content) {
  if (content.sound.empty())
    content.sound = content.is_miss ? IkuseiSoundManager::SENameSpecialCommandFailure
                                    : IkuseiSoundManager::SENameSpecialCommandSuccess;
  IkuseiSoundManager::PlaySE(content.sound);
  band->SetSprite("place_band_" + (content.is_miss ? "miss" : *place));
  prop->SetSprite(ResourceManager::Instance()->GetSpriteDirect(
      content.picture.empty() ? "place_prop_" + *place : content.picture));
  title->SetText(content.title);
  text->SetText(content.text);

  const Ref<Object> picture = &prop->Node();
  picture->place.SetScale(0);
  picture->place.SetAngle(-14);
  const float scale = content.picture.empty() ? 1 : 0.72f;
  const Sequence arrival = Sequence(this)
                               .Insert(0.1f, ScaleTo(picture, {scale, scale}, 0.3f).With(Ease::OutBack))
                               .Insert(0.1f, TurnTo(picture, 6, 0.5f).With(Ease::OutBack));
  if (!content.is_miss) arrival.CallAt(0.4f, {this, [this] { stars->Emit(18); }});
  co_await Called(
      [this](Callback<> closed) { IkuseiUtil::AnimateSpecialCommandCutIn(mask, &band->Node(), closed); });
}

}  // namespace velumen::Ikusei
