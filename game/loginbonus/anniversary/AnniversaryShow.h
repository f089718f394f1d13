#pragma once

#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Scope.h"
#include "engine/values/DateTime.h"
#include "game/loginbonus/Stagecraft.h"
#include "game/loginbonus/anniversary/AnniversaryRewardWindow.h"

namespace velumen {

class CanvasGroup;
class Label;

/// What the four anniversaries' presentations share: loading behind the curtain, sign and dates, tapping,
/// skipping, and the rewards at the end. Their templates end with an `AnniversaryFront`.
class AnniversaryShow : public Component {
 public:
  /// `ended` comes once, also after an error in the show; but not if the player is on his way to the title.
  void Init(Callback<> ended);

 protected:
  /// Behind the curtain, with fresh tables: the mini characters of the day.
  virtual std::vector<MissionCharaId> Cast() const = 0;
  /// Still behind the curtain; the cast is loaded.
  virtual void SetUp() = 0;
  virtual Task Play() = 0;

  /// Plays `part` to its end, or until `skipButton` is pressed; then all in `scope` stops and `was_skipped`
  /// is set.
  Task Skippable(Task part);
  /// Waits for a tap anywhere; the hint begins to flash after `hint_after` seconds.
  Task WaitTap(float hint_after = 0);
  /// The sign goes up to the top edge, and the date under it.
  void RaiseLogo(float seconds, float scale);
  void ShowDeadline(DateTime end_time, const char* pattern = "yyyy/MM/dd HH:mm");
  /// The day's plate comes down like a seal.
  void StampDay(const std::string& text);
  /// Until the player has closed it. Without rewards there is no window.
  Task ShowRewards(AnniversaryRewardWindow::Content content);
  static void PlaySe(std::string name);
  /// Pictures that repeat every 720, as if they had moved so far to the left.
  static void Scroll(const Ref<Object>& strip, float distance);

  Scope scope;
  bool was_skipped = false;

  Link<CanvasGroup> logo{this, "logo"};
  Link<CanvasGroup> deadline{this, "deadline"};
  Link<CanvasGroup> stamp{this, "stamp"};
  Link<Label> dayText{this, "dayText"};
  Link<QxButton> tapButton{this, "tapButton"};
  Link<QxButton> skipButton{this, "skipButton"};

 private:
  Task Run(Callback<> ended);

  Link<Label> deadlineText{this, "deadlineText"};
};

/// The tables may have changed for the occasion: fetches them anew. It fails with a dialog that leads to the
/// title.
Called MasterDataRefreshed();
Called CurtainClosed();

}  // namespace velumen
