/*
 * Poses a model and draws its parts as one mesh. Whatever changes the pose, be it the animator,
 * steering or a new origin, ends in `Moved`, which marks the pose stale and asks for a new mesh.
 * `Pose` then works out values and joints once, for whoever needs them first: the mesh, a
 * parameter or the bones.
 */
#include "engine/figures/Figure.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<Figure> registered;

}  // namespace

void Figure::Build() {
  animator = Node().Add<Animator>();
  animator->OnMoved.Add(this, &Figure::Moved);
}

void Figure::CopyLook(const Component& original) {
  Graphic::CopyLook(original);
  const auto& from = static_cast<const Figure&>(original);
  SetOrigin(from.origin, from.unit);
  SetModel(from.model);
}

void Figure::SetModel(SharedFigureModel to) {
  // Bones know their part by its number in the old model, so they cannot outlast it.
  for (const Following& following : std::exchange(bones, {})) {
    if (following.bone) following.bone->Destroy();
  }
  model = std::move(to);
  steering.assign(model ? model->rig.parameters.size() : 0, {});
  if (!model) return animator->Use(nullptr, "");
  const AnimationSet& animations = model->rig.animations;
  // The pointer to the animations shares ownership of the whole model, which thus lives as long as
  // the animator holds them.
  animator->Use({model, &animations}, animations.Find("idle") ? "idle" : "idle_basic");
}

void Figure::SetOrigin(Vec2 point, float unit_length) {
  origin = point;
  unit = unit_length;
  Moved();
}

float Figure::Parameter(std::string_view name) {
  if (!HasParameter(name)) return 0;
  Pose();
  return values[*model->rig.FindParameter(name)];
}

void Figure::Steer(std::string_view parameter, float times, float plus) {
  const std::optional<int> index = model ? model->rig.FindParameter(parameter) : std::nullopt;
  const Steering to{times, plus};
  // An unchanged steering does not count as a move, so a figure steered alike in each frame can
  // come to rest. A value that is not finite is dropped, as the clamp in `Pose` would not stop a
  // NaN.
  if (index && std::isfinite(times + plus) && std::exchange(steering[*index], to) != to) Moved();
}

Ref<Object> Figure::Bone(std::string_view name) {
  const std::optional<int> part = model ? model->rig.FindPart(name) : std::nullopt;
  if (!part) return nullptr;
  for (const Following& following : bones) {
    // If the bone has been destroyed meanwhile, a new one is made.
    if (following.part == *part && following.bone) return following.bone;
  }
  bones.push_back({*part, Node().AddChild(std::string(name))});
  PlaceBones();
  return bones.back().bone;
}

void Figure::Moved() {
  pose_is_stale = true;
  MeshChanged();
  if (!bones.empty()) PlaceBones();
}

void Figure::Pose() {
  // Needs a model, which the callers make sure of.
  if (!std::exchange(pose_is_stale, false)) return;
  const std::span<const float> animated = animator->Values();
  values.assign(animated.begin(), animated.end());
  for (std::size_t i = 0; i < steering.size(); ++i) {
    const Rig::Parameter& parameter = model->rig.parameters[i];
    // Steering covers the parameters, which are the first channels; those of the parts stay as
    // animated.
    values[i] = std::clamp(values[i] * steering[i].times + steering[i].plus, parameter.least, parameter.most);
  }
  model->rig.Pose(values, joints);
}

void Figure::PlaceBones() {
  Pose();
  const Matrix to_object = ToObject(Node().place.Bounds());
  for (const auto& [part, bone] : bones) {
    const Matrix matrix = to_object.Times(joints[part].matrix);
    const Vec2 at = matrix.Map(model->rig.parts[part].pivot);
    if (!bone || !std::isfinite(at.x + at.y)) continue;
    bone->place.SetLocal(at);
    bone->place.SetAngle(std::atan2(matrix.b, matrix.a) * 180 / std::numbers::pi_v<float>);
  }
}

Matrix Figure::ToObject(const Rect& bounds) const {
  const auto placing = [](Vec2 point, Vec2 at, float scale) {
    // Flips y, which points down in the model, and shifts so that `point` lands on `at`. With
    // origin (0, 20) and unit 0.5, the model's (100, 0) comes to (50, 10).
    return Matrix::Scaling({scale, -scale}, at - point * Vec2{scale, -scale});
  };
  if (bounds.IsEmpty()) return placing(origin, {}, unit);
  const Rect& view = model->rig.view;
  return placing(view.Centre(), bounds.Centre(),
                 std::min(bounds.Width() / view.Width(), bounds.Height() / view.Height()));
}

void Figure::BuildMesh(Mesh& mesh, const Rect& bounds) {
  if (!model) return;
  Pose();
  const Matrix to_object = ToObject(bounds);
  for (std::size_t part = 0; part < joints.size(); ++part) {
    const Cutout& cutout = model->cutouts[part];
    if (cutout.quads.empty() || !(joints[part].alpha > 0)) continue;
    const Matrix matrix = to_object.Times(joints[part].matrix);
    mesh.Use(cutout.texture);
    // A copy, because the cutouts belong to all who show this model.
    for (Quad quad : cutout.quads) {
      for (Vertex& corner : quad) {
        corner.at = matrix.Map(corner.at);
        corner.color.a = joints[part].alpha;
      }
      mesh.Add(quad);
    }
  }
}

}  // namespace velumen
