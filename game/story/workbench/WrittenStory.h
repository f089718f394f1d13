#pragma once

#include <string>

#include "game/data/StoryType.h"

namespace velumen {

/// For showings, tests and benchmarks: has the sample server serve a story in the notation of
/// sample/stories/about.txt, and names it in the hand-off record.
void HandOffWrittenStory(const std::string& text, StoryType type = StoryType::Manga, int id = 0,
                         bool with_voice = false);

}  // namespace velumen
