#pragma once

#include <memory>
#include <optional>

#include "engine/time/Called.h"
#include "game/story/StoryInfo.h"

namespace velumen {

/// A wait for the script of that name, from the device or the server; false if the player gave the download
/// up. `script` stays none for a file that is missing or can't be read, and the server is asked anew next
/// time.
Called FetchScript(const std::string& script_name, bool is_mission,
                   std::shared_ptr<std::optional<StoryInfo>> script);

}  // namespace velumen
