/*
 * Shows one of 21 wizards with picture, profile, dots and voice. The wall behind the buttons times
 * a press and passes short ones to OnGesture, which greets on a tap or turns on a swipe. Turning
 * goes through Show, which sets visualIndex and refreshes the display from it. takes_gestures
 * shuts gestures out until the first Show and while a greeting fades.
 */
#include "game/resources/download/WizardCarousel.h"

#include <cmath>

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/touch/Handlers.h"
#include "engine/values/Random.h"
#include "game/data/Names.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

constexpr double kLongestGesture = 0.3;
constexpr float kLongestTap = 10;
constexpr float kShortestSwipe = 50;
constexpr float kFadeTime = 0.5f;
constexpr float kMessageFromY = 330;
constexpr float kMessageToY = 300;
constexpr float kCursorWay = 10;
constexpr float kCursorTime = 0.5f;
constexpr float kFlareAlpha = 0.5f;
constexpr float kFlareTime = 0.6f;
constexpr int kGreetings = 3;

}  // namespace

/// Lies behind the carousel's buttons and takes the presses that are not for them.
class WizardCarouselWall : public Component, public PressHandler {
 public:
  void OnPointerDown(const PointerEvent&) override { pressed_at = Engine::Get().time.game; }
  void OnPointerUp(const PointerEvent& event) override {
    if (Engine::Get().time.game - pressed_at >= kLongestGesture) return;
    Node().FindAbove<WizardCarousel>()->OnGesture(event.position - event.press_position);
  }

 private:
  double pressed_at = 0;
};

const Registered<WizardCarousel, WizardCarouselWall> registered;

void WizardCarousel::Build() {
  for (int i = 0; i < kWizards; ++i) dot.Make(dots);
  MoveLocalToX(leftCursor, -kCursorWay, kCursorTime).Relative().Looping(-1, Loop::ThereAndBack);
  MoveLocalToX(rightCursor, kCursorWay, kCursorTime).Relative().Looping(-1, Loop::ThereAndBack);
}

void WizardCarousel::Show(int number) {
  // Wraps to 1..21: 0 becomes 20 % 21 + 1 = 21, and 22 becomes 42 % 21 + 1 = 1. Adding kWizards -
  // 1 rather than subtracting 1 keeps the remainder from going negative at 0.
  visualIndex = (number + kWizards - 1) % kWizards + 1;
  wizard->SetSprite(Format("download_wizard_{0}", visualIndex));
  Say(Format("voice_{0}_dl", visualIndex));
  FillProfile();
  FadeIn();
  for (int i = 0; i < kWizards; ++i) {
    dots->Child(i)->Find<Image>()->SetSprite(i + 1 == visualIndex ? "dot_lit" : "dot_dark");
  }
  // A turn by cursor can cut a greeting short, so gestures are opened again here.
  takes_gestures = true;
}

// Texts and lists count the wizards from 0, pictures and voices from 1: wizard 5 has the name text
// 4 but the sprite download_wizard_5. Country numbers start at 1, hence kuni - 1 for the icon.
void WizardCarousel::FillProfile() {
  const int index = visualIndex - 1;
  const int kuni = static_cast<int>(countries->at(index));
  messageText->SetText(LocalizedGroup("DOWNLOAD_SCENE_CHARA_MESSAGE_{0}", index));
  catchCopy->SetText(LocalizedGroup("DOWNLOAD_SCENE_CHARA_PERSONALITY_{0}", index));
  charaName->SetText(LocalizedGroup("DOWNLOAD_SCENE_CHARA_NAME_{0}", index));
  cv->SetText("CV." + LocalizedGroup("DOWNLOAD_SCENE_CHARA_CV_{0}", index));
  height->SetText(Format("{0:0}cm", heights->at(index)));
  birthday->SetText(birthdays->at(index));
  country->SetText(DataManager::GetCountryName(KuniType(kuni)));
  countryIcon->SetSprite(countryIcons.at(kuni - 1));
  magicTool->SetText(LocalizedGroup("DOWNLOAD_SCENE_MAGIC_TOOL_{0}", index));
  description->SetText(LocalizedGroup("DOWNLOAD_SCENE_CHARA_DESCRIPTION_{0}", index));
}

void WizardCarousel::FadeIn() {
  const auto fade_in = [](const auto& part) {
    KillTweens(part.Life());
    part->SetAlpha(0);
    FadeTo(part, 1, kFadeTime);
  };
  fade_in(Ref<Graphic>(wizard));
  fade_in(message);
  fade_in(profile);
  // Completed, not killed: a killed fade would leave the flare half visible over the next wizard.
  CompleteTweens(flare.Life());

  const Ref<Object> strip = &message->Node();
  KillTweens(strip);
  strip->place.SetLocalY(kMessageFromY);
  MoveLocalToY(strip, kMessageToY, kFadeTime);
}

void WizardCarousel::OnGesture(Vec2 way) {
  if (!takes_gestures) return;
  if (std::hypot(way.x, way.y) <= kLongestTap) return Greet();
  // Upright and exactly diagonal ways are dropped. A way of (-80, 0) turns to the next wizard,
  // (80, 0) to the one before, and (30, 0) is too long for a tap and too short for a swipe.
  if (std::abs(way.y) >= std::abs(way.x)) return;
  if (std::abs(way.x) > kShortestSwipe) Turn(way.x > 0 ? -1 : 1);
}

void WizardCarousel::Greet() {
  // Closed until the flare has faded, so quick taps do not start the voice over and over.
  takes_gestures = false;
  Say(Format("voice_{0}_dl_touch_{1}", visualIndex, Service<Random>().Range(1, kGreetings + 1)));
  flare->SetSprite(wizard->GetSprite());
  flare->SetAlpha(kFlareAlpha);
  FadeTo(Ref<Graphic>(flare), 0, kFlareTime).Then({this, [this] { takes_gestures = true; }});
}

void WizardCarousel::Say(std::string name) {
  voice.Stop();
  voice = AudioManager::Instance()->PlayVoice(std::move(name));
}

}  // namespace velumen
