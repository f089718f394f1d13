#pragma once

#include <atomic>
#include <mutex>
#include <optional>
#include <stop_token>
#include <string>
#include <thread>

#include "engine/values/DateTime.h"
#include "sample/Language.h"
#include "sample/server/Messages.h"

namespace velumen::sample {

/// The content server. LANGUAGE is "cht" or "chs"; every platform gets the same.
///
///     Tables/LANGUAGE/QxMasterData, QxFileAssetList.qxbrel
///     Files/PLATFORM/LANGUAGE/BUNDLE, FILM.mp4
///     Scripts/LANGUAGE/STORY.qxscript
///     HTML/zh-cmn-Hant/FOLDER/PAGE.html, and zh-cmn-Hans
class Content {
 public:
  /// `watches`: the version follows the files of the sample world, as they are now. Else it is 1.
  explicit Content(bool watches);

  /// On any thread. Throws if a source is broken.
  Response Answer(const std::string& path, DateTime now) const;
  int Version() const { return version; }

  /// Begins to make what the way to home needs: first the pictures that frames wait for, then the rest on a
  /// thread that gives way to all others. After that it draws all other pictures, when a core has nothing to
  /// do.
  void DrawAhead(Language language);
  /// The server list comes only after these: while it waits the lantern swings, and a frame that waits for a
  /// picture stands still.
  void WaitForBuiltInPictures() const;
  void SendStandIns() { sends_stand_ins = true; }
  /// Ends the long work that is under way; who waits for it gets an error.
  void Stop() {
    stop.request_stop();
    stop_ahead.request_stop();
  }

 private:
  std::optional<Bytes> Table(std::string_view name, Language language, DateTime now) const;
  std::optional<Bytes> File(std::string_view name, Language language) const;
  void DrawBuiltInPictures(Language language) const;
  void PackBundles(Language language) const;
  void DrawTheRest(Language language) const;

  const bool watches;
  const int version;
  std::atomic<bool> sends_stand_ins = false;
  mutable std::timed_mutex drawing_built_in;
  std::stop_source stop;
  mutable std::stop_source stop_ahead;
  std::jthread ahead;
};

}  // namespace velumen::sample
