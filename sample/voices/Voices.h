#pragma once

#include <optional>

#include "engine/base/Bytes.h"

namespace velumen::sample {

/// The WAV file for any name that holds "voice_". Its first number tells who speaks: a character in
/// "voice_7_1_2" and "title_voice_7", a card in "card_voice_74_1_1". Where the tables have no words for it,
/// the voice hums something that fits the name.
std::optional<Bytes> Voice(std::string_view name);

}  // namespace velumen::sample
