#pragma once

#include "app/Options.h"

namespace velumen {

/// Opens one showing or template alone, with the sample world's texts and pictures. It is drawn to a file on
/// the test clock, or shown in a window in which F5 reads the templates again. Gives false if an error was
/// logged; the picture is written all the same.
bool Look(const Options& options);

}  // namespace velumen
