#pragma once

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;

/// The targets of a selective draw, of which the player opens one. Those that are open already come last.
class SelectiveGachaListWindowController : public QxWindow {
 public:
  void Init(GachaId selection);

 private:
  Link<CellList> contentLoop{this, "list"};
};

}  // namespace velumen
