/*
 * Takes one load from the fetched bytes through a job that builds the tables to the moment they
 * are put in place, then answers everyone who waits. The steps are `Fetch`, `Build` and `Publish`;
 * an `Expire` on the way or a damaged cached copy leads back to `Fetch`. A `waiting` list that is
 * not empty is also the sign that a load is under way, until `End` clears it.
 */
#include "game/data/tables/MasterData.h"

#include <algorithm>
#include <memory>
#include <utility>

#include "engine/base/Log.h"
#include "engine/time/Jobs.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/core/start/UserData.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/LocalizeManager.h"

namespace velumen {
namespace {

/// A file may end before the last table that we know, but not before that of the mana-stone shop.
constexpr int kLastRequiredTable = 13;

void WarnOfUnknownTables(const MasterDataFile& file) {
  std::vector<int> unknown;
  for (int index = 0; index < file.MasterLength(); ++index) {
    const bool known = std::ranges::count(TableKinds(), index, &TableKind::index) > 0;
    if (!known && file.DataLength(index) > 0) unknown.push_back(index);
  }
  if (!unknown.empty()) log::Warning("フロントでパースしないマスタデータ。i：" + Join(unknown, ", "));
}

/// Gives what puts the tables in place.
std::function<void()> ReadAllTables(BytesView deflated, bool is_debug, bool late) {
  // Shared, since a `std::function` must be copyable and, for late building, the returned one has
  // to keep the file alive.
  const auto file = std::make_shared<const MasterDataFile>(deflated);
  if (file->MasterLength() <= kLastRequiredTable) throw TableError("the file has too few tables");
  if (is_debug) WarnOfUnknownTables(*file);
  if (late) return [file] { Service<TableStore>().PutLate(file); };
  // The capture is evaluated at once, so the tables are built here in the job; calling the result
  // just puts them in place.
  return [built = BuildTables(TableKinds(), *file)] { Service<TableStore>().PutAll(built); };
}

}  // namespace

MasterData::MasterData() {
  LocalizeManager::Instance()->OnLanguageChanged.Add(this, &MasterData::Expire);
  Service<UserDataEvents>().OnUserDeleted.Add(this, &MasterData::Expire);
}

void MasterData::LoadMasterData(Callback<> loaded, Callback<> failed) {
  waiting.push_back({std::move(loaded), std::move(failed)});
  // A longer list means that a load is running, and this caller is answered with it.
  if (waiting.size() == 1) Fetch();
}

void MasterData::Expire() {
  end_loadMasterData = false;
  expired = true;
}

void MasterData::Fetch() {
  // Cleared before the download, so that an `Expire` from here on is noticed in `Publish`.
  expired = false;
  const std::string name = Util::GetMasterDataFileName();
  from_cache = ResourceManager::CheckFile(name);
  ResourceManager::Instance()->GetBytes(
      name, {this, &MasterData::Build},
      {.table = true, .given_up = {this, [this] { End(&Waiting::failed); }}});
}

void MasterData::Build(std::optional<Bytes> file) {
  // Missing bytes become an empty buffer, which `MasterDataFile` refuses with a `TableError`.
  RunJob([file = std::move(file).value_or(Bytes{}), is_debug = Util::IsDebug(),
          late = build_late] { return ReadAllTables(file, is_debug, late); },
         {this, &MasterData::Publish});
}

void MasterData::Publish(std::optional<std::function<void()>> put) {
  // Comes before the test for failure: damage in an outdated file need not trouble the player.
  if (expired) return Fetch();
  if (!put) return Fail();
  (*put)();
  DataManager::LoadReadNewsList();
  if (TutorialUtil::TutorialEnd()) DataManager::homeScreenDisplayInfo().ResetInfo();
  // Set before the callbacks run, so that they find the tables marked as up to date.
  end_loadMasterData = true;
  End(&Waiting::loaded);
}

void MasterData::Fail() {
  // A copy that was damaged on the device says nothing about the server's, so that one gets its turn.
  const bool deleted = ResourceManager::DeleteFile(Util::GetMasterDataFileName());
  // Without the deletion the same damaged copy could be read again and again.
  if (from_cache && deleted) return Fetch();
  End(&Waiting::failed);
  ErrorManager::Instance()->FatalError("00199");
}

void MasterData::End(Callback<> Waiting::* outcome) {
  // The list is emptied first, so a callback that asks for another load starts one instead of
  // joining the finished one.
  for (const Waiting& caller : std::exchange(waiting, {})) (caller.*outcome)();
}

}  // namespace velumen
