#pragma once

#include <functional>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// A battle is a list of things that happen at fixed times. Each view plans its whole list at once:
//
//     PlayCues(this, {{21_f, [this] { PlayParticle(circle); }},
//                     {0.5f, is_win, [] { MissionUtil::PlaySE(MissionUtil::SENameWin); }}});
//
// A skip drops all that is planned. It does not stop tweens, so whatever reaches beyond a view is a cue and
// not the end of a tween.
namespace velumen {

/// Cut-ins are written in frames, 30 a second, whatever the display does.
constexpr float FrameTime(float frames) { return frames / 30; }
constexpr float operator""_f(unsigned long long frames) { return FrameTime(static_cast<float>(frames)); }

struct Cue {
  Cue(float at, std::function<void()> deed) : at(at), deed(std::move(deed)) {}
  Cue(float at, bool when, std::function<void()> deed) : at(at), when(when), deed(std::move(deed)) {}

  float at;  ///< seconds of game time from now
  bool when = true;
  std::function<void()> deed;
};

/// None comes inside this call, and none once the owner is gone. Equal times keep their order.
void PlayCues(Component* owner, const std::vector<Cue>& cues);

namespace MissionUtil {
void DelayedCall(float waitTime, Callback<> action);
void StopAllDelayedCall();
}  // namespace MissionUtil

}  // namespace velumen
