/*
 * Takes planned files from a queue, with several chains at work side by side. Each chain starts
 * one file, and `Finished` notes it, counts it and starts the next, until the queue is empty.
 */
#include "game/resources/content/BulkDownload.h"

#include "game/core/preferences/Preferences.h"
#include "game/resources/content/CacheFolder.h"
#include "game/resources/content/ContentUpdate.h"
#include "game/resources/content/Downloader.h"

namespace velumen {

// Without a plan nothing is queued: it is finished at once, with progress 1 and the version
// already held.
BulkDownload::BulkDownload() : version(Util::FileVer()) {
  std::optional<DownloadPlan>& plan = ContentUpdate::Instance()->Plan();
  if (!plan) return;
  version = plan->maxVer;
  waiting.assign(plan->GetDownloadFiles().begin(), plan->GetDownloadFiles().end());
  count = waiting.size();
}

// An iOS device with 2000 MB gets 7 chains, one with 1500 gets 3; another device with 4000 gets 5.
int BulkDownload::ChainsFor(int memory_mb, bool is_ios) {
  if (is_ios && memory_mb > 1800) return 7;
  return memory_mb > 3100 ? 5 : 3;
}

void BulkDownload::AddChains(int chains) {
  for (int i = 0; i < chains; ++i) StartDownloadFile();
}

float BulkDownload::TotalProgress() const {
  return count == 0 ? 1 : static_cast<float>(finished) / static_cast<float>(count);
}

void BulkDownload::StartDownloadFile() {
  if (waiting.empty()) return;
  const FileAssetList::Info entry = std::move(waiting.front());
  waiting.pop_front();

  // Never inside this call: a long run of files that need no request would otherwise fill the stack.
  const auto done = [this, name = entry.filename, asked_in = Engine::Get().time.frame] {
    // An answer from a later frame goes on directly; one from the same frame is posted as news
    // first.
    if (Engine::Get().time.frame > asked_in) return Finished(name);
    Engine::Get().news.Post({this, [this, name] { Finished(name); }});
  };
  // The old file goes whatever the action is. Whether there was one decides if a `Replace` is
  // fetched at all.
  const bool was_cached = CacheFolder::DeleteFile(entry.filename);
  if (entry.actionType == FileAssetList::ActionType::Delete) return done();
  if (entry.actionType == FileAssetList::ActionType::Replace && !was_cached) return done();
  Downloader::Instance()->Download({.name = entry.filename,
                                    .type = entry.type,
                                    .persistent = true,
                                    .delivered = {this, done},
                                    .progress = {this, [this](float now) { single_progress = now; }}});
}

void BulkDownload::Finished(const std::string& filename) {
  // Noted before the next file starts, so the journal has it if the process ends then.
  ContentUpdate::Instance()->NoteFinished(filename);
  ++finished;
  StartDownloadFile();
}

}  // namespace velumen
