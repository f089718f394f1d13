#pragma once

#include <string>
#include <string_view>

namespace velumen {

/// The contents of a file or a message. The same type as text, because most of it is text in the end.
using Bytes = std::string;
using BytesView = std::string_view;

}  // namespace velumen
