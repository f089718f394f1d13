#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class QxTabButton;

/// The two tabs of the workshop's lists, "tab0" and "tab1", with their badges.
class WorkshopTabs : public Component {
 public:
  void Select(int tab);
  /// Hidden at 0.
  void SetBadge(int tab, int count);

 private:
  Links<QxTabButton> tabButtons{this, "tab"};
  Links<Object> badges{this, "badge"};
};

}  // namespace velumen
