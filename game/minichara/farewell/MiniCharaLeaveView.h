#pragma once

#include "game/minichara/list/MiniCharaTab.h"

namespace velumen {

class Label;
class QxTabButton;

/// The list from which mini characters leave, one by one or up to ten at once. Its host calls `InitLeave`
/// first.
class MiniCharaLeaveView : public MiniCharaTab {
 public:
  /// With a row id other than -1, that one's trade opens at once.
  void Init(int rowId, Callback<> callback);

 private:
  void NormalClick(int rowid) override;
  void Inspected(int rowid) override;
  void OpenKokanWin(int rowid);
  void OnBulkLeave();
  void OnBulkLeaveDecision();
  void BulkLeaveDecisionCallback(bool has_been_sold);
  void ShowBulk();

  Link<QxTabButton> bulkLeaveTabButton{this, "bulkButton"};
  Link<Object> bulkLeaveDecisionButton{this, "bulkDecide"};
  Link<Object> bulkLeaveDecisionButtonMask{this, "bulkMask"};
  Link<Label> hint{this, "hint"};
  Operation toggle{this, "OnBulkLeave", &MiniCharaLeaveView::OnBulkLeave};
  Operation decide{this, "OnBulkLeaveDecision", &MiniCharaLeaveView::OnBulkLeaveDecision};
};

}  // namespace velumen
