#pragma once

namespace velumen {

/// Sees to it that this thread has OpenGL ES 3: the window's if one is open, else one without a display. That
/// one is kept until the process ends. Throws if the machine has none.
void RequireGlContext();

}  // namespace velumen
