/*
 * Draws parameter values as a polygon with one corner per axis, and animates it. Both diagrams
 * take their outline from `FanOf`, and `DiagramOrder` ties each axis to its labels and pictures.
 * `ParamDiagram` grows a single polygon together with its mask, then lets numbers and rank letters
 * alternate until it is hidden. `ParamBonusDiagram` keeps a fixed polygon for the current values
 * and moves a second one towards a result; call its `Show` first, since that sets the values the
 * result is compared with and grows from.
 */
#include "game/training/results/diagrams/ParamDiagram.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/results/diagrams/ParamPartResultEffect.h"
#include "game/training/results/diagrams/PolygonRenderer.h"

namespace velumen::Ikusei {
namespace {

const Registered<ParamDiagram, ParamBonusDiagram> registered;

using IkuseiUtil::DiagramOrder;

/// Clockwise from the top.
constexpr Vec2 kAxisEnds[] = {
    {0, 190}, {180.7f, 58.7f}, {111.7f, -153.7f}, {-111.7f, -153.7f}, {-180.7f, 58.7f}};
constexpr float kGrowTime = 1;

/// A value of 0 still stands a little way out, so that the polygon is never a mere point.
Vec2 RimPoint(std::size_t axis, const ParamValue& param) {
  constexpr float kLeast = 0.05f;
  // The cap is at least 1, because the next line divides by it.
  const int cap = std::max(1, IkuseiUtil::MaxParamValue());
  // Values beyond the cap stay on the rim. With a cap of 1000, a value of 500 gives a share of 0.5
  // and a factor of 0.05 + 0.95 * 0.5 = 0.525, so the top corner stands at 99.75 of 190.
  const float share = static_cast<float>(std::clamp(param.GetVal(DiagramOrder[axis]), 0, cap)) / cap;
  return kAxisEnds[axis] * (kLeast + (1 - kLeast) * share);
}

// The centre comes first, then the rim from the last axis back to the first, then the first rim
// point again. Five axes make seven points and so five triangles; without the repeated point the
// wedge between the first and last axis would stay open.
std::vector<Vec2> FanOf(const ParamValue& param) {
  std::vector<Vec2> points{{}};
  for (std::size_t axis = DiagramOrder.size(); axis-- > 0;) points.push_back(RimPoint(axis, param));
  points.push_back(Vec2(points[1]));
  return points;
}

}  // namespace

void ParamDiagram::Show(const ParamValue& param) {
  growing.Kill();
  // `param` is captured by value, because the tween goes on calling this after `Show` has
  // returned.
  const auto draw = [this, param](float way) {
    polygon->SetVertices(FanOf(param * way));
    maskPolygon->SetVertices(polygon->Vertices());
  };
  // Drawn at once, so that no outline from an earlier call is seen before the first step of the
  // tween.
  draw(0);
  growing = Count(0, 1, kGrowTime, {this, draw}).With(Ease::OutExpo);
  for (std::size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    const int value = param.GetVal(DiagramOrder[axis]);
    num[axis]->SetText(std::to_string(value));
    // Ranks count from 1 and the pictures from 0.
    rankImage[axis]->SetSprite(rankSprite.at(ToInt(IkuseiUtil::GetParamRank(value)) - 1));
  }
  Alternate(true);
}

// Also runs whenever the component is disabled. `alternating` loops without end, so it has to be
// killed here.
void ParamDiagram::Hide() {
  growing.Kill();
  alternating.Kill();
  polygon->SetVertices({});
  maskPolygon->SetVertices({});
  paramPartResultEffect->Clear();
}

void ParamDiagram::ShowParamPartResultEffect(const std::vector<MedalId>& beforeTurnMedalIds,
                                             const std::vector<MedalId>& currentMedalIds) {
  paramPartResultEffect->Show(beforeTurnMedalIds, currentMedalIds);
}

void ParamDiagram::SetMask(bool on) { maskPolygon->Node().SetActive(on); }

// One round lasts 2.6 + 0.4 + 2.6 + 0.4 = 6 seconds and ends with the alpha it began with, so the
// loop repeats without a jump. The old sequence is killed before the alpha is set, or it could
// overwrite it.
void ParamDiagram::Alternate(bool numbers_first) {
  constexpr float kStays = 2.6f, kFades = 0.4f;
  const float first = numbers_first ? 1 : 0;
  const Callback<float> show{this, &ParamDiagram::SetNumberAlpha};
  alternating.Kill();
  SetNumberAlpha(first);
  alternating = Sequence(this)
                    .Wait(kStays)
                    .Append(Count(first, 1 - first, kFades, show))
                    .Wait(kStays)
                    .Append(Count(1 - first, first, kFades, show))
                    .Looping(-1);
}

// The two alphas add up to 1: numbers at 0.3 mean letters at 0.7.
void ParamDiagram::SetNumberAlpha(float alpha) {
  for (const Ref<Label>& number : num) number->SetAlpha(alpha);
  for (const Ref<Image>& letter : rankImage) letter->SetAlpha(1 - alpha);
}

// Only numbers in full view give way to letters. During a fade, say at 0.5, a tap brings the
// numbers back.
void ParamDiagram::OnClickParamFadeButton() { Alternate(num[0]->Alpha() < 0.99f); }

void ParamBonusDiagram::Show(const ParamValue& current) {
  growing.Kill();
  // Set before `SetText`, which compares against it; here every tip therefore gets the picture for
  // unchanged.
  currentParam = current;
  SetText(current);
  baseParamPolygon->SetVertices(FanOf(current));
  DrawBonus(current);
}

void ParamBonusDiagram::SetResultParam(const ParamValue& result) {
  // The earlier growth is brought to its end first, so that `drawn` is settled when it is captured
  // as the start of the new one.
  growing.Complete();
  SetText(result);
  // Start and gain are fixed when the lambda is made, as `DrawBonus` overwrites `drawn` at each
  // step. From 100 to 160, half way draws 130. The texts above show the result from the beginning.
  const auto draw = [this, from = drawn, gain = result - drawn](float way) { DrawBonus(from + gain * way); };
  growing = Count(0, 1, kGrowTime, {this, draw}).With(Ease::OutExpo);
}

void ParamBonusDiagram::SetText(const ParamValue& param) {
  for (std::size_t axis = 0; axis < DiagramOrder.size(); ++axis) {
    const int value = param.GetVal(DiagramOrder[axis]);
    maxImage[axis]->SetActive(value == IkuseiUtil::MaxParamValue());
    paramAmountPointText[axis]->SetText(std::to_string(value));
    paramRankText[axis]->SetText(IkuseiUtil::GetParamRankText(IkuseiUtil::GetParamRank(value)));
    // The comparison serves as the index: 0 for unchanged, 1 for changed.
    paramTipImage[axis]->SetSprite(paramTipSprite[value != currentParam.GetVal(DiagramOrder[axis])]);
  }
}

void ParamBonusDiagram::DrawBonus(const ParamValue& param) {
  // Remembers what is on display, which is where the next growth starts.
  drawn = param;
  bonusParamPolygon->SetVertices(FanOf(param));
  for (std::size_t axis = 0; axis < DiagramOrder.size(); ++axis)
    paramTipImage[axis]->Node().place.SetLocal(RimPoint(axis, param));
}

}  // namespace velumen::Ikusei
