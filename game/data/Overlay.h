#pragma once

#include "engine/objects/Object.h"

namespace velumen::DataManager {

/// The parent of the windows that any screen may open: slides, task notices, item details, the stone shop.
/// It outlives the scenes, its children only until `ClearOverlayPopUp`.
Ref<Object> Overlay();

/// Takes all those windows away. Called at every scene change.
void ClearOverlayPopUp();

}  // namespace velumen::DataManager
