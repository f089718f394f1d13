#pragma once

#include <string>
#include <vector>

/// The pictures that the game asks for: sample/look/asked.txt, with the ids of the world's tables.
namespace velumen::sample {

/// Each once.
const std::vector<std::string>& AskedPictures();

/// The file, row and column of the tables that make the game ask for one of them, or the line of asked.txt.
std::string WhoAsksFor(std::string_view picture);

/// Whether only a content server has it: an asked one that is not built in as well, with whatever numbers.
bool IsOnlyOnServer(std::string_view picture);

/// All pictures, each once, in the order in which to draw them ahead: the program's own; those in sheets, for
/// which a screen waits by the hundred; the others as asked.txt has them.
std::vector<std::string> PicturesNearestFirst();

/// The names of the sheets: bundles of many pictures.
std::vector<std::string> AskedSheets();
bool IsSheet(std::string_view name);
/// The pictures in a sheet. Some sheets are there for more of the same, and empty.
std::vector<std::string> PicturesOfSheet(std::string_view sheet);

}  // namespace velumen::sample
