#pragma once

#include <memory>
#include <string>

#include "engine/base/Bytes.h"

namespace velumen {

/// A sound file in memory. It stays packed and is decoded while it plays, so a piece of music costs no more
/// than its file.
struct Clip {
  std::string name;
  Bytes file;
  float length = 0;  ///< seconds
};

/// Whoever plays or keeps a clip keeps it alive.
using ClipRef = std::shared_ptr<const Clip>;

/// None, and a warning with the name, if the bytes are no sound.
ClipRef OpenClip(std::string name, Bytes file);

}  // namespace velumen
