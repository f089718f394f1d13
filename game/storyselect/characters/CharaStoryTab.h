#pragma once

#include "engine/templates/Link.h"
#include "game/data/CharaId.h"

namespace velumen {

class StorySelectScreenController;
struct StorySource;

/// One of the four tabs of a character's stories.
class CharaStoryTab : public Component {
 public:
  /// `read_id`: the story of this tab that the player comes back from, or 0.
  virtual void Init(CharaId chara, int read_id) = 0;
  /// A story was read without leaving the screen.
  Event<> OnRead;

 protected:
  Ref<StorySelectScreenController> screenController() const;
  void OpenConfirmWindow(std::string text, const StorySource& source) const;
};

}  // namespace velumen
