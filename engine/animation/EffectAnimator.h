#pragma once

#include "engine/animation/Animator.h"

namespace velumen {

/// An animator that moves objects of its template. Its states stand among its children; it begins with the
/// first, and each has a trigger of its own name.
///
///     <Object with="EffectAnimator">
///       <Image name="ring" sprite="magic_circle"/>
///       <EffectState name="appear" then="turn">
///         <EffectTrack target="ring" moves="scale" keys="0 0  0.3 1.1  0.5 1"/>
///       </EffectState>
///       <EffectState name="turn" loop="true">
///         <EffectTrack target="ring" moves="angle" keys="0 0  8 360" even="true"/>
///       </EffectState>
///     </Object>
///
/// `keys` are pairs of second and value. `moves`: x, y, scale, scaleX, scaleY, angle, alpha (of a canvas
/// group, else of a graphic) or active (0 or 1). What a state has no track for is as the template says.
class EffectAnimator : public Animator {
 public:
  enum class Moves { X, Y, Scale, ScaleX, ScaleY, Angle, Alpha, Active };
  struct Target {
    Ref<Object> object;
    Moves moves = Moves::X;

    friend bool operator==(const Target&, const Target&) = default;
  };

  void Build() override;

 private:
  void Moved() override;
  int ChannelFor(const Target& target, AnimationSet& set);

  std::vector<Target> targets;  // by channel
};

}  // namespace velumen
