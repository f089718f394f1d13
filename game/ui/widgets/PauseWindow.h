#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class QxButton;

/// What a paused mini game shows. Either button runs its action and destroys the window.
class PauseWindow : public Component {
 public:
  void Init(Callback<> go_title, Callback<> restart);

 private:
  void CloseBy(QxButton& button, Callback<> action);

  Link<QxButton> goTitleButton{this, "goTitleButton"};
  Link<QxButton> RestartButton{this, "restartButton"};
};

}  // namespace velumen
