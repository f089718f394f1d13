#pragma once

namespace velumen {

/// Freed memory is kept for the next picture. This gives it to the system, in some milliseconds: for a moment
/// when the player looks at a curtain.
void GiveBackFreedMemory();

}  // namespace velumen
