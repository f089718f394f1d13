#pragma once

#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Bytes.h"

/// The corner of the object format MS-NRBF in which lists and dictionaries lie in the preferences. A list is
/// an array of integers; a dictionary is an array of objects in which keys and values take turns. The readers
/// know no other record, so no stored text can make them build anything else. Zeros may follow the message.
namespace velumen::nrbf {

using List = std::vector<int>;
using Value = std::variant<int, float, std::string, List>;
using Dictionary = std::vector<std::pair<int, Value>>;

Bytes Write(const List& list);
Bytes Write(const Dictionary& dictionary);
std::optional<List> ReadList(BytesView bytes);
std::optional<Dictionary> ReadDictionary(BytesView bytes);

}  // namespace velumen::nrbf
