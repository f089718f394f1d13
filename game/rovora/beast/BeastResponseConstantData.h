#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/base/Vec2.h"
#include "engine/time/Ease.h"
#include "game/rovora/tables/RovoraBeastTable.h"

namespace velumen {

/// What each of the beast's reactions shows and sounds, besides the motion of its figure.
namespace BeastResponseConstantData {

enum class AnimationState {
  Question,
  Surprise,
  NoComment,
  Cloudy,
  Sweat,
  Music,
  Heart,
  ManyHearts,
  Enjoy,
  Glitter,
  Idle,
  Out,
  None
};

/// So many hops, or one shake from side to side.
struct Move {
  int hops = 0;
  bool shakes = false;
  float distance = 0;
  float seconds = 0;         ///< of one way
  Ease ease = Ease::Linear;  ///< of the whole
};

struct Reaction {
  AnimationState state = AnimationState::None;
  std::string motion;
  std::string balloon;  ///< empty for none, as are the next two
  std::string effect;   ///< "{0}" is the name of the beast's size
  std::string sound;
  std::vector<float> sound_times;
  Move move;
  Vec2 effect_places[3];  ///< for a high, a middling and a low beast
};

std::span<const Reaction> Reactions();
/// `None` for a name that it doesn't know.
AnimationState ConvertAnimationState(std::string_view motion_name);
/// For `None` one that does nothing.
const Reaction& ReactionOf(AnimationState state);

std::string GetBeastEffectPrefabSizeName(BeastEffectSize size);
Vec2 GetBeastResponsePosition(AnimationState state, BeastEffectHeightType height);
/// These two take a class that there is not for the middling one.
float GetBeastBalloonResponsePosY(BeastEffectHeightType height);
Vec2 GetBeastShadowSize(BeastShadowSize size);

}  // namespace BeastResponseConstantData

}  // namespace velumen
