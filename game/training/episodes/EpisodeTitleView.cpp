/*
 * Slides a title plate between two anchored x positions and switches a skip banner. Show and Hide
 * share one tween, and each completes the former slide before starting its own, so that two never
 * pull at the plate together.
 */
#include "game/training/episodes/EpisodeTitleView.h"

#include "engine/objects/Moves.h"
#include "engine/text/Label.h"

namespace velumen::Ikusei {

namespace {

const Registered<EpisodeTitleView, TurnPanel> registered;

constexpr float kPlateRests = 16, kPlateAway = -550, kPlateMove = 0.2f;

}  // namespace

Task EpisodeTitleView::Show(std::string text) {
  titleMoveSeq.Complete();
  if (!text.empty()) title->SetText(text);
  frame->place.SetAnchoredX(kPlateAway);
  frame->SetActive(true);
  titleMoveSeq = MoveToX(frame, kPlateRests, kPlateMove).With(Ease::OutQuint);
  co_await titleMoveSeq;
}

void EpisodeTitleView::Hide() {
  titleMoveSeq.Complete();
  // The plate is switched off only after the slide, or it would vanish without being seen to
  // leave.
  titleMoveSeq = MoveToX(frame, kPlateAway, kPlateMove).With(Ease::OutQuint).Then({this, [this] {
                                                                                     frame->SetActive(false);
                                                                                   }});
}

void EpisodeTitleView::SetEnableSkipBanner(bool isEnable) {
  if (isEnable == skipBanner->IsShown()) return;
  isEnable ? skipBanner->Show() : skipBanner->Hide();
}

}  // namespace velumen::Ikusei
