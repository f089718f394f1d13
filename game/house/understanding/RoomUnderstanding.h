#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;
class Label;
class RikaidoWindow2;

/// How well the player understands (rikaido) the wizard whom he visits: a cup that five raises fill. Touches
/// raise it three times in a period, over all wizards; chances that lie about in the house give raises back.
class RoomUnderstanding : public Component {
 public:
  /// As the records have it, at once.
  void Show();
  /// After a touch whose voice raises.
  void AddRikaido();
  /// Fetches the rooms anew when the period is over.
  void StartCountDown();
  /// The visit is over.
  void Stop();
  void OnPause(bool paused) override;

  /// A touch was counted, refused or lost.
  Event<> OnTouchAnswered;
  /// While it is set, a tap on the cup goes here.
  Callback<> OnTapInTutorial;

 private:
  Task Raise();
  Task FillCup();
  void ShowRaises();
  void OnTapRikaido();
  Task CountDownResetTime();
  Task APIUpdateRemainTime();

  Link<Image> rikaidoImage{this, "tea"};
  Link<Object> rikaidoIcon{this, "rikaidoIcon"}, rikaidoMaxIcon{this, "rikaidoMaxIcon"};
  Links<Image> rikaidoMiniIcons{this, "raise"};
  Link<Label> countText{this, "understandingCount"}, resetTimeText{this, "resetTime"};
  Link<Label> resetChanceCountText{this, "chances"};
  Link<RikaidoWindow2> rikaidoWindow{this, "rikaidoWindow"};
  TemplateLink rikaidoSlidePar{this, "raiseEffect"};
  Operation tap{this, "OnTapRikaido", &RoomUnderstanding::OnTapRikaido};

  std::vector<Ref<Object>> nadeParList;
  Running raising, rikaidoSeq, count_down, refreshing;
  Tween glimpse;
};

}  // namespace velumen
