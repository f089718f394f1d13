#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "engine/templates/Link.h"

namespace velumen {

class Label;
class QxButton;
class SugarRow;

/// What a list of cards needs for a farewell: the sugar so far, and the buttons that clear the choice and
/// that lead to the confirmation.
class FarewellBar : public Component {
 public:
  void Show(std::vector<int> chosen_row_ids);
  /// If it is still due.
  void OpenWakareTutorial(const char* text_key);

  Event<> OnClear;
  Event<> OnSold;

 private:
  void ClearSelect() { OnClear.Fire(); }
  void OpenWakareCheckWin();
  Object& Window() const;

  Link<SugarRow> sugar{this, "sugar"};
  Link<Label> count{this, "chosenCount"};
  Link<QxButton> wakareButton{this, "wakareButton"};
  Operation clear{this, "ClearSelect", &FarewellBar::ClearSelect};
  Operation confirm{this, "OpenWakareCheckWin", &FarewellBar::OpenWakareCheckWin};

  std::vector<int> row_ids;
};

}  // namespace velumen
