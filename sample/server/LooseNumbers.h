#pragma once

#include "engine/values/Json.h"

namespace velumen::sample {

/// Writes as text what a real server writes now as a number or flag, now as text.
void WriteNumbersAsTexts(Json& answer);

}  // namespace velumen::sample
