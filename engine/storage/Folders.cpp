/*
 * Chooses the folder for the program's files, builds paths in it and makes folders. The choice is
 * made once: by `UseTheUsers` or `Use`, or else by the first call of `Data`, which makes a
 * temporary folder. An empty `data` means that nothing is chosen yet, and `Open` refuses a second
 * choice. `PathInside` checks a name as text and does not touch the disk.
 */
#include "engine/storage/Folders.h"

#include <sys/stat.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <filesystem>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/base/Log.h"

namespace velumen {
namespace {

// The file system's limit is 255, and a file that is being written has a longer name.
constexpr std::size_t kLongestName = 230;

// Relative paths are passed over. With XDG_DATA_HOME=/srv this gives /srv/velumen, and without it
// the path below HOME.
std::string UsersFolder(const char* variable, const char* below_home) {
  const char* named = std::getenv(variable);
  if (named && named[0] == '/') return std::string(named) + "/velumen";
  const char* home = std::getenv("HOME");
  if (!home || home[0] != '/')
    throw std::runtime_error("there is no home folder to keep the game's files in");
  return std::string(home) + below_home + "/velumen";
}

bool IsPlainName(std::string_view name) {
  if (name.empty() || name == "." || name == ".." || name.size() > kLongestName) return false;
  // Unsigned, or the bytes of UTF-8 letters would be negative and count as control characters.
  return std::ranges::none_of(name, [](unsigned char c) { return c < ' ' || c == '\\'; });
}

}  // namespace

TemporaryFolder::TemporaryFolder() : path(std::filesystem::temp_directory_path() / "velumen-XXXXXX") {
  // `mkdtemp` writes the name it found over the X's in `path` itself.
  if (!mkdtemp(path.data())) throw std::runtime_error("cannot make the folder " + path);
}

TemporaryFolder::~TemporaryFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(path, ignored);
}

const std::string& Folders::Data() {
  if (data.empty()) {
    temporary = std::make_unique<TemporaryFolder>();
    Use(temporary->Path());
  }
  return data;
}

void Folders::UseTheUsers(const std::string& profile) {
  Open(UsersFolder("XDG_DATA_HOME", "/.local/share") + "/" + profile);
}

void Folders::Use(const std::string& folder) { Open(folder + "/data"); }

void Folders::Open(std::string folder) {
  // A later change would leave some files in the one folder and some in the other.
  if (!data.empty()) throw std::logic_error("the folder was chosen after it had been used");
  data = std::move(folder);
  if (!MakeFolder(data)) log::Error("cannot make the folder " + data);
}

std::string DataPath(std::string_view name) {
  return Service<Folders>().Data() + (name.starts_with('/') ? "" : "/") + std::string(name);
}

std::optional<std::string> PathInside(std::string_view folder, std::string_view name) {
  // With `<=`, the empty part behind a last slash is looked at too: after "a/", `from` is 2, equal
  // to the size, and the empty rest is refused. An empty name and a leading slash fail in the same
  // way.
  for (std::size_t from = 0; from <= name.size();) {
    const std::size_t end = std::min(name.find('/', from), name.size());
    if (!IsPlainName(name.substr(from, end - from))) return std::nullopt;
    from = end + 1;
  }
  return std::string(folder) + (folder.ends_with('/') ? "" : "/") + std::string(name);
}

// Tries the whole path first and goes up only if a folder above is absent. For "/a/b" without "/a"
// it makes "/a" and then tries "/a/b" again. EEXIST is success, so two threads may make the same
// folder.
bool MakeFolder(const std::string& path) {
  const auto make = [&] { return mkdir(path.c_str(), S_IRWXU) == 0 || errno == EEXIST; };
  if (make()) return true;
  const std::size_t slash = path.rfind('/');
  if (errno != ENOENT || slash == 0 || slash == std::string::npos) return false;
  return MakeFolder(path.substr(0, slash)) && make();
}

}  // namespace velumen
