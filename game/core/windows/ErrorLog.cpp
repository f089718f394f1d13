/*
 * Shows a short message that fades in, stays for the given time, fades out and destroys its own
 * node, so a caller only has to create it and call SetWindow once.
 */
#include "game/core/windows/ErrorLog.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

const Registered<ErrorLog> registered;

constexpr float kFadeIn = 0.3f;
constexpr float kFadeOut = 1;

}  // namespace

void ErrorLog::SetWindow(const std::string& description, float displayTime) {
  LogDescription->SetText(description);
  toast->SetAlpha(0);
  // With a displayTime of 1 the toast lives 0.3 + 1 + 1 = 2.3 seconds.
  Sequence(this)
      .Append(FadeTo(toast, 1, kFadeIn))
      .Join(ScaleTo(&toast->Node(), {1, 1}, kFadeIn))
      .Wait(displayTime)
      .Append(FadeTo(toast, 0, kFadeOut))
      .Then({this, [this] { Node().Destroy(); }});
}

void ErrorLog::Rise(float by) { Node().place.SetAnchored(Node().place.Anchored() + Vec2{0, by}); }

}  // namespace velumen
