#pragma once

#include <string_view>

namespace velumen::Util {

/// `SetFileVer` for a language that need not be the current one: "cht" or "chs".
void SetFileVer(int version, std::string_view language_code);

}  // namespace velumen::Util
