#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "engine/base/Bytes.h"

namespace velumen::sample {

/// Keeps on disk what takes long to make. Threads, processes and work trees share it: while one makes a
/// thing, the others wait for it; but nobody waits for a thread that gives way to the game's own. It can be
/// deleted at any time.
class Cache {
 public:
  /// Where less is free on the disk it keeps nothing new: the player's other programs need some room.
  static constexpr std::uintmax_t kLeavesFree = 500'000'000;

  /// `velumen/sample` in the user's cache folder.
  Cache();
  explicit Cache(std::string folder, std::uintmax_t leaves_free = kLeavesFree)
      : folder(std::move(folder)), leaves_free(leaves_free) {}

  /// What `make` gives for this key, made only if it is not there, or damaged. The key holds all that the
  /// thing is made from, so nothing is ever out of date. Where nothing can be written, it stays in memory for
  /// a while.
  Bytes Get(BytesView key, const std::function<Bytes()>& make) const;
  /// Without waiting for one who is making it.
  bool Has(BytesView key) const;
  /// On its disk, in bytes.
  std::uintmax_t FreeSpace() const;

 private:
  std::string folder;
  std::uintmax_t leaves_free = kLeavesFree;
};

}  // namespace velumen::sample
