/*
 * Places and types out the line that the guide says. `StandBy` sets the place and `Say` the text;
 * typing goes on until `Type` is through or a tap on `skip_area` ends it by `FinishTyping`.
 */
#include "game/ui/tutorials/TutorialBubble.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/text/Label.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<TutorialBubble> registered;

constexpr float kRoomRoundText = 67.15563f;
constexpr Vec2 kAboveGuide{135, 435};
constexpr Vec2 kFarthest{65, 568};
constexpr float kTailLength = 32;
constexpr float kTailReach = 208;  // beyond it the corner is round
constexpr float kSecondsPerCharacter = 0.01f;

}  // namespace

void TutorialBubble::Build() { skip_area->OnClick.Add(this, &TutorialBubble::FinishTyping); }

void TutorialBubble::StandBy(Vec2 guide, bool above) {
  // The bubble is held near the middle and the tail makes up the difference. For a guide at x 100,
  // 235 is cut to 65 and the tail stands at 35; at -300 the bubble stands at -65 and the tail's
  // -235 is cut to -208.
  const Vec2 at{std::clamp(guide.x + kAboveGuide.x, -kFarthest.x, kFarthest.x),
                std::clamp(guide.y + (above ? kAboveGuide.y : 0), -kFarthest.y, kFarthest.y)};
  Node().place.SetPivot({0.5f, above ? 0.5f : 1});
  Node().place.SetAnchored(at - Vec2{0, above ? 0 : kTailLength});
  tails[0]->SetActive(above);
  tails[1]->SetActive(!above);
  for (const Ref<Object>& tail : tails)
    tail->place.SetAnchoredX(std::clamp(guide.x - at.x, -kTailReach, kTailReach));
}

void TutorialBubble::Say(const std::string& line) {
  serifu->SetText(line);
  // Measured from the whole text before typing starts, so the bubble doesn't grow with the
  // letters.
  Node().place.SetHeight(serifu->PreferredHeight(serifu->Node().place.Size().x) + kRoomRoundText);
  typing.Stop();
  typing = Start(Type());
  Fade(true);
}

Task TutorialBubble::Type() {
  skip_area->Node().SetActive(true);
  // Stops one short: `FinishTyping` shows the last character, and also serves a line of one or
  // none.
  for (int count = 1; count < serifu->CharacterCount(); ++count) {
    serifu->SetShownCharacters(count);
    co_await Seconds(kSecondsPerCharacter);
  }
  FinishTyping();
}

void TutorialBubble::FinishTyping() {
  typing.Stop();
  serifu->SetShownCharacters(Label::kAllCharacters);
  skip_area->Node().SetActive(false);
}

void TutorialBubble::Hide() { Fade(false); }

void TutorialBubble::Fade(bool in) {
  shown = in;
  KillTweens(group);
  FadeTo(group, in ? 1 : 0, kFadeTime);
}

}  // namespace velumen
