/*
 * Sorts the entries of an asset list into files to handle now and timed releases to hold back.
 * Compare makes the plan against the installed version; AddDueReleases then merges in what was due
 * at that moment, and RemoveFinished takes out finished plain files. Later questions about single
 * releases are answered from the same held-back entries, with VersionWithout as the mark that a
 * release must beat.
 */
#include "game/resources/content/DownloadPlan.h"

#include <algorithm>
#include <unordered_set>

namespace velumen {
namespace {

using Action = FileAssetList::ActionType;

}  // namespace

std::optional<DownloadPlan> DownloadPlan::Compare(const FileAssetList& list, int installed_version,
                                                  DateTime now, const IsCached& is_cached,
                                                  const std::function<void(std::size_t)>& checked) {
  DownloadPlan plan;
  // Starts from the installed version, so an empty or older list cannot lower it.
  plan.maxVer = installed_version;
  plan.checkedDate = now;
  std::unordered_set<std::string_view> planned;
  std::size_t count = 0;
  for (const Info& entry : list.Files) {
    if (checked) checked(count++);
    // Comes before any entry is skipped, so future releases count too: installed 0 with releases
    // 7, 9 and 11 gives 11.
    plan.maxVer = std::max(plan.maxVer, entry.ver);
    if (entry.reservationDate) {
      plan.waitReservationFiles.push_back(entry);
      continue;
    }
    plan.plain_versions.emplace(entry.filename, entry.ver);
    if (entry.ver <= installed_version) continue;
    // A replacement is only for a device that already has content and holds this file; at
    // installed version 0 it is skipped even if the file lies in the folder.
    if (entry.actionType == Action::Replace && !(installed_version > 0 && is_cached(entry.filename)))
      continue;
    // Reached only by newer entries that are not skipped, so repeated names among old ones do no
    // harm to the plan.
    if (!planned.insert(entry.filename).second) return std::nullopt;
    plan.downloadFiles.push_back(entry);
  }
  return plan;
}

float DownloadPlan::DownloadSize() const {
  float size = 0;
  for (const Info& entry : downloadFiles) {
    if (entry.actionType != Action::Delete) size += entry.size;
  }
  return size;
}

void DownloadPlan::AddDueReleases(const FileAssetList& fetched, const IsCached& is_cached) {
  for (const Info& release : waitReservationFiles) {
    if (release.reservationDate > checkedDate) continue;
    if (VersionWithout(release.filename, fetched) >= release.ver) continue;
    if (release.actionType == Action::Replace && !is_cached(release.filename)) continue;

    const auto planned = std::ranges::find(downloadFiles, release.filename, &Info::filename);
    if (planned == downloadFiles.end()) {
      downloadFiles.push_back(release);
    } else if (release.ver >= planned->ver) {
      *planned = release;
    }
  }
}

void DownloadPlan::RemoveFinished(const std::vector<std::string_view>& filenames) {
  const std::unordered_set<std::string_view> finished(filenames.begin(), filenames.end());
  std::erase_if(downloadFiles, [&](const Info& entry) {
    return !entry.reservationDate && finished.contains(entry.filename);
  });
}

std::optional<DownloadPlan::Info> DownloadPlan::GetReservationDonwloadInfo(std::string_view filename,
                                                                           const FileAssetList& fetched,
                                                                           DateTime now) const {
  std::optional<Info> newest;
  for (const Info& release : waitReservationFiles) {
    if (release.filename != filename || release.reservationDate > now) continue;
    // The first hit must beat what the device has or gets, later ones the best so far. With 7
    // fetched and 7 and 9 due, the answer is 9.
    if (release.ver > (newest ? newest->ver : VersionWithout(filename, fetched))) newest = release;
  }
  return newest;
}

int DownloadPlan::VersionWithout(std::string_view filename, const FileAssetList& fetched) const {
  const auto plain = plain_versions.find(std::string(filename));
  const FileAssetList::Info* record = fetched.GetFileInfo(filename);
  // A file known to neither side counts as version 0, so a release needs at least version 1 to be
  // taken.
  return std::max(plain != plain_versions.end() ? plain->second : 0, record ? record->ver : 0);
}

DateTime DownloadPlan::NextReleaseDate() const {
  DateTime next = DateTime::Max();
  for (const Info& release : waitReservationFiles) {
    // The exact opposite of the test in AddDueReleases: a release dated at `checkedDate` itself is
    // due, not next.
    if (release.reservationDate > checkedDate) next = std::min(next, *release.reservationDate);
  }
  return next;
}

}  // namespace velumen
