#pragma once

#include <string>
#include <vector>

/// The pictures that the game asks for: sample/look/asked.txt, with the ids of the world's tables.
namespace velumen::sample {

/// Each once.
const std::vector<std::string>& AskedPictures();

/// Whether only a content server has it: an asked one that is not built in as well, with whatever numbers.
bool IsOnlyOnServer(std::string_view picture);

/// The names of the sheets: bundles of many pictures.
std::vector<std::string> AskedSheets();
bool IsSheet(std::string_view name);
/// The pictures in a sheet. Some sheets are there for more of the same, and empty.
std::vector<std::string> PicturesOfSheet(std::string_view sheet);

}  // namespace velumen::sample
