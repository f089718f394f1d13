#pragma once

#include "app/Options.h"

namespace velumen {

/// Opens showings or templates, each alone, with the sample world's texts and pictures. They are drawn to
/// files on the test clock, or one is shown in a window in which F5 reads the templates again. Gives false if
/// an error was logged or a layout has a fault; the pictures are written all the same.
bool Look(const Options& options);

}  // namespace velumen
