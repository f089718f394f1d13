/*
 * Draws the radar chart from meshes built in code. `Build` makes the fixed web once, and `Show`
 * takes a new state, fills the plates and draws the shapes. An animation then redraws the same
 * state with points moved part of the way, so `Show` has to come before it. Values become
 * positions through `RadarScale`, and edges follow its clockwise order, because axis numbers do
 * not run round the chart.
 */
#include "game/minichara/growth/chart/RadarChartViewController.h"

#include <cmath>

#include "engine/draw/Image.h"
#include "engine/draw/WorldSprite.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/Names.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/minichara/data/MiniFacts.h"

namespace velumen {
namespace {

const Registered<RadarChartViewController> registered;

using ChartPoints = std::array<Vec2, RadarScale::kAxes>;

/// Its edges fade out, so that it has no steps.
void AddLine(Mesh& mesh, Vec2 from, Vec2 to, float width, Color color) {
  const float length = std::hypot(to.x - from.x, to.y - from.y);
  // Two points that coincide give no direction, and the division by `length` below would fail.
  if (length < 0.01f) return;
  const Vec2 side = Vec2{from.y - to.y, to.x - from.x} * (1 / length);
  const auto strip = [&](float a, Color at_a, float b, Color at_b) {
    mesh.Add({{{from + side * a, {}, at_a},
               {to + side * a, {}, at_a},
               {to + side * b, {}, at_b},
               {from + side * b, {}, at_b}}});
  };
  // A width of 2 gives a solid core from -0.5 to 0.5 and a fade to nothing at 1.7 on either side.
  // A width of 1 has no core left and consists of the two fades.
  const float half = width / 2 - 0.5f, soft = half + 1.2f;
  strip(-soft, color.WithAlpha(0), -half, color);
  strip(-half, color, half, color);
  strip(half, color, soft, color.WithAlpha(0));
}

template <class Draw>
void EachEdge(const ChartPoints& points, Draw draw) {
  // The modulo closes the ring: the last edge runs from axis 1 back to axis 0.
  const auto& order = RadarScale::kClockwise;
  for (std::size_t i = 0; i < order.size(); ++i)
    draw(points[order[i]], points[order[(i + 1) % order.size()]]);
}

void AddPolygon(Mesh& mesh, const ChartPoints& points, Color fill, Color edge) {
  // A fan of triangles round the middle. Since the points lie on spokes from there, this also
  // fills shapes that are dented inwards. The edges come second so that they lie on the fill.
  EachEdge(points, [&](Vec2 a, Vec2 b) { mesh.AddTriangle({{}, {}, fill}, {a, {}, fill}, {b, {}, fill}); });
  EachEdge(points, [&](Vec2 a, Vec2 b) { AddLine(mesh, a, b, 2, edge); });
}

void AddDashes(Mesh& mesh, const ChartPoints& points, Color color) {
  constexpr float kDash = 12;
  EachEdge(points, [&](Vec2 a, Vec2 b) {
    // An edge of 40 gets 3 dashes at steps of 13.3, each drawn over the middle 60 percent, about 8
    // long. At least one is counted, so an edge of no length does not divide by zero; `AddLine`
    // then skips it.
    const int count = std::max(1, static_cast<int>(std::hypot(b.x - a.x, b.y - a.y) / kDash));
    const Vec2 step = (b - a) * (1.0f / static_cast<float>(count));
    for (int i = 0; i < count; ++i, a = a + step) AddLine(mesh, a + step * 0.2f, a + step * 0.8f, 2, color);
  });
}

}  // namespace

std::string AsGain(const std::string& text, bool is_gain) {
  return is_gain ? "<color=#FFB454>" + text + "</color>" : text;
}

// Papers with ever wider holes, as the other charts have them.
void RadarChartViewController::Build() {
  Mesh mesh;
  ChartPoints ring;
  const Color outer = StyleColor("nightDark"), inner = StyleColor("nightLight"), gold = StyleColor("gold");
  // The largest comes first, because each smaller polygon is laid over the middle of those before
  // it. The share also mixes the colour, from 0.8 of the way to `outer` at the rim down to 0.2 in
  // the centre.
  for (const float share : {1.0f, 0.75f, 0.5f, 0.25f}) {
    for (int axis = 0; axis < RadarScale::kAxes; ++axis) ring[axis] = RadarScale::OuterEnd(axis) * share;
    AddPolygon(mesh, ring, inner + (outer - inner) * (share * 0.8f), gold.WithAlpha(share == 1 ? 1 : 0.12f));
  }
  for (int axis = 0; axis < RadarScale::kAxes; ++axis)
    AddLine(mesh, {}, RadarScale::OuterEnd(axis), 1, gold.WithAlpha(0.3f));
  web->Add<Shape>()->SetMesh(std::move(mesh));
  shapes->Add<Shape>();
}

void RadarChartViewController::Show(const State& to) {
  // A running animation reads `state` at each step, so left alive it would go on moving the shapes
  // of the new state.
  animation.Kill();
  state = to;
  for (int axis = 0; axis < RadarScale::kAxes; ++axis) ShowPlate(axis);
  Draw(PointsOf(state.before), PointsOf(state.after));
}

void RadarChartViewController::ShowPlate(int axis) {
  const int before = state.before[axis], after = state.after[axis], cap = state.cap_after[axis];
  // `rose` is true for any difference, so a lower value would be marked as well.
  const bool rose = after != before, is_parameter = axis < kMiniParams;
  std::string text = AsGain(Format(is_parameter ? "{0}" : "Lv.{0}", after), rose);
  if (is_parameter && state.shows_caps_in_text)
    text += "/" + AsGain(std::to_string(cap), cap != state.cap_before[axis]);
  parameterPointTexts[axis]->SetText(text);
  parameterMaxObjects[axis]->SetActive(after >= cap);
  plates[axis]->Child("lit")->SetActive(axis == state.selected);
  // With an axis selected, only that one gets the bright dot. With none selected (-1), the axes
  // that changed get it.
  points[axis]->SetSprite(axis == state.selected || (state.selected < 0 && rose) ? "dot_on" : "dot_lit");
  points[axis]->SetColor(StyleColor(after >= cap ? "coral" : "untinted"));
  if (!is_parameter) return;
  const auto rank_of = [](int value) { return DataManager::global_info().GetMissionKyaraRankByParam(value); };
  parameterRankTexts[axis]->SetText(
      AsGain(DataManager::GetKyaraRankStr(rank_of(after)), rank_of(after) != rank_of(before)));
}

RadarChartViewController::Points RadarChartViewController::PointsOf(const Values& values) const {
  // The last entry is the cap of the leader skill, and it sets the scale for both skill axes.
  // Before, after and caps share this one scale, so their shapes can be compared.
  const RadarScale scale = RadarScale::For(state.cap_after.back());
  Points placed;
  for (int axis = 0; axis < RadarScale::kAxes; ++axis)
    placed[axis] = scale.GetGraphPointPositionVec(axis, static_cast<float>(values[axis]));
  return placed;
}

void RadarChartViewController::Animate(bool from_centre) {
  constexpr float kGrowTime = 1;
  // From the centre, both shapes grow together. Otherwise `from` equals the earlier point, so the
  // before shape stands still and only the after shape moves away from it.
  const auto step = [=, this](float way) {
    Points before = PointsOf(state.before), after = PointsOf(state.after);
    for (int axis = 0; axis < RadarScale::kAxes; ++axis) {
      const Vec2 from = from_centre ? Vec2() : before[axis];
      after[axis] = from + (after[axis] - from) * way;
      before[axis] = from + (before[axis] - from) * way;
    }
    Draw(before, after);
  };
  // Replaces at once the finished shapes that `Show` has drawn, so that they are not seen until
  // the first tick.
  step(0);
  animation = Count(0, 1, kGrowTime, {this, step});
}

void RadarChartViewController::Draw(const Points& before, const Points& after) {
  const Color cream = StyleColor("cream"), amber = StyleColor("amberDeep");
  Mesh mesh;
  if (state.cap_after != state.cap_before) AddDashes(mesh, PointsOf(state.cap_after), amber);
  AddPolygon(mesh, PointsOf(state.cap_before), cream.WithAlpha(0.1f), cream.WithAlpha(0));
  AddDashes(mesh, PointsOf(state.cap_before), StyleColor("creamSoft"));
  // The after shape goes under the before shape, so what stays visible of it is the gain. At the
  // start of an animation from before, both are equal and it is left out.
  if (after != before) AddPolygon(mesh, after, amber.WithAlpha(0.85f), amber);
  AddPolygon(mesh, before, StyleColor("lampDeep").WithAlpha(0.85f), cream);
  shapes->Find<Shape>()->SetMesh(std::move(mesh));
  for (int axis = 0; axis < RadarScale::kAxes; ++axis) points[axis]->Node().place.SetAnchored(after[axis]);
}

}  // namespace velumen
