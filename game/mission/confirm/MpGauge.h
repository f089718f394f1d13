#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"

namespace velumen {

class Image;
class Label;

/// The player's MP before a battle: a bar for each point, a second layer for those beyond the usual most, and
/// the time until the next. Between two answers it counts up by the server's clock.
class MpGauge : public Component {
 public:
  /// Shows the MP as they are now, and counts on from there.
  void Restart();
  /// So many of the topmost points blink.
  void SetBlinking(int points);

 private:
  void RefreshMp();
  Task Recover();

  Links<Image> mpBars{this, "bar"}, mpOverBars{this, "over"};
  Link<Label> mpText{this, "mpText"}, mpRecoverTimeText{this, "recoverTime"};
  Setting<std::string> time_key{this, "timeText"};
  int blinking = 1;
  Running recovering;
};

}  // namespace velumen
