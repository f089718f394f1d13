#pragma once

#include "game/data/StoryType.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class RewardLight;

/// What the first reading of a story or a comic has brought. In auto mode it closes by itself.
class StoryFirstReadingWindow : public QxWindow {
 public:
  /// `closed` comes as it begins to close.
  void Init(StoryType type, int id, Callback<> closed);

 private:
  Link<RewardLight> prize{this, "prize"};
  Link<Label> itemText{this, "itemText"};
};

}  // namespace velumen
