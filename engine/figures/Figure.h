#pragma once

#include "engine/animation/Animator.h"
#include "engine/draw/Graphic.h"
#include "engine/figures/FigureModel.h"

namespace velumen {

/// Shows a model as its animator poses it: a partner, a mini character, a Disaster, a beast, a place. It is
/// one graphic, with one order, colour and material for all its parts. With less than full alpha they show
/// through each other; film it with a camera to fade it as one.
///
/// If its object has a size, the model's view is fitted into that; else see `SetOrigin`.
class Figure : public Graphic {
 public:
  void Build() override;
  void CopyLook(const Component& original) override;

  /// It begins with the motion "idle" or "idle_basic", if it has one. Null shows nothing.
  void SetModel(SharedFigureModel to);
  const SharedFigureModel& Model() const { return model; }
  Ref<Animator> GetAnimator() const { return animator; }

  /// The point of the model that stands at the object's pivot, and how long one of the model's units is.
  void SetOrigin(Vec2 point, float unit = 1);

  // ---- Parameters. Steering one that the model lacks does no harm. ----

  bool HasParameter(std::string_view name) const { return model && model->rig.FindParameter(name); }
  /// As it is shown, within its range.
  float Parameter(std::string_view name);
  /// From now on it is what the animator says, `times` this, `plus` that.
  void Steer(std::string_view parameter, float times, float plus);
  void SetParameter(std::string_view name, float value) { Steer(name, 0, value); }

  /// A child object that stays at this part's pivot and turns with it: put there what the part is to carry.
  /// None if there is no such part.
  Ref<Object> Bone(std::string_view part);

 private:
  struct Steering {
    float times = 1, plus = 0;

    friend bool operator==(const Steering&, const Steering&) = default;
  };
  struct Following {
    int part;
    Ref<Object> bone;
  };

  void BuildMesh(Mesh& mesh, const Rect& bounds) override;
  Matrix ToObject(const Rect& bounds) const;
  void Moved();
  void Pose();
  void PlaceBones();

  SharedFigureModel model;
  Ref<Animator> animator;
  Vec2 origin;
  float unit = 1;
  std::vector<Steering> steering;  // by parameter
  std::vector<Following> bones;

  std::vector<float> values;
  std::vector<Rig::Joint> joints;
  bool pose_is_stale = true;
};

}  // namespace velumen
