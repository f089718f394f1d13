#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// Names this version and the next, and leads to the store.
class VersionErrorWindow : public QxWindow {
 public:
  void Init(std::string next_version);

  Callback<> OnClose;

 private:
  void UpdateApply();

  Link<Label> nowVer{this, "nowVer"};
  Link<Label> nextVer{this, "nextVer"};
  Operation update{this, "UpdateApply", &VersionErrorWindow::UpdateApply};
};

}  // namespace velumen
