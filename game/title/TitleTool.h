#pragma once

#include "engine/objects/Callback.h"

namespace velumen {

/// What the title's menu opens: the root of the templates TransferManager, CacheDeleteManager and
/// AccountDelete. Each is made anew when it is asked for, fills the screen and dims it itself.
class TitleTool {
 public:
  /// Call `closed` when the last of its windows is gone. That destroys it.
  virtual void Open(Callback<> closed) = 0;

 protected:
  ~TitleTool() = default;
};

}  // namespace velumen
