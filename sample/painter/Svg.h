#pragma once

#include <memory>
#include <string>

#include "engine/assets/Picture.h"

namespace velumen::sample {

/// An SVG, read once and drawn by librsvg. Each thread needs its own.
class Svg {
 public:
  /// Throws if it is none.
  explicit Svg(const std::string& text);

  void SetStyle(const std::string& css);
  Picture Draw(int width, int height) const;

 private:
  std::shared_ptr<void> handle;
};

/// The bytes of a PNG file.
Bytes ToPng(const Picture& picture);

}  // namespace velumen::sample
