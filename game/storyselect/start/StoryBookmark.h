#pragma once

#include "engine/objects/Object.h"

namespace velumen {

/// The story that the player started last. It lies on the device; `SetStoryBookmark` puts it there.
struct StoryBookmark {
  static bool EnableBookmarkButton();
  /// Offers to read it again. If it is locked by now, a dialog says so; one that makes no sense is dropped.
  static void OpenBookmark(const Ref<Object>& parent);
};

}  // namespace velumen
