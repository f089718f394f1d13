#pragma once

#include <optional>
#include <string>

#include "engine/base/Bytes.h"
#include "engine/objects/Callback.h"

/// The folder in which the downloaded files of the current language lie, flat and under their plain names.
/// The names come from servers: one that is no plain file name counts as a file that is not there.
namespace velumen::CacheFolder {

/// None for a name that could lead out of the folder, or break the lists in which names are kept.
std::optional<std::string> PathOf(std::string_view name);
std::optional<std::string> PathOf(std::string_view name, std::string_view folder);

bool CheckFile(std::string_view name);
std::optional<Bytes> Read(std::string_view name);
/// Gives whether there was such a file.
bool DeleteFile(std::string_view name);

/// If the disk refuses, they give false and a dialog offers to try again; `written_later` comes when that
/// has worked.
bool WriteAllBytes(std::string name, Bytes bytes, Callback<> written_later = {});
bool WriteAllText(std::string name, std::string text);

/// Adds `entry` and a "#" to a list file. Gives whether it is written.
[[nodiscard]] bool AppendToList(std::string_view list, std::string_view entry);

/// Notes a file that is to go when the title is left the next time.
void AppendFileNeedToBEDeleted(std::string_view name);
void DeleteTemporaryFiles();

}  // namespace velumen::CacheFolder
