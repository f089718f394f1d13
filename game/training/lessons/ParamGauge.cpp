/*
 * Draws one parameter as a rank letter and a bar that shows how far the value has come within that
 * rank. `Preview` stands alone and blinks until something stops it, while `Animate` goes on from
 * what `Show` has set up. All of them write the same bar through `SetValue`, and the one tween
 * `moving` holds whichever motion is under way.
 */
#include "game/training/lessons/ParamGauge.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiTexts.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

const Registered<ParamGauge> registered;

// With rank borders at 100 and 300, a value of 150 gives 0.25. A rank with no span above it counts
// as full, which also avoids a division by zero.
float ShareOfRank(int value) {
  const ParamRankType rank = IkuseiUtil::GetParamRank(value);
  const int lower = IkuseiUtil::GetCurrentRankBorder(rank),
            span = IkuseiUtil::GetNextRankBorder(rank) - lower;
  return span > 0 ? static_cast<float>(value - lower) / span : 1;
}

}  // namespace

std::vector<ParamChange> ByGain(std::vector<ParamChange> changes) {
  std::ranges::stable_sort(changes, std::greater(), &ParamChange::Gain);
  return changes;
}

void ParamGauge::Begin(ParamType type) {
  // A preview blinks without end, so it has to be stopped before the gauge serves another change.
  moving.Kill();
  Node().SetActive(true);
  paramIcon->SetSprite(IkuseiUtil::LessonPicture("lesson_", type));
  paramName->SetText(IkuseiUtil::GetParamName(type));
  bar->SetSprite(IkuseiUtil::LessonPicture("gauge_", type));
  growBar->SetFillAmount(0);
  numText->SetText("");
}

void ParamGauge::SetValue(int value) {
  leftScore->SetText(IkuseiUtil::GetParamRankText(IkuseiUtil::GetParamRank(value)));
  bar->SetFillAmount(ShareOfRank(value));
}

void ParamGauge::Preview(const ParamChange& change) {
  Begin(change.type);
  SetValue(change.after);
  const bool same_rank = IkuseiUtil::GetParamRank(change.before) == IkuseiUtil::GetParamRank(change.after);
  // `SetValue` has just filled the bar for the value after, so this must follow it. When the rank
  // changes, the old share belongs to another scale; the solid bar is then empty and only the
  // blinking one shows.
  bar->SetFillAmount(same_rank ? ShareOfRank(change.before) : 0);
  growBar->SetFillAmount(ShareOfRank(change.after));
  growBar->SetAlpha(1);
  moving = FadeTo(growBar, 0, 1).With(Ease::Linear).Looping(-1, Loop::ThereAndBack);
}

void ParamGauge::Show(const ParamChange& change) {
  Begin(change.type);
  SetValue(change.before);
  numText->SetText(Format(change.Gain() >= 0 ? "<color=#fbcb78>+{0}</color>" : "<color=#f45280>-{0}</color>",
                          std::abs(change.Gain())));
}

void ParamGauge::Animate(const ParamChange& change, float duration) {
  // Each step sets letter and bar together, so at a rank border the letter changes and the bar
  // starts again from empty. Icon, name and figures stay as `Show` left them.
  moving = Count(change.before, change.after, duration,
                 {this, [this](float value) { SetValue(static_cast<int>(value)); }})
               .With(Ease::Linear);
}

Vec2 ParamGauge::BarEnd() const {
  // Measured from the middle of the bar: at a width of 200 and a fill of 0.25 the end lies at x =
  // -50.
  return ToScreen(bar->Node(), {(bar->FillAmount() - 0.5f) * bar->Node().place.Size().x, 0});
}

}  // namespace velumen::Ikusei
