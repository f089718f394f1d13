#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Bytes.h"

namespace velumen {

/// The built-in files "LocalizeStringsTW" and "LocalizeStringsCN", joined from the .txt files of this folder.
/// None for any other name.
std::optional<Bytes> SampleTextFile(std::string_view name);

/// The sample world is written in Traditional Chinese; this is its other language. Any thread.
std::string ToSimplified(std::string_view traditional);
/// What it says otherwise than by a mere change of characters. Whatever is kept in that language has them in
/// its key.
const std::string& MainlandWords();

}  // namespace velumen
