/*
 * Checks that a locked folder refuses a second lock, even within one process, that another folder
 * is unaffected, and that the end of the first lock frees it.
 */
#include <gtest/gtest.h>

#include "engine/storage/FolderLock.h"
#include "engine/storage/Folders.h"

namespace velumen {
namespace {

TEST(FolderLockTest, KeepsASecondCopyOutUntilTheFirstHasEnded) {
  const TemporaryFolder folder, other;
  std::optional<FolderLock> first(std::in_place, folder.Path());
  EXPECT_THROW(FolderLock{folder.Path()}, std::runtime_error);
  EXPECT_NO_THROW(FolderLock{other.Path()});
  first.reset();
  EXPECT_NO_THROW(FolderLock{folder.Path()});
}

}  // namespace
}  // namespace velumen
