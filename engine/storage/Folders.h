#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace velumen {

/// A new, empty folder that only this user may enter. It goes with all that it holds when this does.
class TemporaryFolder {
 public:
  TemporaryFolder();
  TemporaryFolder(const TemporaryFolder&) = delete;
  ~TemporaryFolder();

  const std::string& Path() const { return path; }

 private:
  std::string path;
};

/// Where the program keeps its files; the path has no slash at its end. Until somebody says otherwise
/// they lie in a temporary folder that ends with the engine. Only the program's `main` asks for the user's
/// own, so no test, benchmark or tool can touch a player's account by forgetting something.
class Folders {
 public:
  /// What the player would miss: preferences, saved runs, downloaded content.
  const std::string& Data();

  /// ~/.local/share/velumen, or what the XDG variable says. Before anything is read. Each `profile` has a
  /// folder of its own in there.
  void UseTheUsers(const std::string& profile);
  /// Below this one, which outlives the engine: for a test that starts the program twice.
  void Use(const std::string& folder);

  bool AreTemporary() const { return temporary != nullptr; }

 private:
  void Open(std::string folder);

  std::unique_ptr<TemporaryFolder> temporary;
  std::string data;
};

/// `DataPath("/medal.sh")`: a file of the data folder whose name the program itself has chosen.
std::string DataPath(std::string_view name);

/// The path for a name that came from outside, such as one in a list from a server. The name may have folders
/// in it. None if it could lead anywhere but to a file inside `folder`.
std::optional<std::string> PathInside(std::string_view folder, std::string_view name);

/// Makes it, and those above it, for this user alone. Gives whether it is there now.
bool MakeFolder(const std::string& path);

}  // namespace velumen
