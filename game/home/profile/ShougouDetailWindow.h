#pragma once

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;
class TitlePlaque;

/// How a title (shougou) is earned, and what comes with it. Each of the three views opens it.
class ShougouDetailWindow : public QxWindow {
 public:
  /// One that the player owns.
  void SettingInit(ShougouId id);
  /// One that is still to be earned, with its reward.
  void NoSyougouInit(ShougouId id);
  /// One that has just been earned, with its reward.
  void GetSyougouInit(ShougouId id);

 private:
  void Show(ShougouId id, const char* state_key);
  void ShowReward(ShougouId id, bool with_count);
  void OnCancelButton();

  Link<TitlePlaque> plaque{this, "plaque"};
  Link<Label> getText{this, "state"};
  Link<Object> getTextImage{this, "tick"};
  Link<Label> getConditionText{this, "condition"};
  Link<Object> getRewardObject{this, "reward"};
  Link<Object> itemParent{this, "item"};
  Link<Label> itemNameText{this, "itemName"};
  Operation cancel{this, "OnCancelButton", &ShougouDetailWindow::OnCancelButton};
};

}  // namespace velumen
