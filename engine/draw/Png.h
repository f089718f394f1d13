#pragma once

#include "engine/assets/Picture.h"

namespace velumen {

/// The picture as a PNG file. Throws if it has not as many pixels as it says.
Bytes ToPng(const Picture& picture);

}  // namespace velumen
