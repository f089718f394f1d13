/*
 * Fetches files from the server, unpacks and stores them off the main routine, and hands the bytes
 * to whoever ordered them. Each order becomes a Fetch in `fetches` and goes through Request,
 * Answered, Keep, Kept and Deliver; failures lead back to Request, at once, after a pause or after
 * the player's consent. `missing` holds addresses the server has denied, and `arrivals` counts
 * intact downloads, which tells a poor line from a dead one. A Fetch leaves `fetches` when it is
 * delivered, given up or abandoned by its owner.
 */
#include "game/resources/content/Downloader.h"

#include <cmath>

#include "engine/device/Device.h"
#include "engine/network/Http.h"
#include "engine/storage/Compression.h"
#include "engine/storage/Encodings.h"
#include "engine/storage/Files.h"
#include "engine/time/Jobs.h"
#include "engine/time/Tween.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/ServerList.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

using AssetType = FileAssetList::AssetType;

constexpr double kLongestSilence = 10;
constexpr int kRetriesAfterStall = 5;
constexpr int kTriesAfterError = 5;
constexpr float kFirstPause = 0.2f;
constexpr float kPauseGrowth = 3;
constexpr float kPauseBesideTheSet = 2;

std::string FolderUrl(AssetType type) {
  if (type == AssetType::Table) return Util::TABLES_URL();
  return type == AssetType::Script ? Util::SCRIPTS_URL() : Util::FILES_URL();
}

bool IsInDownloadScene() { return SceneManager::Instance()->actualScene == "Download"; }

bool SaysNoSuchFile(const HttpAnswer& answer) {
  return answer.status == 404 || answer.status == 403 || answer.status == 400;
}

}  // namespace

struct Downloader::Fetch : Order {
  std::string path;
  std::string url;
  // Looked up afresh at each Request, so it describes the file that was really asked for.
  std::optional<FileAssetList::Info> release;
  HttpTransfer transfer;
  float shown = 0;
  int failures = 0;
  // The value of `arrivals` when this fetch last failed; a difference means that other files got
  // through since.
  int arrivals_at_failure = 0;
  // Set while a dialog decides about this fetch. Whoever clears it first, be it retry, giving up
  // or a late write, is the one who acts.
  bool waits_for_player = false;
};

struct Downloader::Unpacked {
  std::optional<Bytes> bytes;  // none: damaged
  bool saved = false;
};

void Downloader::Download(Order order) {
  std::optional<std::string> path = CacheFolder::PathOf(order.name);
  if (!path) {
    log::Warning("'" + order.name + "' is no file name");
    // The answer comes before Download returns, so callers must be ready for it by then. The same
    // holds for an address known to be missing.
    return order.delivered(std::nullopt);
  }
  const FetchRef fetch = fetches.emplace_back(std::make_shared<Fetch>(Fetch{std::move(order), *path}));
  Request(fetch);
}

void Downloader::Request(const FetchRef& fetch) {
  // Asked again at every attempt, because a release may have come due since the last one.
  fetch->release = ContentUpdate::Instance()->DueRelease(fetch->name);
  const std::string requested = FileAssetList::MakeReservationName(
      fetch->name, fetch->release ? fetch->release->reservationDate : std::nullopt);
  const std::string folder = FolderUrl(fetch->type);
  fetch->url = folder + PercentEncode(requested);
  // Before the server list is read there is nobody to ask.
  if (folder.empty() || missing.contains(fetch->url)) return Deliver(fetch, std::nullopt);

  log::Message("Starting Download " + requested + " path : " + folder);
  fetch->shown = 0;
  fetch->transfer = Service<Http>().Send({.url = fetch->url, .silence_limit = kLongestSilence},
                                         {this, [this, weak = std::weak_ptr(fetch)](HttpAnswer answer) {
                                            if (const FetchRef answered = weak.lock())
                                              Answered(answered, std::move(answer));
                                          }});
}

void Downloader::OnFrame() {
  for (const FetchRef& fetch : fetches) {
    // Reports only growth. Request sets `shown` back to 0, so a new attempt is reported from its
    // beginning.
    if (fetch->transfer.IsOver() || fetch->transfer.Progress() <= fetch->shown) continue;
    fetch->shown = fetch->transfer.Progress();
    fetch->progress(fetch->shown);
  }
}

void Downloader::Answered(const FetchRef& fetch, HttpAnswer answer) {
  if (answer.Succeeded()) {
    log::Message("Download Success: " + fetch->name);
    fetch->progress(1);
    return Keep(fetch, std::move(answer.body));
  }
  log::Warning("Download Error: " + fetch->name + "\nerror:\n" + answer.error_text);
  // A refusal of this kind is final and is not retried. The address is remembered rather than the
  // name, so a missing timed release does not bar the plain file.
  if (SaysNoSuchFile(answer)) {
    // The asset list and the tables are asked for again: without them nothing goes on.
    if (fetch->type != AssetType::Table) missing.insert(fetch->url);
    Deliver(fetch, std::nullopt);
  } else if (fetch->persistent && !fetch->delivered.OwnerLives()) {
    fetches.remove(fetch);  // the player has left the download; its dialogs must not follow him
  } else if (answer.error == NetworkError::TimedOut) {
    Stalled(fetch);
  } else if (!fetch->persistent && IsInDownloadScene()) {
    // The scene's music or a voice. A dialog about it would offer to give the whole download up.
    After(kPauseBesideTheSet, {this, [this, fetch] { Request(fetch); }}).InRealTime();
  } else if (!fetch->persistent || !RetryAfterPause(fetch)) {
    AskPlayer(fetch, "01007", "RESOURCE_MANAGER_DOWNLOAD_ERROR");
  }
}

void Downloader::Keep(const FetchRef& fetch, Bytes body) {
  // Takes copies of what it needs from the fetch, since it runs as a job. An empty path stands for
  // a file that is not to be stored.
  auto unpack = [body = std::move(body), type = fetch->type, persistent = fetch->persistent,
                 path = fetch->save ? fetch->path : ""]() mutable -> Unpacked {
    // Bundles and tables cannot be empty, so no bytes means damage; other types may well be empty.
    if (body.empty() && (type == AssetType::AssetBundle || type == AssetType::Table)) return {};
    // Whoever asks for a table finds out himself whether it is whole; nobody looks at one that is only
    // stored.
    if (persistent && type == AssetType::Table && !Inflate(body) && !UnpackLzma(body)) return {};
    // A bundle is stored unpacked, so reading it later needs no LZMA step. One that cannot be
    // unpacked leaves no bytes and counts as damaged.
    std::optional<Bytes> bytes = type == AssetType::AssetBundle ? UnpackLzma(body) : std::move(body);
    const bool saved = bytes && (path.empty() || WriteFileNow(path, *bytes));
    return {std::move(bytes), saved};
  };
  RunJob(std::move(unpack), {this, [this, fetch](std::optional<Unpacked> unpacked) {
                               Kept(fetch, std::move(unpacked).value_or(Unpacked()));
                             }});
}

void Downloader::Kept(const FetchRef& fetch, Unpacked unpacked) {
  // Damage is retried for persistent fetches only; afterwards, or at once for the others, the
  // owner gets none.
  if (!unpacked.bytes) {
    log::Warning("the download of " + fetch->name + " is damaged");
    if (!fetch->persistent || !RetryAfterPause(fetch)) Deliver(fetch, std::nullopt);
    return;
  }
  // Counted before the file is stored: it speaks for the line, not for the disk.
  ++arrivals;
  if (fetch->path != CacheFolder::PathOf(fetch->name)) {
    return Deliver(fetch, std::move(unpacked.bytes));  // the language has changed: its books are closed
  }
  const auto note_release = [fetch] { ContentUpdate::Instance()->NoteFetched(fetch->name, fetch->release); };
  // Called when a retry from the disk dialog succeeds. A fetch that is not persistent has been
  // delivered by then, so only its release is noted; a persistent one is delivered now, read back
  // from the disk.
  const Callback<> written_later(this, [=, this] {
    note_release();
    if (fetch->waits_for_player) Deliver(fetch, CacheFolder::Read(fetch->name));
  });
  // `saved` is also true for a file that was not to be stored, hence the second test. After a
  // failed write in the job, WriteAllBytes tries once more and opens the dialog if that fails too.
  if (unpacked.saved || CacheFolder::WriteAllBytes(fetch->name, *unpacked.bytes, written_later)) {
    if (fetch->save) note_release();
  } else if (fetch->persistent) {
    // Stays in `fetches` undelivered until a later write succeeds or the player gives up. A fetch
    // that is not persistent goes on with the bytes in memory.
    fetch->waits_for_player = true;
    return;
  }
  Deliver(fetch, std::move(unpacked.bytes));
}

void Downloader::Stalled(const FetchRef& fetch) {
  const bool worth_trying = fetch->persistent || IsInDownloadScene() || Service<Device>().is_online();
  // The count comes first, so that each stall is counted. Five stalls are answered with a new
  // request at once, the sixth with the dialog.
  if (CountFailure(*fetch) > kRetriesAfterStall || !worth_trying) {
    return AskPlayer(fetch, "02318", "RESOURCE_MANAGER_CONNECTION_ERROR");
  }
  Request(fetch);
}

bool Downloader::RetryAfterPause(const FetchRef& fetch) {
  const int failures = CountFailure(*fetch);
  // The fifth failure ends the tries, so there are four pauses: 0.2, 0.6, 1.8 and 5.4.
  if (failures >= kTriesAfterError) return false;
  const float pause = kFirstPause * std::pow(kPauseGrowth, static_cast<float>(failures - 1));
  After(pause, {this, [this, fetch] { Request(fetch); }}).InRealTime();
  return true;
}

int Downloader::CountFailure(Fetch& fetch) const {
  // While other files get through, the line is bad but alive. Among hundreds of files on such a line, one is
  // sure to be unlucky five times; that is no reason to stop the player.
  if (fetch.persistent && std::exchange(fetch.arrivals_at_failure, arrivals) != arrivals) fetch.failures = 0;
  return ++fetch.failures;
}

void Downloader::AskPlayer(const FetchRef& fetch, const char* error_code, const char* text_key) {
  fetch->waits_for_player = true;
  const auto retry = [this, fetch] {
    // Does nothing if the fetch was given up or delivered while the dialog was open. Otherwise the
    // player's consent brings a full new set of tries.
    if (!std::exchange(fetch->waits_for_player, false)) return;
    fetch->failures = 0;
    Request(fetch);
  };
  ErrorManager::Instance()->UnaspectedError({this, retry}, error_code, Localized(text_key), {},
                                            {this, &Downloader::GiveUpWaiting});
}

void Downloader::GiveUpWaiting() {
  // Goes through a copy, because removing and `given_up` may change the list. One refusal ends all
  // fetches that wait for the player, not just the one whose dialog was answered.
  for (const FetchRef& fetch : std::list(fetches)) {
    if (!std::exchange(fetch->waits_for_player, false)) continue;
    fetches.remove(fetch);
    fetch->given_up();
  }
}

void Downloader::Deliver(const FetchRef& fetch, std::optional<Bytes> bytes) {
  fetch->waits_for_player = false;
  // Removed before the callback, which may order the same file again. Callers pass a reference of
  // their own, not the list's element, which would be gone after this line.
  fetches.remove(fetch);
  fetch->delivered(std::move(bytes));
}

}  // namespace velumen
