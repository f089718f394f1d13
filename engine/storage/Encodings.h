#pragma once

#include <optional>
#include <string>

#include "engine/base/Bytes.h"

namespace velumen {

/// Bytes as text. The readers give none for what the writers would never write.

std::string ToBase64(BytesView bytes);
/// Blanks and line breaks are skipped.
std::optional<Bytes> FromBase64(std::string_view text);

/// In lower case.
std::string ToHex(BytesView bytes);
std::optional<Bytes> FromHex(std::string_view text);

/// As a value inside an address: all but letters, digits and "-._~" becomes %XX.
std::string PercentEncode(BytesView bytes);
std::optional<Bytes> PercentDecode(std::string_view text);

}  // namespace velumen
