#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/story/StoryCommand.h"

namespace velumen {
class QxEffectController;
class QxImageController;
}  // namespace velumen

namespace velumen::Ikusei {

class Live2dCharacterView;

/// An episode's pictures and effects, played as on a story's stage.
class EpisodeImageView : public Component {
 public:
  /// Effects find their figures there.
  void Initialize(const Ref<Live2dCharacterView>& figures);
  /// Its times are multiplied by `pace`: 0 gives the end state at once.
  void PlayCommand(const StoryCommand& command, float pace);
  Task PlayEffect(StoryCommand command);
  /// It goes on working out of view.
  void SetEpisodeSkip(bool skip) { Node().place.SetLocalX(skip ? 10000 : 0); }
  void Clear();

 private:
  Link<QxImageController> images{this, "images"};
  Link<QxEffectController> effects{this, "effects"};
};

}  // namespace velumen::Ikusei
