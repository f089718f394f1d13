/*
 * Declares the bingo screen's handlers and its little state. What it shows is derived from the
 * shared card data at each refresh; besides its links, the object keeps just the entry time and
 * the size of the multi roll. The Operation fields name the handlers for taps, and the three kinds
 * of roll meet in ShowConfirmWindow, which leads to Roll.
 */
#pragma once

#include "engine/draw/Sprite.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"

namespace velumen {

// Named only, since this header holds these types through Link and Ref; code that calls into them
// needs their own headers.
class BingoAnimationController;
class BingoNumSelectController;
class CanvasGroup;
class EventCostWindow;
class FadingPanel;
class Image;
class InputField;
class Label;
class PresentItem;
class StallButton;

/// The bingo stall: the player's card, and the buttons that roll.
class EventBingoController : public Component {
 public:
  /// The player's card has just been fetched.
  void Init(Sprite topBg);

 private:
  void RefreshBingoTop();
  void InitEventBase();
  void InitCardDescription();
  void InitPlayButton();
  // Called with false for unfinished cards too, because it also hides the headers and sets up the
  // play buttons.
  void CardComplete(bool isComplete);
  // Judged at accessTime, so the answer does not flip merely because a date passes while the
  // screen is open.
  bool IsBeforePeriodAndCurrentStageComplete() const;
  void ReleaseNewStage();

  void OnClickBingoPlay() { ShowConfirmWindow(1, false); }
  void OnClickMultiPlay() { ShowConfirmWindow(multiPlayCount, false); }
  void OnClickChosenPlay() { ShowConfirmWindow(1, true); }
  void ShowConfirmWindow(int playCount, bool isShowNumSelect);
  // Runs on after its caller returns. `window` stays up until the server has answered and is
  // dismissed only on success.
  Routine Roll(Ref<EventCostWindow> window, int playCount, bool isShowNumSelect);
  void GetSpecialReward();

  void OnClickNumSelect() { SwitchingSelectNumWindow(true); }
  void LeaveNumSelect() { SwitchingSelectNumWindow(false); }
  // True opens the choice of a number, false returns to the usual buttons. Roll passes false even
  // when no choice was open.
  void SwitchingSelectNumWindow(bool show);
  void OnClickStageDetail();
  void OnClickCardChange();
  void Close();
  void Test();

  Ref<Object> WinParent() const;

  Link<CanvasGroup> topCanvasGroup{this, "topCanvasGroup"};
  Link<Image> background{this, "background"};
  Link<BingoNumSelectController> numSelectController{this, "field"};
  Link<BingoAnimationController> animationController{this, "roll"};
  Link<Label> limitText{this, "limitText"}, costItemText{this, "costItemText"},
      nokoriText{this, "nokoriText"};
  Link<StallButton> cardDetailButton{this, "cardDetailButton"}, stageDetailButton{this, "stageDetailButton"};
  Link<StallButton> bingoPlayButton{this, "bingoPlayButton"}, bingoPlay5Button{this, "bingoPlay5Button"};
  Link<StallButton> numSelectButton{this, "numSelectButton"}, confirmButton{this, "confirmButton"};
  Link<Object> playButtons{this, "playButtons"}, numSelectParent{this, "numSelectParent"};
  Link<FadingPanel> defaultUIGroup{this, "defaultUIGroup"}, confirmUIGroup{this, "confirmUIGroup"};
  Link<Object> panelSelectObj{this, "panelSelectObj"};
  Link<Object> completeHeaderObj{this, "completeHeaderObj"}, clearCardHeaderObj{this, "clearCardHeaderObj"};
  Link<Object> specialRewardObj{this, "specialRewardObj"},
      getStampSpecialReward{this, "getStampSpecialReward"};
  Link<PresentItem> specialItem{this, "specialItem"};
  Link<Object> debugObj{this, "debugObj"};
  Link<InputField> testStageField{this, "testStageField"}, testCardField{this, "testCardField"};
  Operation play{this, "OnClickBingoPlay", &EventBingoController::OnClickBingoPlay};
  Operation play_many{this, "OnClickMultiPlay", &EventBingoController::OnClickMultiPlay};
  Operation play_chosen{this, "OnClickChosenPlay", &EventBingoController::OnClickChosenPlay};
  Operation choose{this, "OnClickNumSelect", &EventBingoController::OnClickNumSelect};
  Operation leave_choice{this, "LeaveNumSelect", &EventBingoController::LeaveNumSelect};
  Operation stages{this, "OnClickStageDetail", &EventBingoController::OnClickStageDetail};
  Operation cards{this, "OnClickCardChange", &EventBingoController::OnClickCardChange};
  Operation close{this, "Close", &EventBingoController::Close};
  Operation test{this, "Test", &EventBingoController::Test};

  DateTime accessTime;  // stages count as open by the moment at which the screen was entered
  // Worked out by InitPlayButton at each refresh and quoted in the multi button's caption, so a
  // tap rolls the number shown.
  int multiPlayCount = 0;
};

}  // namespace velumen
