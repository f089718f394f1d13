#pragma once

#include "engine/base/Bytes.h"

namespace velumen::sample {

/// Rises whenever a file of the sample world is changed: the time of the newest one.
int ContentVersion();

/// The asset list. It holds only the little that the download scene should fetch; all else is made and
/// fetched when the game first shows it. `with_replacements` adds all else for devices that hold an older
/// copy.
Bytes PackAssetList(int version, bool with_replacements);

}  // namespace velumen::sample
