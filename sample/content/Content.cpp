/*
 * Turns a path of the content server into a response, and makes slow things ahead on a thread of
 * its own. Answer picks by the first folder among pages, tables, scripts, films and bundles; a
 * missing result becomes a 404, and stopped work a 503. DrawAhead starts the thread, which draws
 * the built-in pictures, packs bundles and then draws the rest. `stop` ends requests and drawing,
 * `stop_ahead` the packing of bundles, which a request for a sheet halts as well.
 */
#include "sample/content/Content.h"

#include <fmt/format.h>
#include <sys/resource.h>
#include <unistd.h>

#include "engine/base/Log.h"
#include "game/resources/content/FileAssetList.h"
#include "sample/Cache.h"
#include "sample/Sources.h"
#include "sample/Workers.h"
#include "sample/content/AssetList.h"
#include "sample/content/Bundles.h"
#include "sample/pages/Pages.h"
#include "sample/painter/Asked.h"
#include "sample/painter/Film.h"
#include "sample/painter/Painter.h"
#include "sample/server/Calendar.h"
#include "sample/stories/Stories.h"
#include "sample/tables/SampleTables.h"
#include "sample/texts/SampleTexts.h"

namespace velumen::sample {
namespace {

/// What nobody has asked for yet takes no disk to its end.
constexpr std::uintmax_t kLeftByTheRest = 2'000'000'000;

/// While the game is played, they may be edited.
Bytes SourcesOfTables(bool watches) {
  // Watching takes the digest anew on each call, so an edited table changes the key in MasterData;
  // otherwise the first digest serves until the process ends.
  if (watches) return DigestOfSources({"tables"});
  static const Bytes digest = DigestOfSources({"tables"});
  return digest;
}

Bytes MasterData(Language language, int years_later, bool watches) {
  const std::string key = fmt::format("tables 5 {} {} {} {}", static_cast<int>(language), years_later,
                                      SourcesOfTables(watches), MainlandWords());
  return Cache().Get(key, [&] { return PackSampleTables(language, years_later); });
}

std::optional<Bytes> Script(std::string_view name, Language language) {
  constexpr std::string_view kEnding = ".qxscript";
  return name.ends_with(kEnding) ? PackStory(name.substr(0, name.size() - kEnding.size()), language)
                                 : std::nullopt;
}

Response Found(std::optional<Bytes> bytes) {
  return bytes ? Response{.body = std::move(*bytes)} : Response{.code = 404};
}

}  // namespace

Content::Content(bool watches) : watches(watches), version(watches ? ContentVersion() : 1) {}

// The catch belongs to the whole function, so Stopped from any of the branches becomes a 503;
// other exceptions go on to the caller.
Response Content::Answer(const std::string& path, DateTime now) const try {
  const std::vector<std::string> pieces = CellsOf(path, '/');
  const std::string &folder = pieces[0], &name = pieces.back();
  if (folder == "HTML" && pieces.size() == 4) return Page(pieces[1], pieces[2], name);
  // "Files/Windows/cht/tap_se" has four pieces and "Tables/cht/QxMasterData" three, yet in both
  // the language stands just before the name. The count has to be checked first, or the index size
  // - 2 would run below zero for a path of one piece.
  if (pieces.size() != (folder == "Files" ? 4 : 3)) return Found({});
  const auto language = LanguageOfCode(pieces[pieces.size() - 2]);
  if (!language || !IsPlainName(name)) return Found({});

  if (folder == "Tables") return Found(Table(name, *language, now));
  // A film that is loaded when it is needed is asked for among the scripts.
  if (folder == "Scripts" && name.ends_with(".mp4")) return Found(File(name, *language));
  if (folder == "Scripts") return Found(Script(name, *language));
  return Found(folder == "Files" ? File(name, *language) : std::nullopt);
} catch (const Stopped&) { return {.code = 503}; }

std::optional<Bytes> Content::Table(std::string_view name, Language language, DateTime now) const {
  if (name == FileAssetList::kFileName) return PackAssetList(version, watches);
  if (name == "QxMasterData" || name == "QxMasterData_test2")
    return MasterData(language, YearsSinceTables(now), watches);
  return std::nullopt;
}

std::optional<Bytes> Content::File(std::string_view name, Language language) const {
  if (sends_stand_ins && !name.ends_with(".mp4")) {
    if (auto stand_in = PackedStandIn(name)) return stand_in;
  }
  // The game asks for sheets now: each would be drawn twice.
  if (IsSheet(name)) stop_ahead.request_stop();
  // Takes the token of `stop`, not of `stop_ahead`: a sheet's own request has just stopped the
  // latter, and would then give itself up.
  if (!name.ends_with(".mp4")) return PackedBundle(name, language, stop.get_token());
  const auto recipe = FindRecipe(name);
  if (!recipe || recipe->film_seconds == 0) return std::nullopt;
  return MakeFilm(*recipe, language);
}

void Content::WaitForBuiltInPictures() const {
  constexpr auto kAtMost = std::chrono::seconds(20);  // the client waits 30
  // DrawBuiltInPictures holds this mutex while it draws, so the lock can be had once it has ended.
  // After 20 seconds the caller goes on without the pictures.
  if (const std::unique_lock lock(drawing_built_in, kAtMost); !lock)
    log::Warning("The sample world is slow to draw");
}

void Content::DrawBuiltInPictures(Language language) const {
  const std::lock_guard lock(drawing_built_in);
  const Bytes list = ReadSource("content/ahead-built-in.txt");
  const std::vector<std::string_view> names = LinesOf(list);
  const auto draw = [&](std::size_t i) {
    if (stop.stop_requested()) throw Stopped();
    if (const auto recipe = FindRecipe(names.at(i))) PaintPacked(*recipe, language);
  };
  draw(0);  // the screen is empty until it is there
  SideBySide(names.size(), draw);
}

void Content::PackBundles(Language language) const {
  const Bytes list = ReadSource("content/ahead.txt");
  try {
    for (std::string_view name : LinesOf(list)) {
      WaitForAFreeCore(stop_ahead.get_token());
      // Looked at again after the wait, since the stop may have come during it. Returning here,
      // like the catch below, ends the packing only: DrawAhead goes on with DrawTheRest.
      if (stop_ahead.stop_requested()) return;  // the game has caught up, and asks for them itself
      if (Cache().FreeSpace() < Cache::kLeavesFree) return;  // they would not be kept
      PackedBundle(name, language, stop_ahead.get_token());
    }
  } catch (const Stopped&) {}
}

// Passes over pictures with a rig and those already painted. `hardware_concurrency` may give 0,
// and half of one core is 0 too, hence the lower bound of one.
void Content::DrawTheRest(Language language) const {
  const std::vector<std::string> names = PicturesNearestFirst();
  const auto draw = [&](std::size_t i) {
    WaitForAFreeCore(stop.get_token());
    if (stop.stop_requested() || Cache().FreeSpace() < kLeftByTheRest) throw Stopped();
    const auto recipe = FindRecipe(names[i]);
    if (recipe && recipe->rig.empty() && !IsPainted(*recipe, language)) PaintPacked(*recipe, language);
  };
  // Half of the cores: the fans are the player's too.
  SideBySide(names.size(), draw, std::max(1u, std::thread::hardware_concurrency() / 2));
}

void Content::DrawAhead(Language language) {
  // The thread uses the mutex and both stop sources. `ahead` is the last member of Content and so
  // is joined and destroyed before them.
  ahead = std::jthread([this, language] {
    try {
      DrawBuiltInPictures(language);
      constexpr int kNiceness = 10;
      setpriority(PRIO_PROCESS, gettid(), kNiceness);  // of this thread and those it starts
      PackBundles(language);
      DrawTheRest(language);
    } catch (const Stopped&) {
    } catch (const std::exception& error) {
      // An exception that left the thread's function would end the whole program through
      // std::terminate.
      log::Error(fmt::format("The sample world cannot draw ahead: {}", error.what()));
    }
  });
}

}  // namespace velumen::sample
