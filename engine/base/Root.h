#pragma once

#include <string>
#include <string_view>

namespace velumen {

/// The path of a file that comes with the program, such as "game/ui/style.xml". They are read from the tree
/// in which the program was built: the nearest folder above the program that holds `CMakeLists.txt`.
std::string FromRoot(std::string_view path);

}  // namespace velumen
