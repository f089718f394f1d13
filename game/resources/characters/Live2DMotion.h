#pragma once

#include <string>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/data/tables/characters/CharacterHomeMotionTable.h"

namespace velumen {

class Live2DControllerQx;

/// Plays the poses that go with a voice. Put one beside whatever lets a model speak.
class Live2DMotion : public Component {
 public:
  static constexpr float live2d_anim_speed = 0.45f;
  /// In place of a motion: the model vanishes. In place of a blush: it works magic.
  static constexpr char live2d_face_command[] = "-1";

  /// Takes the place of the poses under way. Without a model only the events come.
  void PlayMotion(const std::string& voice, Ref<Live2DControllerQx> model, CardId card);
  void Stop() { timeline.Stop(); }
  static void PlayIdleMotion(const Ref<Live2DControllerQx>& model);

  Event<> OnVanish;
  Event<> OnMagic;

 private:
  using Step = CharacterHomeMotionTable::Info;

  Task Follow(std::vector<Step> steps, Ref<Live2DControllerQx> model);
  void Take(const Step& step, const Ref<Live2DControllerQx>& model);

  Running timeline;
  bool live2d_fade = false;  // it has vanished; the next pose, of whichever voice, brings it back
};

}  // namespace velumen
