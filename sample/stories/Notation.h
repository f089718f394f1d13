#pragma once

#include <string>
#include <string_view>

#include "game/story/StoryInfo.h"
#include "sample/Language.h"

namespace velumen::sample {

/// Makes the script `name` from a text in the notation of about.txt. Throws std::runtime_error, which names
/// `file` and the line, for what it does not understand.
StoryInfo CompileStory(std::string_view name, std::string_view file, std::string_view text,
                       Language language);

}  // namespace velumen::sample
