#pragma once

#include <vector>

#include "game/daily/CoveringWindow.h"
#include "game/data/player/daily/PresentInfo.h"

namespace velumen {

class CellList;
class Label;
class QxTabButton;

/// The present box: what waits to be received, and what has been.
class PresentController : public CoveringWindow {
 private:
  enum class PresentView { UnreceivedView, ReceivedView };
  using Rewards = std::vector<RewardInfo>;

  void Init() override;
  void Opened() override;
  void InnerClose() override;
  void OpenTutorial();

  void OnChangeButton(PresentView view);
  PresentInfo::List PresentsOfView() const;
  /// After a change of the box: the list keeps its place.
  void ShowWin();

  void ClickPresentInfo(PresentId id);
  void ClickGetPresent(PresentId id);
  void GetAllItem();
  void OpenGetPresent(const Rewards& received, const Rewards& unopened);
  void OpenUnreceivedPresent(const Rewards& unopened);

  Links<QxTabButton> tabs{this, "tab"};
  Link<CellList> list{this, "list"};
  Link<Label> info_list_count_text{this, "presentCount"};
  Link<Object> get_all_button{this, "getAllButton"};
  Link<Object> buttonMaskObject{this, "getAllMask"};
  Operation change{this, "OnChangeButton", &PresentController::OnChangeButton};
  Operation get_all{this, "GetAllItem", &PresentController::GetAllItem};
  PresentView actual_view = PresentView::UnreceivedView;
};

}  // namespace velumen
