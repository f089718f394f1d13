#pragma once

#include <string>

#include "engine/base/Vec2.h"
#include "engine/objects/Component.h"
#include "engine/sound/Sound.h"
#include "engine/time/Routine.h"
#include "game/data/CharaId.h"

namespace velumen {

class Live2DControllerQx;

/// The wizard at table, who follows the dish with the eyes. Without a model all deeds are harmless.
class CookingLive2DController : public Component {
 public:
  /// The model must be loaded. It fades in.
  void InitLive2D(CharaId chara, const std::string& file);
  void LookOff();
  /// How far the dish is from the finger.
  void SetLookFunctionPos(Vec2 offset);

  /// After 10 to 15 seconds the wizard shows that the dish is slow in coming.
  Routine BadMood();
  /// With the poses that go with that voice.
  Routine PlayVoiceAndAnimation(std::string voice);
  /// From its beginning, without them.
  void PlayVoice(const std::string& voice);

 private:
  Ref<Live2DControllerQx> live2d;
  CharaId saveCharaId{};
  Sound audioSource;
};

}  // namespace velumen
