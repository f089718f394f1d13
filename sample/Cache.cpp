#include "sample/Cache.h"

#include <fcntl.h>
#include <libdeflate.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <unistd.h>

#include <filesystem>
#include <optional>

#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"

namespace velumen::sample {
namespace {

/// What was half written when its process ended is known by the checksum at its end.
class Entry {
 public:
  explicit Entry(const std::string& path) : file(open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644)) {}
  Entry(const Entry&) = delete;
  ~Entry() {
    if (file >= 0) close(file);
  }

  /// Until this entry or the process ends, however that ends, nobody else gets the lock.
  void Lock() const {
    while (file >= 0 && flock(file, LOCK_EX) != 0 && errno == EINTR) {}
  }

  std::optional<Bytes> Read() const {
    const off_t size = lseek(file, 0, SEEK_END);
    if (size < kSealSize) return std::nullopt;
    Bytes bytes(size, 0);
    if (pread(file, bytes.data(), size, 0) != size) return std::nullopt;
    if (!bytes.ends_with(Seal(BytesView(bytes).substr(0, size - kSealSize)))) return std::nullopt;
    bytes.resize(size - kSealSize);
    return bytes;
  }

  /// All of it or nothing: on a full disk a half would only take the last room.
  bool Write(BytesView bytes) const {
    if (ftruncate(file, 0) == 0 && pwrite(file, bytes.data(), bytes.size(), 0) == std::ssize(bytes) &&
        pwrite(file, Seal(bytes).data(), kSealSize, std::ssize(bytes)) == kSealSize)
      return true;
    (void)ftruncate(file, 0);
    return false;
  }

 private:
  static constexpr off_t kSealSize = 8;
  static std::string Seal(BytesView bytes) {
    return fmt::format("{:08x}", libdeflate_crc32(0, bytes.data(), bytes.size()));
  }

  const int file;
};

/// On a busy machine such a thread may not run for many seconds.
bool GivesWay() { return getpriority(PRIO_PROCESS, gettid()) > getpriority(PRIO_PROCESS, getpid()); }

std::string UserCacheFolder() {
  if (const char* set = std::getenv("XDG_CACHE_HOME"); set && *set) return set;
  if (const char* home = std::getenv("HOME"); home && *home) return std::string(home) + "/.cache";
  return "";
}

}  // namespace

Cache::Cache() : folder(UserCacheFolder()) {
  if (!folder.empty()) folder += "/velumen/sample";
}

bool Cache::Has(BytesView key) const {
  std::error_code missing;
  const auto size = std::filesystem::file_size(folder + "/" + ToHex(Sha256(key)), missing);
  return !folder.empty() && !missing && size > 0;
}

std::uintmax_t Cache::FreeSpace() const {
  std::error_code unknown;  // then it is endless
  return std::filesystem::space(folder, unknown).available;
}

Bytes Cache::Get(BytesView key, const std::function<Bytes()>& make) const {
  if (folder.empty()) return make();
  std::error_code ignored;
  std::filesystem::create_directories(folder, ignored);
  const std::string path = folder + "/" + ToHex(Sha256(key));
  const bool gives_way = GivesWay();
  const Entry entry(path);
  if (!gives_way) entry.Lock();
  if (auto kept = entry.Read()) return std::move(*kept);
  Bytes made = make();
  if (FreeSpace() < leaves_free) return made;
  if (!gives_way) {
    entry.Write(made);
  } else if (const std::string aside = path + "-new"; Entry(aside).Write(made)) {
    std::filesystem::rename(aside, path, ignored);
  }
  return made;
}

}  // namespace velumen::sample
