#pragma once

#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"

namespace velumen {

class CanvasGroup;

/// The small marks in a corner of a cell. One stands still; several take turns, each for 1.5 s.
///
///     <CornerMarks name="roles" anchor="top-right"/>        roles->Show({{"icon_home"}, {"ui_set_lock"}});
class CornerMarks : public Component {
 public:
  struct Mark {
    std::string picture;
    std::string number;
    bool greyed = false;

    friend bool operator==(const Mark&, const Mark&) = default;
  };

  /// From the first one on. The marks that it has already go on as they are.
  void Show(std::vector<Mark> to);

 private:
  void Draw(std::size_t turn);
  void PlanTurn(std::size_t turn);

  /// While one fades out the other fades in.
  Links<CanvasGroup> sides{this, "side"};
  std::vector<Mark> marks;
  Tween turning;
};

}  // namespace velumen
