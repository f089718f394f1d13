#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Bytes.h"
#include "engine/objects/Callback.h"

namespace velumen {

/// Saves files without holding up the frame, and so that a program killed at any moment finds the old file or
/// the new one. One thread does all that is asked, in that order; reading already sees what is still on its
/// way. Files are readable by this user alone. A normal exit waits for all of them.
///
///     Service<Files>().Write(DataPath("/medal.sh"), text);
class Files : public Living {
 public:
  Files();
  ~Files();

  /// None if there is no such file.
  std::optional<Bytes> Read(const std::string& path) const;
  bool Exists(const std::string& path) const;

  /// Makes the folders above it. A failure is logged; `done` hears whether the file is on the disk.
  void Write(std::string path, Bytes bytes, Callback<bool> done = {});
  /// For a file that may be saved faster than the disk can follow. If an earlier write of it has not begun,
  /// this one takes its place in the line, and the earlier `done` never comes.
  void WriteLatest(std::string path, Bytes bytes, Callback<bool> done = {});
  /// Harmless if there is no such file.
  void Remove(std::string path);

  /// Calls back when all that was asked for so far is on the disk: inside the call if it is already.
  void WhenWritten(Callback<> done);
  /// The same by waiting.
  void Flush();

 private:
  struct Writer;
  std::unique_ptr<Writer> writer;
};

/// For jobs and tools, on any thread. These go straight to the disk and know nothing of what `Files` has yet
/// to write.
std::optional<Bytes> ReadFileNow(const std::string& path);

enum class Durable { AgainstKill, AgainstPowerLoss };
/// Writes beside the old file and renames. Logs a failure and gives false; the old file stays then.
[[nodiscard]] bool WriteFileNow(const std::string& path, BytesView bytes,
                                Durable durable = Durable::AgainstPowerLoss);

}  // namespace velumen
