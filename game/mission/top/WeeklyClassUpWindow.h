#pragma once

#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class Image;
class Label;

/// Tells the class that the player had reached when the league's week ended.
class WeeklyClassUpWindow : public NoticeWindow {
 public:
  /// `callback` comes as soon as it begins to close.
  void Init(int weeklyClass, Callback<> callback);

 private:
  Link<Image> sageClassImage{this, "crown"};
  Link<Label> sageClassText{this, "classText"};
  Link<Label> weekText{this, "weekText"};
  Link<Object> clackerObj{this, "poppers"};
};

}  // namespace velumen
