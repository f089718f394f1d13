#pragma once

#include "engine/templates/Link.h"

namespace velumen::Ikusei {

/// Plates for what a place adds to the gains of a run. Make it below `ScenarioResultView::GetInfoTransform`.
class ResultBonus : public Component {
 public:
  /// Hides all four.
  void Initialize();
  void ShowUserBonus(std::string_view name, std::string_view value) { ShowPlate(*plates[0], name, value); }
  void ShowScenarioCardBonus(std::string_view name, std::string_view value) {
    ShowPlate(*plates[1], name, value);
  }
  void ShowPartnerCardBonus(std::string_view name, std::string_view value) {
    ShowPlate(*plates[2], name, value);
  }
  void ShowYenBonus(std::string_view name, std::string_view value) { ShowPlate(*plates[3], name, value); }

 private:
  static void ShowPlate(Object& plate, std::string_view name, std::string_view value);

  Links<Object> plates{this, "plate"};
};

}  // namespace velumen::Ikusei
