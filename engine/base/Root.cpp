/*
 * Finds the source tree by walking up from the running program, then joins relative paths to it.
 */
#include "engine/base/Root.h"

#include <filesystem>
#include <stdexcept>

namespace velumen {
namespace {

std::filesystem::path FindRoot() {
  const auto program = std::filesystem::read_symlink("/proc/self/exe");
  for (auto folder = program.parent_path(); folder != folder.root_path(); folder = folder.parent_path()) {
    if (exists(folder / "CMakeLists.txt")) return folder;
  }
  throw std::runtime_error(program.string() + " does not stand in the tree that it was built in");
}

}  // namespace

std::string FromRoot(std::string_view path) {
  // Only the first call searches; if that throws, the next call searches again.
  static const std::filesystem::path root = FindRoot();
  return root / path;
}

}  // namespace velumen
