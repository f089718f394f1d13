/*
 * Declares two windows: one in which the growth of a mini character is planned over two pages, and
 * a small one that takes a decision about a plan not yet sent. The members named with strings tie
 * layout objects and handlers to the class, and the plan itself is a plain member beside them.
 * Callers hand over callbacks instead of waiting for a result, so what happens next stays with
 * whoever opened the window.
 */
#pragma once

#include "engine/time/Routine.h"
#include "game/minichara/growth/GrowthPlan.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class KyokaOtherScreenController;
class KyokaParameterScreenController;
class Label;
class MiniStars;
class PartyMissionCard;
class QxTabButton;

/// Growth (kyoka) of one mini character: two tabs edit one `GrowthPlan`, which goes to the server whole.
class MiniCharaKyokaWindow : public QxWindow {
 public:
  /// Opens it. `closeAction` comes as it begins to close.
  void InitMiniCharaKyokaWindow(int chara_row_id, Callback<> closeAction);

 private:
  void Rebuild();
  void PlanChanged();
  void OnScreenTabButton(int tabId);
  void OnDecideButton();
  void OnClearButton();
  void OnBackButton();
  void SendExpendMissionPoint(Callback<> action);
  void CloseWindow();
  void OpenTutorial();
  Routine Wait2FramTutorial();

  Link<KyokaParameterScreenController> parameterScreenController{this, "page0"};
  Link<KyokaOtherScreenController> otherScreenController{this, "page1"};
  Links<QxTabButton> screenTabs{this, "growthTab"};
  Links<Object> screenObjects{this, "page"};
  Link<PartyMissionCard> charaIcon{this, "card"};
  Link<Label> charaNameText{this, "miniName"};
  Link<MiniStars> stars{this, "stars"};
  Link<Object> purse{this, "purse"};
  Link<Label> userMissionPointText{this, "points"};
  Link<Object> fukidashiObject{this, "bubble"};
  Link<Label> fukidashiText{this, "plannedPoints"};
  Link<Object> decideButtonMaskObject{this, "decideMask"};
  // The string is the name the handler is bound under. It is plain text, so renaming the method
  // does not change it, and the compiler does not notice a mismatch.
  Operation tab{this, "OnScreenTabButton", &MiniCharaKyokaWindow::OnScreenTabButton};
  Operation decide{this, "OnDecideButton", &MiniCharaKyokaWindow::OnDecideButton};
  Operation clear{this, "OnClearButton", &MiniCharaKyokaWindow::OnClearButton};
  Operation back{this, "OnBackButton", &MiniCharaKyokaWindow::OnBackButton};

  int saveCharaId = 0;
  GrowthPlan plan;
  Callback<> saveCloseAction;
};

/// Asks what becomes of a plan that was not sent.
class MiniCharaKyoukaResetConfirmWindow : public QxWindow {
 public:
  void Init(Callback<> send, Callback<> discard);

 private:
  // Both answers close this dialog and hand their callback to `Dismiss`. The dialog never touches
  // the plan itself; sending or discarding is done by whoever passed the callbacks to `Init`.
  void OnOKButton() { Dismiss(on_send); }
  void OnResetButton() { Dismiss(on_discard); }

  Operation ok{this, "OnOKButton", &MiniCharaKyoukaResetConfirmWindow::OnOKButton};
  Operation reset{this, "OnResetButton", &MiniCharaKyoukaResetConfirmWindow::OnResetButton};
  Callback<> on_send, on_discard;
};

}  // namespace velumen
