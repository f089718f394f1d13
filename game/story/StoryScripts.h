#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"
#include "game/story/StoryInfo.h"

/// Script files, ".qxscript". They are outside input: whatever is damaged gives none.
namespace velumen {

/// Of either format. `is_mission` changes a colour in the lines of an older one.
std::optional<StoryInfo> LoadScript(BytesView file, bool is_mission = false);

/// The current format: MessagePack, as it is or in LZ4 blocks. Any thread.
std::optional<StoryInfo> LoadStory(BytesView file);
Bytes SaveStory(const StoryInfo& story);

/// The older format: a text with its own delimiters, under LZMA. The player's names are filled in on the way.
std::optional<StoryInfo> LoadOldScript(BytesView file, bool is_mission);

/// Scripts name an effect by its file or by a number. Gives the file.
std::string GetEffectName(std::string_view name);

/// Scripts name a speaker's icon by its number or by the character's name. 0 is no icon.
int GetCharaIcon(std::string_view name);

}  // namespace velumen
