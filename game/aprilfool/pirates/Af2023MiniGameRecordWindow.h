#pragma once

#include "engine/templates/Link.h"
#include "game/aprilfool/pirates/rules/Af2023Data.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;

/// The best time of each level, with its grade.
class Af2023MiniGameRecordWindow : public QxWindow {
 public:
  void Build() override;

 private:
  Links<Object> rows{this, "row"};
};

/// Hides the image for a grade that has no picture.
void AfShowGrade(Image& image, AfGrade grade);

}  // namespace velumen
