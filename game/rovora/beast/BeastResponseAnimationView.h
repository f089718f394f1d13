#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/beast/BeastResponseConstantData.h"

namespace velumen {

class BeastStand;
class Image;
class Particles;

/// The beast in its nest, and its reactions: a motion, a balloon or an effect, a hop, and sounds. The
/// template is `BeastNest`.
class BeastResponseAnimationView : public Component {
 public:
  using AnimationState = BeastResponseConstantData::AnimationState;

  /// Loads the figure and all that its reactions need, and shows it.
  Task Show(BeastId beast);
  /// Over when the last sound has begun, at once for a name that it doesn't know. The balloon and the effect
  /// stay until `PlayEndAnimation`.
  Task PlayResponseAnimation(std::string motionName);
  Task PlayAnimation(BeastResponseConstantData::Reaction reaction);
  Task PlayEndAnimation();
  /// One of the short reactions, from its beginning to its end.
  Task PlayMiniBeastAnimation();

 private:
  /// The beast keeps its mood for as long as the player reads.
  Task RepeatMotion(std::string motion);
  void OpenBalloon(const std::string& picture);
  void PlayBeastResponseTweenAnimation(const BeastResponseConstantData::Move& move);
  Ref<Particles> GetParticleObject(AnimationState state) const;

  Link<BeastStand> stand{this, "beast"};
  Link<Image> balloon{this, "balloon"};
  Link<Particles> sweat{this, "sweat"}, hearts{this, "hearts"}, notes{this, "notes"},
      glitter{this, "glitter"};
  Tween _playingSequence, balloon_motion;
  Running repeating;
};

}  // namespace velumen
