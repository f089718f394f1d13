#pragma once

#include <string>
#include <string_view>

#include "engine/values/Json.h"

/// What tests on a `GameFixture` read off the screen and the server, and how they have it refuse.
namespace velumen {

/// Of the label on the active object of that name, or the first below it.
std::string TextOf(std::string_view label);

/// Of the latest request to that path. Both throw if there was none.
Json LastBody(std::string_view path);
std::string LastBodyText(std::string_view path);

/// The next request to that path is refused with a dialog that leaves the player where he is.
void RefuseOnce(std::string path);

}  // namespace velumen
