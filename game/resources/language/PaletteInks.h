#pragma once

#include "engine/base/Color.h"

namespace velumen {

/// Texts and rules name loud colours: a pink, a lime, a cyan. Each becomes the one of the palette that is meant,
/// darker on lit paper and lighter on night. Quiet colours stay as they are.
Color PaletteInk(Color named, Color beside);

}  // namespace velumen
