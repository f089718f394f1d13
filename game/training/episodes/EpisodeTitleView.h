#pragma once

#include "engine/time/Routine.h"
#include "game/training/turn/TurnPanel.h"

namespace velumen {
class Label;
}

namespace velumen::Ikusei {

/// The plate with an episode's title, and the banner that says it is being skipped.
class EpisodeTitleView : public Component {
 public:
  /// An empty one leaves the text that it had.
  Task Show(std::string text);
  void Hide();
  void SetEnableSkipBanner(bool isEnable);

 private:
  Link<Object> frame{this, "frame"};
  Link<Label> title{this, "title"};
  Link<TurnPanel> skipBanner{this, "skipBanner"};
  Tween titleMoveSeq;
};

}  // namespace velumen::Ikusei
