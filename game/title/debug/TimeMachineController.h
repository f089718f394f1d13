#pragma once

#include "engine/values/DateTime.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class InputField;
class Label;
class ScrollDropdown;
class Toggle;

/// Lets a tester play at another date. The chosen time runs on until the program ends, and every request asks
/// the server to go by it.
class TimeMachineController : public QxWindow {
 public:
  void Build() override;

 private:
  enum Picker { kYear, kMonth, kDay, kHour, kMinute };

  void ChangeTime();
  void SetCurretnTime();
  void ForceTextUpdate(const std::string& typed);
  void TravelTo(DateTime time, std::string_view how);
  void Show(DateTime time, std::string_view how);
  void Fill(Picker picker, int last, int selected);
  int ValueOf(Picker picker) const;

  Links<ScrollDropdown> dropdowns{this, "picker"};
  Link<InputField> forceText{this, "forceText"};
  Link<Label> timeStatusView{this, "timeStatusView"};
  Link<Toggle> ignoreDateCheakToggle{this, "ignoreDayChange"};
  Operation now{this, "Now", &TimeMachineController::SetCurretnTime};

  DateTime currentTime;
  int last_year = 0;
};

}  // namespace velumen
