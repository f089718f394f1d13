#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class InputField;

/// For testers: sets a wizard's understanding, and lets new things lie about.
class HouseDebugTools : public QxWindow {
 public:
  Event<> OnMarksReset;

 private:
  void ClickCheatUnderstanding();
  void ClickCheatItemMark();

  Link<InputField> charaIdField{this, "charaIdField"},
      understandingCountField{this, "understandingCountField"};
  Operation understanding{this, "ClickCheatUnderstanding", &HouseDebugTools::ClickCheatUnderstanding};
  Operation marks{this, "ClickCheatItemMark", &HouseDebugTools::ClickCheatItemMark};
};

}  // namespace velumen
