/*
 * Drives the look of a place's button, panel and cut-in. Sprite names are put together from the
 * place setting, and tweens do the moving. Each Build picks the first sprites or notes where the
 * template put things; later calls count from those positions, so Build has to run before anything
 * is moved. The cut-in's Show is a routine that lasts until its band has closed.
 */
#include "game/training/places/kit/PlaceWidgets.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Masks.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/Records.h"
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

void ShowCost(QxButton& button, const CommandCost& cost) {
  // Turns are named only above 0, stamina whenever it is not 0. The sign is turned round: a cost
  // of 10 reads -10, and a cost of -5, which is a gain, reads 5.
  std::vector<std::string> parts;
  if (cost.turns > 0) parts.push_back(Localized("PLACE_TAKES_TURNS", cost.turns));
  if (cost.stamina != 0) parts.push_back(Localized("PLACE_COSTS_STAMINA", -cost.stamina));
  const auto label = button.Node().Child("lines/cost")->Find<Label>();
  label->Node().SetActive(!parts.empty());
  label->SetText(Join(parts, "　"));
}

// ---- The button ----

void PlaceButton::Build() {
  prop->SetSprite("place_prop_" + *place);
  SetReady(false);
}

void PlaceButton::SetGauge(float share, std::string_view tone) {
  // Half full is 0.5 * 0.772 = 0.386 of the whole circle. The clamp keeps a share above 1 from
  // running into the opening.
  const float amount = Clamp01(share) * kRingShare;
  // Compared with what the ring shows now, so this has to come before SetFillAmount.
  if (amount > gauge->FillAmount()) {
    // A hop still under way is finished first: the new one is relative, and begun in mid-air it
    // would leave the prop off its place.
    CompleteTweens(Ref<Object>(&prop->Node()));
    MoveToY(&prop->Node(), 12, 0.15f).Relative().Looping(2, Loop::ThereAndBack);
  }
  gauge->SetSprite(Format("place_gauge_{0}", tone));
  gauge->SetFillAmount(amount);
  gaugeLine->SetFillAmount(amount);
}

void PlaceButton::SetGaugeLine(bool shown) {
  gaugeLine->Node().SetActive(shown);
  gauge->Node().place.SetAnchoredY(shown ? -2.7f : 0);
}

void PlaceButton::SetReady(bool ready) {
  halo->SetActive(ready);
  face->SetSprite("place_button_" + (ready ? "ready" : *place));
  tag->SetSprite(ready ? "place_tag_ready" : "place_tag_rest");
  // Only the colour changes; the label keeps the alpha it has.
  tagText->SetColor(StyleColor(ready ? "inkOnAmber" : "cream").WithAlpha(tagText->Alpha()));
  // The old rocking is stopped at whatever angle it has reached, hence the reset to 0 before a new
  // one begins or the prop comes to rest.
  rocking.Kill();
  prop->Node().place.SetAngle(0);
  if (!ready) return;
  // The three turns take 0.5 + 1 + 0.5 = 2 s, as long as the halo's spin, and end upright where
  // they began, so the loop shows no jump.
  rocking = Sequence(this)
                .Append(TurnTo(&prop->Node(), 3, 0.5f).With(Ease::OutSine))
                .Append(TurnTo(&prop->Node(), -3, 1).With(Ease::InOutSine))
                .Append(TurnTo(&prop->Node(), 0, 0.5f).With(Ease::InSine))
                .Insert(0, SpinTo(halo, -30, 2).Relative().With(Ease::Linear))
                .Looping(-1);
}

void PlaceButton::SetBadge(std::string_view text, std::string_view color) {
  const Ref<Label> label = badge->FindBelow<Label>();
  badge->SetActive(!text.empty());
  label->SetText(text);
  label->SetColor(StyleColor(color).WithAlpha(label->Alpha()));
}

// ---- The panel ----

void PlacePanel::Build() {
  medallion->SetSprite("place_medallion_" + *place);
  prop->SetSprite("place_prop_" + *place);
  // Kept because ShowButtons overwrites the position when a button stands alone.
  if (mainButton) mainX = mainButton->Node().place.Anchored().x;
  if (secondButton) secondX = secondButton->Node().place.Anchored().x;
}

void PlacePanel::ShowButtons(bool main, bool second) {
  Object& right = mainButton->Node();
  right.SetActive(main);
  // Alone, the main button takes half the difference of the widths: 200 wide in a panel of 600, it
  // goes to -200, counted from the right edge. The second one's middle is simply 0.
  right.place.SetAnchoredX(second ? mainX : (right.place.Size().x - Node().place.Size().x) / 2);
  secondButton->Node().SetActive(second);
  secondButton->Node().place.SetAnchoredX(main ? secondX : 0);
}

void PlacePanel::SetGauge(int value, int most, std::string_view tone) {
  placeGauge->Child("value")->Find<Label>()->SetText(Format("{0}/{1}", value, most));
  const Ref<Image> fill = placeGauge->Child("bar/fill")->Find<Image>();
  fill->SetSprite(Format("place_bar_{0}", tone));
  // With most at 0 the bar is full, which also avoids the division by zero.
  fill->SetFillAmount(most > 0 ? static_cast<float>(value) / most : 1);
}

void PlacePanel::Open() {
  // Stands before the check, so that a panel which stayed up but deaf after a command hears taps
  // again, without rising a second time.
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

void PlaceCutIn::Build() {
  // The resting place of the picture. Show adds its nudge to this and not to the current position,
  // so nudges of several shows don't add up.
  lamp = prop->Node().place.Anchored();
  if (behind) behind->SetSiblingIndex(0);
}

Ref<Object> PlaceCutIn::Trimming(std::string_view name) const { return title->Node().Parent()->Child(name); }

void PlaceCutIn::SetClipping(bool on) { mask->Find<ClipMask>()->SetEnabled(on); }

Task PlaceCutIn::Show(Content content) {
  for (const Ref<Object>& layer : std::initializer_list<Ref<Object>>{behind, front}) {
    if (!layer) continue;
    // Sets every child, on or off, so the variant of an earlier Show does not linger.
    for (const Ref<Object>& each : layer->Children()) each->SetActive(each->name == content.variant);
  }
  // A paper or a sound the caller names wins, even on a miss; the defaults fill only what was left
  // empty.
  if (content.paper.empty()) content.paper = content.is_miss ? "miss" : *place;
  if (content.sound.empty())
    content.sound = content.is_miss ? IkuseiSoundManager::SENameSpecialCommandFailure
                                    : IkuseiSoundManager::SENameSpecialCommandSuccess;
  IkuseiSoundManager::PlaySE(content.sound);
  band->SetSprite("place_band_" + content.paper);
  prop->SetSprite(ResourceManager::Instance()->GetSpriteDirect(
      content.picture.empty() ? "place_prop_" + *place : content.picture));
  title->SetText(content.title);
  text->SetText(content.text);

  const Ref<Object> picture = &prop->Node();
  picture->place.SetAnchored(lamp + content.nudge);
  // Starts at no size and tilted, as the arrival below brings it to full size and turns it to 6
  // degrees.
  picture->place.SetScale(0);
  picture->place.SetAngle(-14);
  const float scale = content.picture.empty() ? 1 : 0.72f;
  const Sequence arrival = Sequence(this)
                               .Insert(0.1f, ScaleTo(picture, {scale, scale}, 0.3f).With(Ease::OutBack))
                               .Insert(0.1f, TurnTo(picture, 6, 0.5f).With(Ease::OutBack));
  // The stars burst at 0.4 s, just when the picture is full size: it starts at 0.1 and grows for
  // 0.3.
  if (!content.is_miss) arrival.CallAt(0.4f, {this, [this] { stars->Emit(18); }});
  // Holds the routine until the band's animation calls closed; the arrival runs beside it.
  co_await Called(
      [this](Callback<> closed) { IkuseiUtil::AnimateSpecialCommandCutIn(mask, &band->Node(), closed); });
}

}  // namespace velumen::Ikusei
