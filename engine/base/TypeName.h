#pragma once

#include <string>
#include <typeinfo>

namespace velumen {

/// A type's name as the source writes it, for messages to developers.
std::string TypeName(const std::type_info& type);

}  // namespace velumen
