/*
 * Turns the cached asset list into a DownloadPlan on a worker job and records on disk how far that
 * plan has been carried out. InitFileList is content with the list in the cache, while
 * LoadFileList fetches it anew, adds the due releases and strikes out what the journal names.
 * During the download, DueRelease and NoteFetched keep the record of timed releases, NoteFinished
 * extends the journal, and Install closes it. `plan` and `fetched_releases` are valid for `folder`
 * only, so they are reached through Plan() and FetchedReleases(), which drop them when the cache
 * path has changed.
 */
#include "game/resources/content/ContentUpdate.h"

#include <atomic>
#include <filesystem>

#include "engine/storage/Files.h"
#include "engine/time/Jobs.h"
#include "engine/values/MessagePack.h"
#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/data/ServerClock.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/Downloader.h"
#include "game/resources/content/LoadWindow.h"

namespace velumen {
namespace {

/// The list's version, then the name of each finished file, each followed by "#".
constexpr const char* kJournal = "notend_download.sasa";
constexpr const char* kFetchedReleases = "reservation_downloaded.qxbrel";
constexpr const char* kNextRelease = "resource_reservation.qxbrel";

// Lower than 0, so that Compare takes even entries of version 0 as newer than what the device has.
constexpr int kNoContent = -1;
constexpr std::size_t kDeletedAFrame = 20;

struct DateTimeMessagePack {
  DateTime date;
  auto Fields() { return std::tie(date); }
};

template <class Record>
Record ReadRecord(const char* name) {
  // A missing file and an unreadable one both give a default record, so callers need no error
  // path.
  return Unpack<Record>(CacheFolder::Read(name).value_or("")).value_or(Record());
}

DownloadPlan::IsCached IsCachedIn(std::string folder) {
  // Bound to one folder by value: the worker goes on asking about the folder it began with, even
  // if the language changes meanwhile.
  return [folder = std::move(folder)](const std::string& name) {
    const std::optional<std::string> path = CacheFolder::PathOf(name, folder);
    std::error_code ignored;
    return path && std::filesystem::exists(*path, ignored);
  };
}

/// What a worker shares with the routine that waits for it.
struct Comparison {
  // Atomic because the worker writes it while the routine reads it every frame. The other results
  // are read only after `over` is set, when the job has ended.
  std::atomic<float> progress = 0;
  bool over = false;
  bool readable = false;
  std::optional<DownloadPlan> plan;
};

}  // namespace

void ContentUpdate::ForgetIfFolderChanged() {
  const std::string now = Util::CACHE_PATH();
  // The exchange stores the new folder and compares the old one in one step. An emptied `folder`
  // differs from the real path, which is how ClearCache forces everything to be forgotten at the
  // next access.
  if (std::exchange(folder, now) == now) return;
  plan.reset();
  fetched_releases.reset();
  Downloader::Instance()->ForgetMisses();
}

std::optional<DownloadPlan>& ContentUpdate::Plan() {
  ForgetIfFolderChanged();
  return plan;
}

// ---- The list ----

Running ContentUpdate::InitFileList() {
  // A run that is still going is shared. One that has ended is replaced, and the new one ends at
  // once if there is a plan already.
  if (initializing.IsOver()) initializing = Start(MakeSureOfList());
  return initializing;
}

Task ContentUpdate::MakeSureOfList() {
  if (Plan()) co_return;
  // Starting as Unreadable sends a missing list down the same way as a damaged one: it is fetched.
  // After Refused nothing is fetched.
  Outcome outcome = Outcome::Unreadable;
  if (CacheFolder::CheckFile(FileAssetList::kFileName)) co_await CompareCachedList(&outcome);
  if (outcome == Outcome::Unreadable) co_await FetchList({});
  if (Plan()) co_return;
  co_await NextFrame();  // by then `initializing` is this very run
  initializing.Stop();
  // Gives the stopped routine a place to stay suspended. Running off its end would look like
  // success to those who wait for it.
  co_await NextFrame();
}

void ContentUpdate::LoadFileList(Callback<float> listed) { Start(FetchList(std::move(listed))); }

Task ContentUpdate::FetchList(Callback<float> listed) {
  enum class Fetch { UnderWay, Over, GivenUp };
  // Shared with the callbacks, so that they do not point into this routine's frame.
  const auto fetch = std::make_shared<Fetch>(Fetch::UnderWay);
  CacheFolder::DeleteFile(FileAssetList::kFileName);
  // `delivered` also comes when the server has no such file. The comparison then finds nothing to
  // read, the outcome is Unreadable, and the fatal error below follows.
  Downloader::Instance()->Download({.name = FileAssetList::kFileName,
                                    .type = FileAssetList::AssetType::Table,
                                    .persistent = true,
                                    .delivered = {this, [fetch] { *fetch = Fetch::Over; }},
                                    .given_up = {this, [fetch] { *fetch = Fetch::GivenUp; }}});
  co_await Until([fetch] { return *fetch != Fetch::UnderWay; });
  // Here `listed` is not called, and a plan from before stays as it was.
  if (*fetch == Fetch::GivenUp) co_return;

  // The earlier plan goes first, so that a failed comparison cannot leave it standing as if it
  // came from the new list.
  ClearFileAssetList();
  Outcome outcome;
  co_await CompareCachedList(&outcome);
  if (outcome == Outcome::Unreadable) {
    log::Message("BIGERROR_ AssetList Not Present or Error");
    ErrorManager::Instance()->FatalError("00023");
  }
  if (outcome != Outcome::Compared) co_return;
  // If the language changed during the comparison, the inner FetchList has done these two steps
  // already. Repeating them changes nothing: a release replaces itself, and finished names are
  // struck out again.
  plan->AddDueReleases(FetchedReleases(), IsCachedIn(folder));
  ApplyJournal();
  listed(plan->DownloadSize());
}

Task ContentUpdate::CompareCachedList(Outcome* outcome) {
  const LoadWindow window;
  const std::string compared_folder = Util::CACHE_PATH();
  const auto comparison = std::make_shared<Comparison>();
  // The file's bytes, the installed version and the time are taken here and handed over as copies,
  // so the worker does not read game state that may change under it.
  const auto compare = [comparison, file = CacheFolder::Read(FileAssetList::kFileName).value_or(""),
                        installed = Util::FileVer(), now = DataManager::GetAcutalServerTime(),
                        is_cached = IsCachedIn(compared_folder)] {
    const std::optional<FileAssetList> list = ReadAssetList(file);
    if (!list) return;
    comparison->readable = true;
    comparison->plan = DownloadPlan::Compare(*list, installed, now, is_cached, [&](std::size_t checked) {
      comparison->progress = static_cast<float>(checked) / static_cast<float>(list->Files.size());
    });
  };
  RunJob(compare, {this, [comparison] { comparison->over = true; }});
  while (!comparison->over) {
    window.SetLoadBarValue(comparison->progress);
    co_await NextFrame();
  }

  *outcome = Outcome::Refused;
  // A plan made for the old folder is dropped. If the inner fetch yields no plan either, the
  // outcome stays Refused, so the caller neither fetches again nor raises a second error.
  if (compared_folder != Util::CACHE_PATH()) {
    co_await FetchList({});  // the language changed meanwhile
    if (Plan()) *outcome = Outcome::Compared;
  } else if (comparison->plan) {
    log::Message("max ver " + std::to_string(comparison->plan->maxVer));
    // Plan() brings `folder` up to date before the plan is stored; otherwise the next access would
    // take it for another folder's and drop it.
    Plan() = std::move(comparison->plan);
    *outcome = Outcome::Compared;
  } else {
    // Kept, it would fail in the same way at every start, even after the server has mended it.
    CacheFolder::DeleteFile(FileAssetList::kFileName);
    // Readable but without a plan means that Compare refused a name listed twice. An unreadable
    // list is left to the caller, who may still fetch a fresh one.
    if (comparison->readable) ErrorManager::Instance()->FatalError("00198");
    if (!comparison->readable) *outcome = Outcome::Unreadable;
  }
}

// ---- The journal ----

void ContentUpdate::ApplyJournal() {
  // The "#" belongs to the comparison: without it, version 1 would accept a journal of version 12.
  // For version 12, "12#a#b#c" becomes "12#a#b#", so "a" and "b" are struck out and "c" is fetched
  // again.
  const std::string head = std::to_string(plan->maxVer) + "#";
  const std::string journal = CacheFolder::Read(kJournal).value_or("");
  // A kill may have cut the last name short, and its beginning may be the name of another file.
  const std::string whole = journal.starts_with(head) ? journal.substr(0, journal.rfind('#') + 1) : head;
  plan->RemoveFinished(Split(std::string_view(whole).substr(head.size()), '#'));
  // Written back so that the next appended name follows a "#" and is not glued to a fragment. A
  // journal of another version is replaced by the bare head.
  if (whole != journal) CacheFolder::WriteAllText(kJournal, whole);
}

void ContentUpdate::NoteFinished(std::string_view filename) {
  if (CacheFolder::PathOf(filename) && !CacheFolder::AppendToList(kJournal, filename)) {
    log::Warning("途中ダウンロード済みリスト保存エラー :" + std::string(filename));
  }
}

void ContentUpdate::Install(int version) {
  Util::SetFileVer(version);
  Util::Save();
  CacheFolder::WriteAllBytes(kNextRelease,
                             Pack(DateTimeMessagePack{Plan() ? plan->NextReleaseDate() : DateTime::Max()}));
  // Not before the version is on the disk: a kill in between would lose both, and all would come again.
  Service<Files>().WhenWritten({this, [path = CacheFolder::PathOf(kJournal).value()] {
                                  std::error_code ignored;
                                  std::filesystem::remove(path, ignored);
                                }});
}

// ---- Timed releases ----

FileAssetList& ContentUpdate::FetchedReleases() {
  ForgetIfFolderChanged();
  if (!fetched_releases) fetched_releases = ReadRecord<FileAssetList>(kFetchedReleases);
  return *fetched_releases;
}

std::optional<ContentUpdate::Info> ContentUpdate::DueRelease(std::string_view filename) {
  if (!Plan()) return std::nullopt;
  return plan->GetReservationDonwloadInfo(filename, FetchedReleases(), DataManager::GetAcutalServerTime());
}

void ContentUpdate::NoteFetched(const std::string& filename, const std::optional<Info>& release) {
  std::vector<Info>& records = FetchedReleases().Files;
  // A plain file has overwritten the release, so its record must go. If a record of version 5
  // stayed beside a plain file of version 4, release 5 would count as present and not be fetched
  // again.
  const bool was_there = std::erase_if(records, [&](const Info& old) { return old.filename == filename; });
  if (release) records.push_back(*release);
  if (release || was_there) CacheFolder::WriteAllBytes(kFetchedReleases, Pack(FetchedReleases()));
}

DateTime ContentUpdate::GetNextReservationDate() const {
  return ReadRecord<DateTimeMessagePack>(kNextRelease).date;
}

// ---- Clearing ----

Task ContentUpdate::ClearCache(Callback<float> progress) {
  // Saved before anything is deleted: after an interruption the device counts as empty and
  // downloads everything anew.
  Util::SetFileVer(kNoContent);
  Util::Save();
  // The books go first: if the clearing is interrupted, they must not speak of files that are gone.
  for (const char* book : {kJournal, kFetchedReleases, kNextRelease}) CacheFolder::DeleteFile(book);
  // Runs even if the routine is destroyed halfway, so memory does not keep a plan for a folder
  // that is partly cleared.
  const Finally forget([this] { folder.clear(); });

  std::error_code ignored;
  // Listed completely before the first removal, which gives the total for the progress and keeps
  // the iteration apart from the deleting. A folder that cannot be opened gives an empty list, and
  // `progress` is then not called.
  const std::vector<std::filesystem::directory_entry> files(
      std::filesystem::directory_iterator(Util::CACHE_PATH(), ignored), {});
  for (std::size_t i = 0; i < files.size(); ++i) {
    std::filesystem::remove(files[i], ignored);
    progress(static_cast<float>(i + 1) / static_cast<float>(files.size()));
    // Yields after the 1st, 21st, 41st file and so on.
    if (i % kDeletedAFrame == 0) co_await NextFrame();
  }
}

}  // namespace velumen
