#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"
#include "sample/Language.h"

/// The stories of this folder as script files. Any thread.
namespace velumen::sample {

/// Those with a file of their own, the rows of the patterns, and all others that a table offers.
std::vector<std::string> StoryNames();

/// Throws, with file and line, if the story is written wrongly.
std::optional<Bytes> PackStory(std::string_view name, Language language);

/// The words of the line that has this voice.
std::optional<std::string> StoryLine(std::string_view voice);

}  // namespace velumen::sample
