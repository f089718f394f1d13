#pragma once

#include <deque>

#include "engine/objects/Life.h"
#include "game/resources/content/FileAssetList.h"

namespace velumen {

/// Works through the files that the asset list asks for, in chains that each have one file in hand. It stops
/// taking files when it is destroyed; the journal knows where to go on.
class BulkDownload : public Living {
 public:
  /// For all that `ContentUpdate` has planned.
  BulkDownload();

  /// How many chains a device with this much memory can bear.
  static int ChainsFor(int memory_mb, bool is_ios);
  /// Starts so many more.
  void AddChains(int count);

  std::size_t FileCount() const { return count; }
  /// Nothing is waiting, and no chain has a file in hand.
  bool IsFinished() const { return finished == count; }
  /// The version that the device has when it is.
  int Version() const { return version; }

  /// From 0 to 1: of all files, and of the one that was heard of last.
  float TotalProgress() const;
  float SingleProgress() const { return single_progress; }

 private:
  void StartDownloadFile();
  void Finished(const std::string& filename);

  std::deque<FileAssetList::Info> waiting;
  std::size_t count = 0;
  std::size_t finished = 0;
  int version = 0;
  float single_progress = 0;
};

}  // namespace velumen
