#pragma once

#include <string>
#include <vector>

/// The pictures that the game asks for: sample/look/asked.txt, with the ids of the world's tables.
namespace velumen::sample {

/// Each once.
const std::vector<std::string>& AskedPictures();

/// The names of the sheets: bundles of many pictures.
std::vector<std::string> AskedSheets();
bool IsSheet(std::string_view name);
/// The pictures in a sheet. Some sheets are there for more of the same, and empty.
std::vector<std::string> PicturesOfSheet(std::string_view sheet);

}  // namespace velumen::sample
