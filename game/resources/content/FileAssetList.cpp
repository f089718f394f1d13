/*
 * Looks up entries of the asset list, builds the names of timed releases, and turns the list into
 * its packed file and back. Reading inflates under a size limit and then keeps three cases apart:
 * damage, a bare nil, and a real list.
 */
#include "game/resources/content/FileAssetList.h"

#include <algorithm>

#include "engine/storage/Compression.h"
#include "engine/values/MessagePack.h"

namespace velumen {
namespace {

constexpr std::string_view kReservationName = "_brelreservation";
// The limit handed to `Inflate`: 32 shifted by 20 bits is 33,554,432 bytes.
constexpr std::size_t kLongestList = std::size_t{32} << 20;

/// As it is stored, where an empty list and none at all are two things.
struct StoredList {
  // Starts as an empty list, so that none can only come from what was read; `ReadAssetList`
  // refuses that.
  std::optional<std::vector<FileAssetList::Info>> files = std::vector<FileAssetList::Info>();
  auto Fields() { return std::tie(files); }
};

}  // namespace

const FileAssetList::Info* FileAssetList::GetFileInfo(std::string_view filename) const {
  const auto found = std::ranges::find(Files, filename, &Info::filename);
  return found == Files.end() ? nullptr : &*found;
}

std::string FileAssetList::MakeReservationName(std::string filename, std::optional<DateTime> date) {
  // A name that already carries the mark comes back as it is, so a second call adds no second
  // date.
  if (!date || filename.find(kReservationName) != std::string::npos) return filename;
  // Without a dot `rfind` gives the largest number there is, and the minimum turns it into the end
  // of the name.
  const std::size_t extension = std::min(filename.rfind('.'), filename.size());
  return filename.insert(extension, std::string(kReservationName) + date->ToString("yyyyMMddHHmm"));
}

Bytes WriteAssetList(std::vector<FileAssetList::Info> files) {
  return Deflate(Pack(FileAssetList{std::move(files)}));
}

std::optional<FileAssetList> ReadAssetList(BytesView file) {
  const std::optional<Bytes> packed = Inflate(file, kLongestList);
  if (!packed || packed->empty()) return std::nullopt;
  // This reader is a temporary of its own, so `Unpack` below still starts at the first byte.
  if (MessagePackReader(*packed).TakeNil()) return FileAssetList();
  std::optional<StoredList> stored = Unpack<StoredList>(*packed);
  if (!stored || !stored->files) return std::nullopt;
  return FileAssetList{std::move(*stored->files)};
}

}  // namespace velumen
