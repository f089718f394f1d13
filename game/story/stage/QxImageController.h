#pragma once

#include "game/story/StoryCommands.h"
#include "game/story/stage/StoryImage.h"
#include "game/story/stage/StorySingleController.h"

namespace velumen {

/// The group "Image": backgrounds, paintings and props.
class QxImageController : public StorySingleController {
 public:
  void Build() override { StoryImage::AddWipeShader(); }
  void PlayCommand(const StoryCommand& command) override;

  StageRegistry<StoryImage> dict;
  /// The text box is to make way for a painting (true), or to come back.
  Event<bool> OnStill;

 private:
  void Play(const ImageCommandType::Show& show);
  void Play(const ImageCommandType::Move& move);
  void Play(const ImageCommandType::Shadow& shadow);
  void Play(const ImageCommandType::Scale& scale);
  void Play(const ImageCommandType::Change& change);
  void Play(const ImageCommandType::Layer& layer);
  void Play(const ImageCommandType::Close& close);
  void Play(const ImageCommandType::StillOn&) { OnStill.Fire(true); }
  void Play(const ImageCommandType::StillOff&) { OnStill.Fire(false); }
};

}  // namespace velumen
