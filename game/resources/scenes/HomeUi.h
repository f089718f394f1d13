#pragma once

namespace velumen {

/// Shows or hides what stands on home's main screen, for a window that covers it. Home answers; elsewhere
/// nothing happens.
void SetHomeUiActive(bool active);

}  // namespace velumen
