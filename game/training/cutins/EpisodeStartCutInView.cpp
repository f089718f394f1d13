/*
 * Plays the title card of an episode in one sequence and lets the caller wait for its end.
 * AnimateCutIn first finishes a card still running, then sets texts, colours and the starting
 * pose, and only then builds the new sequence. The tween is kept in a field so that Skip can
 * complete it from outside.
 */
#include "game/training/cutins/EpisodeStartCutInView.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/training/model/IkuseiSoundManager.h"

namespace velumen::Ikusei {

namespace {
const Registered<EpisodeStartCutInView> registered;
}

Task EpisodeStartCutInView::AnimateCutIn(bool isOfSpot, std::string label, std::string name,
                                         std::string title) {
  constexpr float kShort = 14 / 60.0f, kLong = 20 / 60.0f, kOpen = kShort + kLong, kHalfHeight = 170;
  constexpr Vec2 kRailAway{795, 326}, kRailIn{0, 75}, kTitleRests{0, -24};
  // Comes before the resets, since the old sequence ends by fading the card out and switching it
  // off.
  Skip();
  // Without a name the label stands alone, with no trailing space.
  labelText->SetText(name.empty() ? label : label + "　" + name);
  labelText->SetColor(isOfSpot ? spotColor : charaColor);
  flower->SetSprite(isOfSpot ? "rosette_green" : "rosette_lit");
  titleText->SetText(title);
  titleText->Node().place.SetAnchored(kTitleRests + Vec2{4, 14});
  top->place.SetAnchored(kRailAway);
  bottom->place.SetAnchored(kRailAway * -1);
  maskTransform->place.SetHeight(0);
  underline->place.SetScaleX(0);
  texts->SetAlpha(0);
  cutInCanvasGroup->SetAlpha(1);
  cutInCanvasGroup->Node().SetActive(true);
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameEpiCutin1);

  // The rails meet near the middle at 14/60 and then part to 170 above and below, while the mask
  // grows to 340, the distance between them. The texts follow at 34/60, about 0.57 seconds, and
  // the card fades from 2.33 to 2.53.
  seq = Sequence(this)
            .Insert(0, MoveTo(top, kRailIn, kShort))
            .Insert(0, MoveTo(bottom, kRailIn * -1, kShort))
            .Insert(kShort, ResizeToHeight(maskTransform, 2 * kHalfHeight, kLong))
            .Insert(kShort + 0.1f, MoveToY(top, kHalfHeight, kShort))
            .Insert(kShort, MoveToY(bottom, -kHalfHeight, kShort))
            .CallAt(kOpen, {this, [] { IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameEpiCutin2); }})
            .Insert(kOpen, FadeTo(texts, 1, kLong))
            .Insert(kOpen, ScaleToX(underline, 1, kLong))
            .Insert(kOpen, MoveTo(&titleText->Node(), kTitleRests, kLong))
            .Insert(7 / 3.0f, FadeTo(cutInCanvasGroup, 0, 0.2f))
            .Then({this, [this] { cutInCanvasGroup->Node().SetActive(false); }});
  co_await seq;
}

}  // namespace velumen::Ikusei
