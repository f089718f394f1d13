#pragma once

#include <span>

#include "game/data/StoryType.h"
#include "game/ui/notices/NoticeWindow.h"

namespace velumen {

class Label;

/// Names stories of one kind that can be read from now on, one to a line.
class StoryOpenWindow : public NoticeWindow {
 public:
  /// At most five stories fit into a window, and only of one part of the main story.
  static std::vector<std::vector<int>> Pages(StoryType type, std::span<const int> ids);
  /// With one of those pages.
  void Init(StoryType type, std::span<const int> ids, Callback<> callback);

 private:
  Link<Label> subTitleText{this, "subTitleText"};
  Link<Label> informationText{this, "informationText"};
};

}  // namespace velumen
