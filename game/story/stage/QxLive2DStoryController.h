#pragma once

#include <span>

#include "game/resources/characters/Live2DControllerQx.h"
#include "game/story/StoryCommands.h"
#include "game/story/stage/StorySingleController.h"

namespace velumen {

/// The group "Live2D": the figures that move and speak.
class QxLive2DStoryController : public StorySingleController {
 public:
  void PlayCommand(const StoryCommand& command) override;

  /// These step to the front and the others into the shade. If none of them is there, all are lit.
  void LightSpeakers(std::span<const std::string> names);

  StageRegistry<Live2DControllerQx> dict;

 private:
  void Play(const Live2DCommandType::Show& show);
  void Play(const Live2DCommandType::Move& move);
  void Play(const Live2DCommandType::Anim& anim);
  void Play(const Live2DCommandType::Expression& expression);
  void Play(const Live2DCommandType::Scale& scale);
  void Play(const Live2DCommandType::Layer& layer);
  void Play(const Live2DCommandType::Close& close);
  void Play(const Live2DCommandType::AllClose& close);
  void FadeAway(const Ref<Live2DControllerQx>& model, float time) const;

  Setting<Color> shade{this, "shade"};
};

}  // namespace velumen
