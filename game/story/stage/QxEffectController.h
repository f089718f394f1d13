#pragma once

#include <functional>

#include "game/story/StoryCommands.h"
#include "game/story/stage/StorySingleController.h"

namespace velumen {

class Live2DControllerQx;
class StoryImage;

/// The group "Effect": weather over the stage, marks over heads, shakes and hops. An effect's file gives the
/// picture of its particles, and `<QxEffectController/>` has the ways in which they move.
class QxEffectController : public StorySingleController {
 public:
  /// Only a shake of the whole stage takes time.
  Routine PlayWaitCommand(StoryCommand command) override;
  void DeleteAllParticle();
  /// Takes the marks off its head.
  static void StopCharaEffect(const Object& target);

  // Whoever has the stage says how to find what is on it. What is left out is never found.
  std::function<Ref<Live2DControllerQx>(const std::string&)> GetLive2dController;
  std::function<Ref<StoryImage>(const std::string&)> GetStoryImage, GetKyara;
  std::function<void(const std::string&)> HighlightChara;
  Ref<Object> live2d_root, chara_root, image_root;

 private:
  /// The root of an effect.
  class Effect : public Component {};

  void Play(const EffectCommandType::Show& show);
  void Play(const EffectCommandType::Stop& stop);
  void Play(const EffectCommandType::CharaShake& shake);
  void Play(const EffectCommandType::CharaJump& jump);
  void Play(const EffectCommandType::Vibration&);
  void Play(const EffectCommandType::ScreenEffect&) {}
  void Play(const QxEffectCommandType::ForceChangeLayer& change);
  Ref<Object> Make(const std::string& name, const Ref<Object>& parent);
  Ref<Object> FindPicture(const std::string& name) const;

  StageRegistry<Effect> dict;
  TemplateLink mark{this, "mark"}, falling{this, "falling"}, rain{this, "rain"}, storm{this, "storm"},
      rising{this, "rising"}, mist{this, "mist"}, flash{this, "flash"}, fireworks{this, "fireworks"},
      twinkling{this, "twinkling"}, elevator{this, "elevator"};
};

}  // namespace velumen
