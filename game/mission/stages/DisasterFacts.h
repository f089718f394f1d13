#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/missions/MissionSelectInfo.h"

namespace velumen {

class Image;
class Label;

/// A Disaster's rank, its position and the time that it still stays, for the list and the last question.
class DisasterFacts : public Component {
 public:
  void Show(const MissionSelectInfo::YakusaiInfo& disaster);
  /// As the clock has last shown it.
  bool IsTimeUp() const { return is_time_up; }

  /// "02:15:09", without the days; red in the last ten minutes.
  static std::string ClockText(TimeSpan left);
  /// Its button leads home.
  static void ShowTimeLimitWindow(const char* title_key, const char* text_key, bool back_key_closes);

 private:
  Task CountDown(DateTime end);

  Link<Object> rankBadge{this, "rankBadge"};
  Link<Label> rankText{this, "rankText"}, timeText{this, "timeText"};
  Link<Image> positionImage{this, "position"};
  bool is_time_up = false;
};

}  // namespace velumen
