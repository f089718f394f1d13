#pragma once

#include <functional>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/resources/content/FileAssetList.h"

namespace velumen {

/// What an asset list means for this device: the files to fetch or delete now, and the timed releases that
/// are set aside. Plain rules; they touch neither disk nor network.
class DownloadPlan {
 public:
  using Info = FileAssetList::Info;
  using IsCached = std::function<bool(const std::string& filename)>;

  /// None if the list names a newer file twice. `checked` hears how many entries are done.
  static std::optional<DownloadPlan> Compare(const FileAssetList& list, int installed_version, DateTime now,
                                             const IsCached& is_cached,
                                             const std::function<void(std::size_t)>& checked = {});

  /// The version that the device has once the plan is carried out.
  int maxVer = 0;

  const std::vector<Info>& GetDownloadFiles() const { return downloadFiles; }
  /// In MB.
  float DownloadSize() const;

  /// Adds the timed releases that were due at the comparison. `fetched`: those that the device has already.
  void AddDueReleases(const FileAssetList& fetched, const IsCached& is_cached);
  /// Leaves out what an interrupted download has finished. Timed releases stay: one may have come due since.
  void RemoveFinished(const std::vector<std::string_view>& filenames);

  /// The timed release to fetch in place of the plain file, if one is due and newer than that and the one
  /// fetched.
  std::optional<Info> GetReservationDonwloadInfo(std::string_view filename, const FileAssetList& fetched,
                                                 DateTime now) const;
  /// The first release after the comparison; `DateTime::Max()` if there is none.
  DateTime NextReleaseDate() const;

 private:
  /// What the device has or gets of the file without another timed release.
  int VersionWithout(std::string_view filename, const FileAssetList& fetched) const;

  std::vector<Info> downloadFiles;
  std::vector<Info> waitReservationFiles;
  std::unordered_map<std::string, int> plain_versions;  // of the entries without a date
  DateTime checkedDate;
};

}  // namespace velumen
