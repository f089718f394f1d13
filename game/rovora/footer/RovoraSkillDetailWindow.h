#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

/// The skills that the party has gathered on this climb.
class RovoraSkillDetailWindow : public QxWindow {
 public:
  /// With the four values, in the order of `RovoraSkillType`. It opens the window.
  void Init(const std::vector<int>& values);

 private:
  Link<Object> noSkillText{this, "noSkillText"}, skillPanels{this, "skillPanels"};
  TemplateLink panel{this, "panel"};
  PictureList skillIconSprites{this, "skillIconSprites"};
};

}  // namespace velumen
