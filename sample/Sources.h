#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Bytes.h"

/// Reading the files that the sample world is made from. Paths start at the folder `sample`.
namespace velumen::sample {

std::optional<Bytes> FindSource(std::string_view path);
/// Throws if the file is not there. A text may name a shop as `<shop 2>`; here it gets that shop's name.
Bytes ReadSource(std::string_view path);
/// The names of the files in a folder, sorted.
std::vector<std::string> ListSources(std::string_view folder);

/// Differs whenever a file in these folders or below them does.
Bytes DigestOfSources(std::initializer_list<const char*> folders);

/// The lines that are neither empty nor remarks (`#`).
std::vector<std::string_view> LinesOf(std::string_view text);
/// What stands between the separators, without spaces at its ends; also the empty ones.
std::vector<std::string> CellsOf(std::string_view line, char separator);
/// What stands between spaces. Spaces in double quotes do not count, and the quotes are left out.
std::vector<std::string> WordsOf(std::string_view text);

/// Whether a name from outside may stand in a path: short, and only letters, digits and `_-.`, no dot first.
bool IsPlainName(std::string_view name);

}  // namespace velumen::sample
