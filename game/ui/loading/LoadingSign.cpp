/*
 * Drives the sign from the real time since it was switched on: its alpha, the swing of the lantern
 * and the round of the moths. Switching it on again starts all three anew.
 */
#include "game/ui/loading/LoadingSign.h"

#include <cmath>
#include <numbers>

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<LoadingSign> registered;

constexpr float kPatience = 0.4f;
constexpr float kFadeTime = 0.2f;
constexpr float kSwingDegrees = 4;
constexpr float kSwingTime = 2.5f;
constexpr float kMothsRoundTime = 2;

}  // namespace

void LoadingSign::OnEnable() {
  shown_at = Engine::Get().time.real;
  // Otherwise the alpha of the last time could show until the first frame.
  sign->SetAlpha(0);
}

void LoadingSign::OnFrame() {
  const auto shown_for = static_cast<float>(Engine::Get().time.real - shown_at);
  // Begins at 0.4 seconds, is at one half at 0.5 and full at 0.6.
  sign->SetAlpha((shown_for - kPatience) / kFadeTime);
  lantern->place.SetAngle(kSwingDegrees * std::sin(2 * std::numbers::pi_v<float> * shown_for / kSwingTime));
  moths->place.SetAngle(-360 * shown_for / kMothsRoundTime);
}

void LoadingSign::SetText(std::string to) { text->SetText(std::move(to)); }

}  // namespace velumen
