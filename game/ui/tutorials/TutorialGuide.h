#pragma once

#include "engine/objects/Object.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"
#include "game/resources/characters/MiniKyaraAnimation.h"

namespace velumen {

class QxMiniKyara;

/// The mini character of a guided tutorial. It reads as false until it has entered, and for good if its
/// figure could not be had: the tutorial goes on without it.
class TutorialGuide {
 public:
  void Load(MissionCharaId id, Callback<> loaded);
  /// The first call puts it beyond the left edge of the screen, at this height.
  void Enter(const Ref<Object>& stage, float y);
  explicit operator bool() const { return static_cast<bool>(body); }

  Vec2 Position() const;
  void Play(MiniKyaraAnimation animation);
  Tween WalkTo(Vec2 place);
  /// Beyond the right edge.
  Tween RunOff();
  /// Just above whatever else is on its stage.
  void TakeOrder();

 private:
  MissionCharaId id = MissionCharaId::none;
  Ref<QxMiniKyara> body;
};

}  // namespace velumen
