#include "sample/Cache.h"

#include <fcntl.h>
#include <libdeflate.h>
#include <sys/file.h>
#include <sys/resource.h>
#include <unistd.h>

#include <algorithm>
#include <deque>
#include <filesystem>
#include <mutex>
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

/// The latest things that found no room on the disk. A client that lost patience with one soon asks again,
/// and would never get it if it were made anew each time.
class Unkept {
 public:
  std::optional<Bytes> Take(const std::string& path) {
    const std::lock_guard lock(mutex);
    const auto found = std::ranges::find(things, path, &Thing::first);
    if (found == things.end()) return std::nullopt;
    Bytes bytes = std::move(found->second);
    things.erase(found);
    size -= bytes.size();
    return bytes;
  }

  void Add(const std::string& path, const Bytes& bytes) {
    const std::lock_guard lock(mutex);
    things.emplace_back(path, bytes);
    for (size += bytes.size(); size > kMost; things.pop_front()) size -= things.front().second.size();
  }

 private:
  using Thing = std::pair<std::string, Bytes>;
  static constexpr std::size_t kMost = 100'000'000;

  std::mutex mutex;
  std::deque<Thing> things;
  std::size_t size = 0;
} unkept;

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
  std::optional<Bytes> made = unkept.Take(path);
  if (!made) made = make();
  bool is_kept = false;
  if (FreeSpace() >= leaves_free) {
    const std::string aside = path + "-new";
    is_kept = gives_way ? Entry(aside).Write(*made) : entry.Write(*made);
    if (gives_way && is_kept) std::filesystem::rename(aside, path, ignored);
  }
  if (!is_kept) unkept.Add(path, *made);
  return std::move(*made);
}

}  // namespace velumen::sample
