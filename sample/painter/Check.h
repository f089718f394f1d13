#pragma once

#include <string>
#include <vector>

namespace velumen::sample {

/// What is wrong with the picture of this name, in words: no line fits it, its template is missing, refers to
/// a drawing that is not there, or lacks a part of its rig. Draws nothing.
std::vector<std::string> FaultsOfPicture(std::string_view name);

}  // namespace velumen::sample
