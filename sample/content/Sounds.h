#pragma once

#include <optional>
#include <vector>

#include "engine/base/Bytes.h"

/// Which file answers which name of a sound: sample/sounds/sounds.txt.
namespace velumen::sample {

/// Music or an effect that has a line of its own.
std::optional<Bytes> ListedSound(std::string_view name);
std::vector<std::string> ListedSoundNames();

/// Also for any other name that is a sound's by its form ("…_se", "…_bgm"): the first pattern that fits
/// counts.
std::optional<Bytes> AnySound(std::string_view name);

}  // namespace velumen::sample
