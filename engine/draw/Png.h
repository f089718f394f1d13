#pragma once

#include <cstdint>
#include <vector>

#include "engine/assets/Picture.h"

namespace velumen {

/// RGBA as the world outside keeps it: not premultiplied. Throws if there are not as many pixels as the
/// picture says.
std::vector<std::uint8_t> StraightPixels(const Picture& picture);

/// The picture as a PNG file. Throws as the above.
Bytes ToPng(const Picture& picture);

}  // namespace velumen
