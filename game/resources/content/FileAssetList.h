#pragma once

#include <optional>
#include <string>
#include <tuple>
#include <vector>

#include "engine/base/Bytes.h"
#include "engine/values/DateTime.h"

namespace velumen {

/// Every file that the content server has for one language, with the version in which it last changed.
struct FileAssetList {
  static constexpr const char* kFileName = "QxFileAssetList.qxbrel";

  /// Any other number stands for a plain file.
  enum class AssetType { AssetBundle = 0, Script = 1, Table = 2 };
  enum class ActionType {
    Normal = 0,
    Replace = 1,  ///< fetched only where the device has an older copy
    Delete = 2,
  };

  struct Info {
    std::string filename;
    int ver = 0;
    AssetType type = AssetType::AssetBundle;
    ActionType actionType = ActionType::Normal;
    float size = 0;  ///< of the download, in MB
    /// A "reservation" is a timed release: published ahead under another name, and not fetched before then.
    std::optional<DateTime> reservationDate;

    auto Fields() { return std::tie(filename, ver, type, actionType, size, reservationDate); }
    friend bool operator==(const Info&, const Info&) = default;
  };

  /// The first entry of that name, or null.
  const Info* GetFileInfo(std::string_view filename) const;

  /// The name under which the server has a timed release: "a.b" is "a_brelreservation202405010400.b".
  static std::string MakeReservationName(std::string filename, std::optional<DateTime> date);

  std::vector<Info> Files;
  auto Fields() { return std::tie(Files); }
};

/// The file that the server sends: MessagePack under DEFLATE.
Bytes WriteAssetList(std::vector<FileAssetList::Info> files);
/// None if it is damaged or has no list of entries. A file that holds nothing but nil is an empty list.
std::optional<FileAssetList> ReadAssetList(BytesView file);

}  // namespace velumen
