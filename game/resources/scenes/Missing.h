#pragma once

#include <string_view>

namespace velumen {

/// The list of what is still missing: an empty file for each template that the game asks for and does not
/// have.
inline constexpr char kMissingFolder[] = "game/missing";

/// Whether there is a template of this name. One that is neither there nor on the list is mis-named: an
/// error.
bool IsBuilt(std::string_view template_name);

}  // namespace velumen
