#pragma once

#include <string>

#include "engine/base/Bytes.h"

namespace velumen {

/// The bundle of a figure with this figure.json, in which every part is 8 × 8 pixels of one colour: red for
/// the first, green for the second, blue for all others.
Bytes PuppetBundle(const std::string& name, const std::string& json);

}  // namespace velumen
