#pragma once

#include "engine/draw/CanvasGroup.h"
#include "engine/templates/Link.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {

/// What a player can do while a battle is replayed: change its speed, skip it, and go on at its end.
class ReplayButtons : public Component {
 public:
  static constexpr float normalSpeedScale = 1, fastSpeedScale = 1.5f;
  /// From a skip to the moment when a tap goes on.
  static constexpr float kAfterSkip = 2.7f;

  /// By then the buttons are gone and the speed is normal; after a skip all cues are dropped, too.
  Event<> OnSkip, OnTouch;

  void OnDestroy() override { SetNormalSpeed(); }

  /// Below the Disaster's HP.
  void MoveDown();
  /// A skip is offered only while the replay runs: before, it would drop the set-up's cues.
  void Show(bool can_change_speed, bool can_skip);
  void HideSpeedAndSkipButton();
  void AwaitTouch() { touchScreen->SetActive(true); }

 private:
  void OnClickSpeedButton();
  void OnClickSkipButton();
  void OnClickTouchScreen();
  void SetNormalSpeed();

  Link<Object> touchScreen{this, "touchScreen"}, skipButton{this, "skipButton"};
  Link<QxButton> speedButton{this, "speedButton"};
  Link<CanvasGroup> buttons{this, "buttons"};
  PictureList speedSprites{this, "speedSprites"};
  Operation click_speed{this, "Speed", &ReplayButtons::OnClickSpeedButton};
  Operation click_skip{this, "Skip", &ReplayButtons::OnClickSkipButton};
  Operation click_screen{this, "Touch", &ReplayButtons::OnClickTouchScreen};
  bool isFast = false;
};

}  // namespace velumen
