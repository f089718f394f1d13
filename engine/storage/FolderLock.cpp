#include "engine/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <stdexcept>

namespace velumen {

FolderLock::FolderLock(const std::string& folder)
    : file(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
  // A file system without locks is no reason to keep the player out.
  if (flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  close(file);
  throw std::runtime_error("The game is running already, with its files in " + folder + ". Close it first.");
}

FolderLock::~FolderLock() {
  if (file >= 0) close(file);
}

}  // namespace velumen
