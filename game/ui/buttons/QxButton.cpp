/*
 * Carries a press from finger down to the end of the rest after it. OnPointerDown claims
 * ButtonUmpire, sets is_pressed and starts Hold, which clicks, repeats or gives up by itself if
 * the finger stays. Click and GiveUp lead to Release; its spring back ends in SprungBack, which
 * frees the umpire, restores the picture and starts the rest that resets both flags. While
 * is_enabled is false and is_pressed true, the press is already decided, so a later click or exit
 * does nothing.
 */
#include "game/ui/buttons/QxButton.h"

#include <cmath>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/touch/Input.h"
#include "game/core/start/Environment.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/ButtonUmpire.h"
#include "game/ui/buttons/ReadSound.h"

namespace velumen {
namespace {

const Registered<QxButton, QxButtonGachaSkip> registered;

constexpr double kLongPress = 0.9;
// Above kLongPress, so that the Click which Hold then makes counts as a long one.
constexpr double kLongPressByItself = 1.0;
constexpr float kLongPressReach = 60;
constexpr double kRepeatAfter = 0.5;
constexpr double kGiveUpAfter = 1.8;
// Follows the 0.1 s spring back, which makes 0.3 s until the next press.
constexpr float kRest = 0.2f;

}  // namespace

void QxButton::ReadTemplate(Attributes& attributes) {
  motion.ReadTemplate(attributes);
  ReadSound(attributes, "clickSE", clickSE);
  on_click_spr = attributes.PictureName("onClickSprite").value_or("");
  attributes.Read("longClick", long_click);
  attributes.Read("unlimitedClick", unlimited_click);
  attributes.Bind("onClick", OnClick);
  attributes.Bind("onLongClick", OnLongClick);
}

void QxButton::OnStart() {
  if (Util::IsDebug() && !Node().FindBelow<Graphic>()) {
    log::Error("'" + Node().Path() + "' has no image or text, so the button will not react");
  }
}

void QxButton::PlayClickSE() const { AudioManager::Instance()->PlaySe(clickSE); }

Ref<Image> QxButton::TargetImage() const { return Node().Find<Image>(); }

void QxButton::SetColor(Color color) const {
  if (const Ref<Image> image = TargetImage()) image->SetColor(color);
}

void QxButton::OnPointerDown(const PointerEvent& event) {
  if (!ButtonUmpire::IsEnabled() || !is_enabled || is_pressed || !CanvasGroup::AllowsInteraction(Node()))
    return;
  ButtonUmpire::Take(*this);
  is_pressed = true;
  press_time = Engine::Get().time.game;
  longClickBeginPos = event.position;
  ShowHeldSprite();
  holding = Start(Hold());
  motion.Shrink(Node());
}

Routine QxButton::Hold() {
  if (long_click) {
    co_await Seconds(kLongPressByItself);
    Click(Service<Input>().Position());
  } else if (unlimited_click) {
    co_await Seconds(kRepeatAfter);
    while (true) {
      // The press goes on, so letting go fires once more through Click.
      OnClick.Fire();
      co_await NextFrame();
    }
  } else {
    co_await Seconds(kGiveUpAfter);
    GiveUp();
  }
}

void QxButton::OnPointerClick(const PointerEvent& event) { Click(event.position); }

void QxButton::Click(Vec2 at) {
  if (!is_enabled || !is_pressed) return;
  // Set before the listeners run: one that hides the button leads to OnDisable, which must not
  // give up as well.
  is_enabled = false;
  PlayClickSE();
  const Vec2 way = at - longClickBeginPos;
  // Let go after 0.95 s, a long_click button fires OnLongClick at 50 from the start and nothing at
  // 70.
  if (!long_click || Engine::Get().time.game - press_time <= kLongPress) {
    if (Util::IsDebug()) log::Message("OnClick : " + Node().name);
    OnClick.Fire();
  } else if (std::hypot(way.x, way.y) < kLongPressReach) {
    if (Util::IsDebug()) log::Message("OnLongClick : " + Node().name);
    OnLongClick.Fire();
  }
  // A listener may have destroyed the button; then no motion is started on it.
  if (!IsEnding()) Release();
}

void QxButton::OnPointerExit(const PointerEvent&) {
  if (is_enabled && is_pressed) GiveUp();
}

void QxButton::OnDisable() {
  if (!is_pressed) return;
  // Done at once, not after the spring back, so that other buttons can be pressed right away.
  ButtonUmpire::GiveBack(*this);
  // No finger will tell it any more that the press is over.
  if (is_enabled && !IsEnding()) GiveUp();
}

void QxButton::GiveUp() {
  is_enabled = false;
  Release();
}

void QxButton::Release() {
  holding.Stop();
  motion.SpringBack(Node()).Then({this, &QxButton::SprungBack});
}

void QxButton::SprungBack() {
  ButtonUmpire::GiveBack(*this);
  // A listener may have given it another picture meanwhile; that one stays.
  const Ref<Image> image = TargetImage();
  if (image && held_spr && image->GetSprite() == held_spr) image->SetSprite(main_spr);
  main_spr = held_spr = nullptr;

  // QxButtonGachaSkip can still click after it gave up and so come here twice in one press; the
  // first timer must not cut the second rest short.
  resting.Kill();
  resting = After(kRest, {this, [this] { is_enabled = true, is_pressed = false; }});
  if (RestClock() == Clock::Real) resting.InRealTime();
}

void QxButton::ShowHeldSprite() {
  const Ref<Image> image = TargetImage();
  if (!image || on_click_spr.empty() || image->GetSprite().Name() == on_click_spr) return;
  held_spr = Service<Sprites>().Find(on_click_spr);
  if (!held_spr) return;
  main_spr = image->GetSprite();
  image->SetSprite(held_spr);
}

}  // namespace velumen
