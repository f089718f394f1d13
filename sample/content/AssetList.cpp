#include "sample/content/AssetList.h"

#include <sys/stat.h>

#include <filesystem>
#include <set>

#include "engine/base/Root.h"
#include "game/resources/content/FileAssetList.h"
#include "sample/content/Sounds.h"
#include "sample/painter/Asked.h"
#include "sample/server/Calendar.h"
#include "sample/stories/Stories.h"

namespace velumen::sample {
namespace {

using Type = FileAssetList::AssetType;
constexpr Type kPlainFile{3};

// A file's size is known only once it is made; the prompt before the download gets these, in MB.
constexpr float kMasterDataSize = 0.2f, kScriptSize = 0.01f, kMusicSize = 0.9f, kPictureSize = 0.1f;

}  // namespace

int ContentVersion() {
  // Tens of seconds since 2024: that stays below 99999999, which the client sends for "do not ask".
  constexpr time_t kBeginning = 1'704'067'200;
  const TimeSpan turned = EventsTurned(DateTime::Now()) - DateTime(1970, 1, 1);
  time_t newest = std::max(kBeginning + 10, static_cast<time_t>(turned.TotalSeconds()));
  for (const std::string folder : {"look", "tables", "stories", "sounds"}) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(FromRoot("sample/" + folder))) {
      if (struct stat facts; stat(entry.path().c_str(), &facts) == 0)
        newest = std::max(newest, facts.st_mtime);
    }
  }
  return static_cast<int>((newest - kBeginning) / 10);
}

Bytes PackAssetList(int version, bool with_replacements) {
  std::vector<FileAssetList::Info> files;
  std::set<std::string> listed;
  auto action = FileAssetList::ActionType::Normal;
  const auto add = [&](const std::string& name, Type type, float size) {
    if (listed.insert(name).second) files.push_back({name, version, type, action, size});
  };
  add("QxMasterData", Type::Table, kMasterDataSize);
  for (const std::string episode : {"1", "2", "3"})
    add("scenario_main_1-" + episode + ".qxscript", Type::Script, kScriptSize);
  add("lunaveil_op_movie.mp4", kPlainFile, kMusicSize);
  for (const char* music : {"home_bgm", "ikuseistart_bgm", "kunren_bgm"})
    add(music, Type::AssetBundle, kMusicSize);

  if (with_replacements) {
    action = FileAssetList::ActionType::Replace;
    for (const std::string& name : StoryNames()) add(name + ".qxscript", Type::Script, kScriptSize);
    for (const std::string& name : ListedSoundNames())
      add(name, Type::AssetBundle, name.ends_with("_bgm") ? kMusicSize : 0);
    for (const std::string& name : AskedSheets()) add(name, Type::AssetBundle, kPictureSize);
    for (const std::string& name : AskedPictures()) {
      add(name, name.ends_with(".mp4") ? kPlainFile : Type::AssetBundle, kPictureSize);
    }
  }
  return WriteAssetList(std::move(files));
}

}  // namespace velumen::sample
