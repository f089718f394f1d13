#pragma once

#include <optional>
#include <stop_token>

#include "engine/base/Bytes.h"
#include "sample/Language.h"

namespace velumen::sample {

/// Thrown when work is given up because its stop was asked for.
struct Stopped {};

/// The bundle of a sheet, picture, figure, sound or voice, as a content server sends it: under LZMA. Made
/// when first asked for, and kept in the cache. None for any other name.
std::optional<Bytes> PackedBundle(std::string_view name, Language language, std::stop_token stop = {});

/// A sheet, picture or figure that has its measures and is clear; for a piece of music, a few seconds of
/// sound. For tests that neither draw nor listen: unpacking the real ones would take much of their time. None
/// for any other name.
std::optional<Bytes> PackedStandIn(std::string_view name);

}  // namespace velumen::sample
