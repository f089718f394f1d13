#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"
#include "sample/Language.h"

namespace velumen::sample {

/// The stories of sample/stories: those with a file of their own, and the rows of the patterns.
std::vector<std::string> StoryNames();

/// A story's script file. It holds the titles only: the steps are not packed, since nothing plays them.
std::optional<Bytes> PackStory(std::string_view name, Language language);

}  // namespace velumen::sample
