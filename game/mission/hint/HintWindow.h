#pragma once

#include "engine/templates/Link.h"
#include "game/minichara/mission/MissionWindows.h"

namespace velumen {

class QxWindow;
class StageHintView;

/// The stage's notice once more, from the party's editor.
class HintWindow : public MissionHintWindow {
 public:
  /// `tutorialAction` comes with the close button.
  void Init(Callback<> tutorialAction) override;

 private:
  void CheckTutorial();
  void OnCloseButton();

  Link<StageHintView> hint{this, "hint"};
  Link<Object> closeButton{this, "closeHint"};
  Operation close{this, "OnCloseButton", &HintWindow::OnCloseButton};
  Callback<> on_close;
};

}  // namespace velumen
