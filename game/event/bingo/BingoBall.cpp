/*
 * Moves and dresses one drawn ball in steps that its owner times. Init sends it to its place and
 * shows the number, then it either changes to a hit or bursts, and MovePanel carries a hit to the
 * card. The node travels while childRect hops inside it, so the two motions add up.
 */
#include "game/event/bingo/BingoBall.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Random.h"
#include "game/event/bingo/card/BingoMass.h"
#include "game/event/bingo/rules/BingoRules.h"

namespace velumen {
namespace {

const Registered<BingoBall> registered;

constexpr float ballJumpHeight = 100;

}  // namespace

void BingoBall::Init(Ref<BingoMass> hit_panel, int num, Vec2 start, Vec2 target, int initNum) {
  panel = std::move(hit_panel);
  ballHitText->SetText(std::to_string(num));
  ballHazureText->SetText(std::to_string(num));
  Node().place.SetAnchored(start);
  MoveTo(&Node(), target, 0.5f).Then({this, [this] {
                                        FadeTo(ballCanvasGroup, 1, 0.3f);
                                        effectNumOpen->SetActive(true);
                                      }});
  MoveTargetBall(initNum);
}

// The hop takes 0.4 + 0.1 s, as long as the travel in Init. Ball 4 hops sideways at random; of the
// others, even ones go by -100 in y and odd ones by +100.
void BingoBall::MoveTargetBall(int initNum) {
  constexpr int kSideways = 4;
  const Vec2 way = initNum == kSideways ? Vec2{Service<Random>().Range(0, 2) == 0 ? -1.f : 1.f, 0}
                                        : Vec2{0, initNum % 2 == 0 ? -1.f : 1.f};
  Sequence(this)
      .Append(MoveTo(childRect, way * ballJumpHeight, 0.4f).With(Ease::OutSine))
      .Append(MoveTo(childRect, {}, 0.1f));
}

Routine BingoBall::HitBall() {
  effectColorChange->SetActive(true);
  effectSlide->SetActive(false);
  co_await Seconds(1);
  ballImage->SetSprite("bingo_ball_1");
  ballHitText->Node().SetActive(true);
  ballHazureText->Node().SetActive(false);
}

Routine BingoBall::LoseBall() {
  co_await Seconds(0.6f);
  effectCrush->SetActive(true);
  FadeTo(ballCanvasGroup, 0, 0.3f);
}

void BingoBall::MovePanel(int cardSize, float animTime) {
  constexpr float ballSmallScale[] = {0.7f, 0.6f, 0.5f};
  if (!panel) return;
  const float scale = ballSmallScale[Bingo::SizeIndex(cardSize)];
  // The panel may hang under another parent, so its world position is converted to the space of
  // this ball's parent.
  MoveLocalTo(&Node(), Node().Parent()->place.FromWorld(panel->Node().place.World()), animTime)
      .Then({this, [this] { ballCanvasGroup->SetAlpha(0); }});
  ScaleTo(&Node(), {scale, scale}, animTime);
  // Up for half of animTime and back for the other half, landing as the flight ends.
  MoveToY(childRect, ballJumpHeight, animTime / 2).Looping(2, Loop::ThereAndBack);
}

}  // namespace velumen
