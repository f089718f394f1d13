/*
 * Types a line into a text box character by character and then lets a mark blink at its end.
 * `Type` is a coroutine that goes on once a frame, and the speed may be changed or the line
 * hurried while it runs. `FadeBox` shows and hides the whole box and decides with it whether the
 * box takes touches.
 */
#include "game/ui/text/TypedTextBox.h"

#include "engine/Engine.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/text/Label.h"

namespace velumen {
namespace {

constexpr float chatFadeTime = 0.3f, kMarkerBlink = 0.55f;

}  // namespace

TypedTextBox::TypedTextBox() = default;

void TypedTextBox::Build() { canvasGroup->SetTakesTouches(false); }

void TypedTextBox::SetPaperAlpha(float alpha) { chatBackImg->SetAlpha(alpha); }

Tween TypedTextBox::FadeBox(float alpha) {
  // A fade still running would pull the alpha its own way. Touches follow the target at once, so a
  // box that is fading out takes none.
  KillTweens(canvasGroup);
  canvasGroup->SetTakesTouches(alpha > 0);
  return FadeTo(canvasGroup, alpha, chatFadeTime);
}

Task TypedTextBox::Type(std::string line, std::function<bool()> is_hurried) {
  sentenceEnd->Node().SetActive(false);
  chatBox->SetText(std::move(line));
  // Counted by the clock and not by frames, so that a line takes as long at every frame rate.
  for (float typed = 0; textSpeed > 0 && typed < chatBox->CharacterCount() && !is_hurried();) {
    // The first character stands there at once. At 0.1 seconds a character, a frame of 0.05
    // seconds adds half a character.
    chatBox->SetShownCharacters(static_cast<int>(typed) + 1);
    co_await NextFrame();
    // The speed may have been set to 0 during the wait; dividing by it must not happen, and the
    // loop then ends.
    if (textSpeed > 0) typed += Engine::Get().time.delta / textSpeed;
  }
  chatBox->SetShownCharacters(Label::kAllCharacters);

  KillTweens(sentenceEnd);
  // The last blink stopped at some alpha in between, so the mark starts from full again.
  sentenceEnd->SetAlpha(1);
  sentenceEnd->Node().SetActive(true);
  FadeTo(sentenceEnd, 0, kMarkerBlink).With(Ease::InQuad).Looping(-1, Loop::ThereAndBack);
}

}  // namespace velumen
