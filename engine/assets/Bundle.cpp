/*
 * Writes and reads bundles and the packed pictures in them. Reader walks the bytes from the front
 * and remembers the first shortfall, so its callers can take several fields and ask `cut_short`
 * afterwards. Open checks the beginning and the checksum, then lists the assets as views into
 * bytes that the shared contents own; pixels stay packed until GetPicture wants them.
 * UnpackPicture tests the measures before it takes memory for them, because a matching checksum
 * does not make them sensible.
 */
#include "engine/assets/Bundle.h"

#include <libdeflate.h>
#include <lz4.h>

#include <bit>
#include <cstring>
#include <stdexcept>

// A bundle:  "VLB1", count, the assets, the CRC-32 of all before it
// An asset:  kind (one byte), length and bytes of its name, length and bytes of its data
// A picture: width, height, slice left top right bottom, air, one LZ4 block (none if it is clear)
// Numbers take four bytes, the lowest first; slice and air are floats.

namespace velumen {
namespace {

// Numbers are copied to and from the file as they lie in memory, which is lowest byte first only
// on such a machine.
static_assert(std::endian::native == std::endian::little);

constexpr BytesView kMagic = "VLB1";
// Also keeps the pixel count within an int, which LZ4 takes: 8192 * 8192 * 4 is 268,435,456.
constexpr std::uint32_t kLongestSide = 8192;
/// LZ4 can do no better; so a few bytes cannot make us ask for much memory.
constexpr std::size_t kBestRatio = 255;

template <class T>
void Put(Bytes& out, T number) {
  out.append(reinterpret_cast<const char*>(&number), sizeof number);
}

void PutWithLength(Bytes& out, BytesView bytes) {
  // The length has four bytes in the file; the cast below would cut a larger one down without a
  // word.
  if (bytes.size() > UINT32_MAX) throw std::length_error("An asset is too large for a bundle.");
  Put(out, static_cast<std::uint32_t>(bytes.size()));
  out += bytes;
}

/// Takes from the front. Past the end it gives nothing, and remembers that.
struct Reader {
  BytesView rest;
  bool cut_short = false;

  BytesView Take(std::size_t count) {
    // Once set it stays set, or a smaller request after a failed one would go on reading from the
    // wrong place.
    cut_short = cut_short || count > rest.size();
    if (cut_short) return {};
    const BytesView taken = rest.substr(0, count);
    rest.remove_prefix(count);
    return taken;
  }

  template <class T>
  T Number() {
    T number{};
    if (const BytesView bytes = Take(sizeof number); !cut_short)
      std::memcpy(&number, bytes.data(), sizeof number);
    return number;
  }

  // A length that is cut short reads as 0, but `cut_short` still tells it from an empty field.
  BytesView TakeWithLength() { return Take(Number<std::uint32_t>()); }
};

std::uint32_t Checksum(BytesView bytes) { return libdeflate_crc32(0, bytes.data(), bytes.size()); }

/// Written so that NaN fails.
bool IsWithin(float value, std::uint32_t most) { return value >= 0 && value <= static_cast<float>(most); }

}  // namespace

std::optional<Bundle> Bundle::Open(Bytes file) {
  auto contents = std::make_shared<Contents>();
  // Moved to its lasting place before any view is made: a short string keeps its bytes inside
  // itself, and views of the old one would not follow.
  contents->file = std::move(file);
  const BytesView all = contents->file;
  if (!all.starts_with(kMagic) || all.size() < kMagic.size() + sizeof(std::uint32_t)) return std::nullopt;
  const BytesView checked = all.substr(0, all.size() - sizeof(std::uint32_t));
  if (Reader{all.substr(checked.size())}.Number<std::uint32_t>() != Checksum(checked)) return std::nullopt;

  Reader reader{checked.substr(kMagic.size())};
  // The count is only a number from the file, so no memory is reserved for it; a huge one ends as
  // soon as the bytes do.
  for (auto left = reader.Number<std::uint32_t>(); left > 0 && !reader.cut_short; --left) {
    const auto kind = reader.Number<AssetKind>();
    const BytesView name = reader.TakeWithLength();
    const BytesView data = reader.TakeWithLength();
    // The name and data of an unknown kind have been taken by now, so the next asset begins in the
    // right place. One that is cut short may get into the list, but the test after the loop drops
    // the whole list.
    if (kind >= AssetKind::Picture && kind <= AssetKind::Film)
      contents->assets.push_back({std::string(name), kind, data});
  }
  if (reader.cut_short || !reader.rest.empty()) return std::nullopt;
  return Bundle(std::move(contents));
}

const Bundle::Asset* Bundle::Find(std::string_view name, AssetKind kind) const {
  for (const Asset& asset : Assets()) {
    if (asset.kind == kind && asset.name == name) return &asset;
  }
  return nullptr;
}

std::optional<Picture> Bundle::GetPicture(std::string_view name) const {
  const Asset* asset = Find(name, AssetKind::Picture);
  return asset ? UnpackPicture(asset->data) : std::nullopt;
}

// Copies name and data at once, so the views need to last only for the call.
BundleWriter& BundleWriter::Add(std::string_view name, AssetKind kind, BytesView data) {
  Put(assets, kind);
  PutWithLength(assets, name);
  PutWithLength(assets, data);
  ++count;
  return *this;
}

BundleWriter& BundleWriter::Add(std::string_view name, const Picture& picture) {
  return Add(name, AssetKind::Picture, PackPicture(picture));
}

Bytes BundleWriter::Finish() const {
  Bytes file(kMagic);
  file.reserve(file.size() + assets.size() + 2 * sizeof(std::uint32_t));
  Put(file, count);
  file += assets;
  // The sum is worked out before Put appends it, so it covers the beginning, the count and the
  // assets but not itself.
  Put(file, Checksum(file));
  return file;
}

Bytes PackPicture(const Picture& picture) {
  Bytes packed;
  Put<std::uint32_t>(packed, picture.width);
  Put<std::uint32_t>(packed, picture.height);
  const Edges& slice = picture.slice;
  for (float measure : {slice.left, slice.top, slice.right, slice.bottom, picture.air}) Put(packed, measure);
  if (picture.pixels.empty()) return packed;

  const std::size_t head = packed.size();
  const int size = static_cast<int>(picture.pixels.size());
  // With this much room LZ4 cannot run out of it; the second resize cuts the rest off.
  const int room = LZ4_compressBound(size);
  packed.resize(head + room);
  packed.resize(head + LZ4_compress_default(picture.pixels.data(), packed.data() + head, size, room));
  return packed;
}

std::optional<Picture> UnpackPicture(BytesView packed) {
  Reader reader{packed};
  const auto width = reader.Number<std::uint32_t>();
  const auto height = reader.Number<std::uint32_t>();
  if (width == 0 || height == 0 || width > kLongestSide || height > kLongestSide) return std::nullopt;

  Picture picture{.width = static_cast<int>(width), .height = static_cast<int>(height)};
  Edges& slice = picture.slice;
  for (float* measure : {&slice.left, &slice.top, &slice.right, &slice.bottom, &picture.air}) {
    *measure = reader.Number<float>();
    if (!IsWithin(*measure, kLongestSide)) return std::nullopt;
  }

  if (reader.cut_short) return std::nullopt;
  const BytesView block = reader.rest;
  if (block.empty()) return picture;

  const std::size_t size = std::size_t{width} * height * 4;
  // Asked before the memory is taken: 2000 by 2000 pixels are 16,000,000 bytes and need a block of
  // at least 62,746. The second test keeps the block's length within an int.
  if (size > block.size() * kBestRatio || block.size() > LZ4_MAX_INPUT_SIZE) return std::nullopt;
  picture.pixels.resize(size);
  const int unpacked = LZ4_decompress_safe(block.data(), picture.pixels.data(),
                                           static_cast<int>(block.size()), static_cast<int>(size));
  // Damaged data, or more than fits, gives a negative number, and too few pixels give a smaller
  // one.
  if (unpacked != static_cast<int>(size)) return std::nullopt;
  return picture;
}

}  // namespace velumen
