#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/objects/SingletonComponent.h"
#include "engine/time/Routine.h"
#include "game/resources/content/DownloadPlan.h"

namespace velumen {

/// Keeps the books of the cache folder: what the asset list says there is to download, how far an interrupted
/// download had come, which timed releases are fetched and when the next one is due. All that it holds in
/// memory is forgotten when the folder is another (the language changed) or is cleared.
class ContentUpdate : public ManagerComponent<ContentUpdate> {
 public:
  using Info = FileAssetList::Info;

  /// Compares the cached list, or a fresh one if there is none. All who ask meanwhile wait for the same run.
  /// It does not come to its end if there is no list to be had.
  Running InitFileList();
  /// Fetches the list anew and plans the download: with the timed releases that are due, without what an
  /// interrupted one has finished. `listed` hears its size in MB.
  void LoadFileList(Callback<float> listed);

  /// None before a list has been compared.
  std::optional<DownloadPlan>& Plan();
  void ClearFileAssetList() { Plan().reset(); }

  /// In the journal, so that a download that is interrupted does not fetch it again.
  void NoteFinished(std::string_view filename);
  /// The download is whole: the device has this version from now on.
  void Install(int version);

  /// The timed release to fetch in place of this file, if there is one.
  std::optional<Info> DueRelease(std::string_view filename);
  /// `release`: none if it was the plain file.
  void NoteFetched(const std::string& filename, const std::optional<Info>& release);
  /// `DateTime::Min()` on a device that has never finished a download, so that it is sent to do one.
  DateTime GetNextReservationDate() const;

  /// Deletes all downloaded content of the current language, a few files a frame.
  Task ClearCache(Callback<float> progress = {});

 private:
  enum class Outcome { Compared, Unreadable, Refused };

  Task MakeSureOfList();
  Task FetchList(Callback<float> listed);
  Task CompareCachedList(Outcome* outcome);
  void ApplyJournal();
  FileAssetList& FetchedReleases();
  void ForgetIfFolderChanged();

  std::string folder;  // that the two below belong to
  std::optional<DownloadPlan> plan;
  std::optional<FileAssetList> fetched_releases;
  Running initializing;
};

}  // namespace velumen
