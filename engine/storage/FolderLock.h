#pragma once

#include <string>

namespace velumen {

/// Keeps other copies of the program out of a folder for as long as it lives, however the process ends. Each
/// copy holds the preferences in memory, and would write its stale ones over the other's.
class FolderLock {
 public:
  /// Throws if another has the folder.
  explicit FolderLock(const std::string& folder);
  FolderLock(const FolderLock&) = delete;
  ~FolderLock();

 private:
  const int file;
};

}  // namespace velumen
