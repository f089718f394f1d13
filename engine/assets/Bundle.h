#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/assets/Picture.h"

namespace velumen {

/// The numbers stand in the files.
enum class AssetKind : std::uint8_t {
  Picture = 1,  ///< for `UnpackPicture`
  Sound = 2,    ///< a sound file: Opus in Ogg, or WAV
  Text = 3,     ///< UTF-8
  Figure = 4,   ///< its figure.json; the picture of a part is the asset "FIGURE/PART" of the same bundle
  Film = 5,     ///< an MP4 file
};

/// Named assets in one file, as a content server sends them and the cache folder keeps them. A sheet is a
/// bundle of many pictures; any other bundle begins with the asset that bears its name.
///
/// Opening unpacks nothing, so a sheet of hundreds costs only the pictures that are shown. Copies share the
/// bytes, and any thread may use them.
class Bundle {
 public:
  struct Asset {
    std::string name;
    AssetKind kind;
    BytesView data;  ///< good while a copy of the bundle lives
  };

  /// None if the bytes are no bundle, are cut short or damaged. Kinds that came after this program's time are
  /// left out.
  static std::optional<Bundle> Open(Bytes file);

  /// In the order they were written.
  const std::vector<Asset>& Assets() const { return contents->assets; }
  /// The first of this name and kind, or null.
  const Asset* Find(std::string_view name, AssetKind kind) const;
  /// None if there is no such picture or it does not unpack.
  std::optional<Picture> GetPicture(std::string_view name) const;

 private:
  struct Contents {
    Bytes file;
    std::vector<Asset> assets;
  };
  explicit Bundle(std::shared_ptr<const Contents> contents) : contents(std::move(contents)) {}

  std::shared_ptr<const Contents> contents;
};

class BundleWriter {
 public:
  BundleWriter& Add(std::string_view name, AssetKind kind, BytesView data);
  BundleWriter& Add(std::string_view name, const Picture& picture);
  /// The bytes of the file.
  Bytes Finish() const;

 private:
  Bytes assets;
  std::uint32_t count = 0;
};

/// The data of a picture asset: its measures, then its pixels under LZ4. A full screen unpacks in 1 ms.
Bytes PackPicture(const Picture& picture);
std::optional<Picture> UnpackPicture(BytesView packed);

}  // namespace velumen
