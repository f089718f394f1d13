#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Label;

/// Says how much money (En) a growth needs, to a player who has less.
class NeedEnCountWin : public QxWindow {
 public:
  /// Opens it.
  void Init(int en_count);

 private:
  Link<Label> item_count{this, "price"};
};

}  // namespace velumen
