/*
 * Keeps downloaded files in one flat folder and sends each name through PathOf before the disk is
 * touched. A refused name yields no path, and reading, writing and deleting then answer as they
 * would for an absent file. Both writers share Write, which opens a dialog when the disk refuses.
 * The list of temporary files is filled entry by entry and emptied in one go by
 * DeleteTemporaryFiles.
 */
#include "game/resources/content/CacheFolder.h"

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/resources/language/Localized.h"

namespace velumen::CacheFolder {
namespace {

constexpr std::string_view kTemporaryList = "temporary_files.txt";

bool Write(const std::string& path, const Bytes& bytes, const char* error_code,
           const Callback<>& written_later) {
  if (WriteFileNow(path, bytes)) return true;
  const Ref<ErrorManager> errors = ErrorManager::Instance();
  // Holds copies, because the dialog outlives this call. A repeated Write that fails opens the
  // next dialog itself. `written_later` runs only after a successful retry, not when the first
  // attempt succeeds.
  const auto again = [=] {
    if (Write(path, bytes, error_code, written_later)) written_later();
  };
  errors->UnaspectedError({errors, again}, error_code,
                          Localized("RESOURCE_MANAGER_NOT_ENOUGH_DISK_CAPACITY_ERROR"));
  return false;
}

}  // namespace

std::optional<std::string> PathOf(std::string_view name) { return PathOf(name, Util::CACHE_PATH()); }

std::optional<std::string> PathOf(std::string_view name, std::string_view folder) {
  // With "#" allowed, an entry "a#b" would be read back as the two names "a" and "b".
  if (name.find_first_of("/#") != std::string_view::npos) return std::nullopt;
  return PathInside(folder, name);
}

bool CheckFile(std::string_view name) {
  if (name.empty()) log::Message("ファイル名無し。filename:");
  const std::optional<std::string> path = PathOf(name);
  std::error_code ignored;
  return path && std::filesystem::is_regular_file(*path, ignored);
}

std::optional<Bytes> Read(std::string_view name) {
  const std::optional<std::string> path = PathOf(name);
  return path ? ReadFileNow(*path) : std::nullopt;
}

bool DeleteFile(std::string_view name) {
  const std::optional<std::string> path = PathOf(name);
  std::error_code ignored;
  return path && std::filesystem::remove(*path, ignored);
}

bool WriteAllBytes(std::string name, Bytes bytes, Callback<> written_later) {
  const std::optional<std::string> path = PathOf(name);
  return path && Write(*path, bytes, "9873", written_later);
}

bool WriteAllText(std::string name, std::string text) {
  const std::optional<std::string> path = PathOf(name);
  return path && Write(*path, text, "9872", {});
}

bool AppendToList(std::string_view list, std::string_view entry) {
  std::ofstream file(PathOf(list).value(), std::ios::app);
  // Flushed before the test, so that a write that fails only on its way to the disk still counts
  // as failed.
  return !(file << entry << '#').flush().fail();
}

void AppendFileNeedToBEDeleted(std::string_view name) {
  if (PathOf(name) && !AppendToList(kTemporaryList, name)) {
    log::Warning("cannot note the temporary file " + std::string(name));
  }
}

void DeleteTemporaryFiles() {
  const Bytes names = Read(kTemporaryList).value_or("");
  for (const std::string_view name : Split(names, '#')) DeleteFile(name);
  // Goes last, so that an interrupted run starts over from the same list; names already gone
  // merely give false.
  DeleteFile(kTemporaryList);
}

}  // namespace velumen::CacheFolder
