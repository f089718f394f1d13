#pragma once

#include <optional>

#include "engine/values/Json.h"
#include "game/core/preferences/Preferences.h"

namespace velumen::Util {

/// None if neither the stored text nor, without one, the default is JSON.
std::optional<Json> LoadJson(std::string_view key, std::string_view default_value = {});
/// A text that is no JSON is logged, and stored all the same.
void SaveJson(std::string_view key, std::string_view json);

}  // namespace velumen::Util
