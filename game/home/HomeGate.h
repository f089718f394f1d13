#pragma once

#include <optional>
#include <string_view>

namespace velumen {

/// The screen that opens when the player asks for this one. None: he stays where he is, and a dialog or a
/// tutorial has begun to tell him why.
std::optional<std::string_view> GetCanOpenScreenByName(std::string_view screenName);

}  // namespace velumen
