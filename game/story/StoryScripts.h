#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"
#include "game/story/StoryInfo.h"

namespace velumen {

/// Reads a ".qxscript" file: MessagePack, as it is or as one LZ4 block. None for anything else.
std::optional<StoryInfo> LoadStory(BytesView file);

/// Scripts name an effect by its file or by a number. Gives the file.
std::string GetEffectName(std::string_view name);

/// Scripts name a speaker's icon by its number or by the character's name. 0 is no icon.
int GetCharaIcon(std::string_view name);

}  // namespace velumen
