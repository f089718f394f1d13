/*
 * Turns an episode id into a script file name, fetches and parses that script, and loads the
 * resources the story lists. GetStoryInfo comes first, and the story it hands back is what
 * LoadEpisodeResource needs. The names that were not yet loaded stay in two member lists until
 * UnLoadEpisodeResource gives them back.
 */
#include "game/resources/content/ResourceManager.h"
#include "game/story/StoryScripts.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

// The two special episodes have a file for each character, while other ids go straight into the
// name: id 1 gives iku_epi_1.qxscript.
std::string IkuseiDataManager::GetEpisodeFileName(IkuEpiId id) const {
  using namespace IkuseiUtil;
  const std::string chara = std::to_string(ToInt(MainCharacterCharaId()));
  if (id == GetIkuRercoveryEpisodeId()) return RecoveryEpisodeFilePrefix + chara + EpisodeFileSuffix;
  if (id == GetIkuKegadeyasumiEpisodeId())
    return KegadeyasumiEpisodeFilePrefix + chara + (GetMainCharacterIsAdult() ? "_1" : "") +
           EpisodeFileSuffix;
  return EpisodeFilePrefix + std::to_string(ToInt(id)) + EpisodeFileSuffix;
}

std::vector<std::string> IkuseiDataManager::GetAllEpisodeFileName() const {
  std::vector<std::string> names;
  for (const Episodes* pool : {&resinMainEpi, &resinSubEpi, &scenarioMainEpi, &scenarioSubEpi}) {
    for (const IkuEpiTable::Info& row : *pool) names.push_back(GetEpisodeFileName(row.id));
  }
  names.push_back(GetEpisodeFileName(GetIkuKegadeyasumiEpisodeId()));
  names.push_back(GetEpisodeFileName(GetIkuRercoveryEpisodeId()));
  return names;
}

void IkuseiDataManager::GetStoryInfo(IkuEpiId id, Callback<std::optional<StoryInfo>> callback) {
  const std::string name = GetEpisodeFileName(id);
  // An absent file and one that does not parse end the same way: the callback gets an empty
  // optional.
  const auto read = [id, name, callback](std::optional<Bytes> file) {
    std::optional<StoryInfo> story = file ? LoadScript(*file) : std::nullopt;
    if (!story) {
      ResourceManager::DeleteFile(name);  // so that the server is asked again next time
      IkuseiUtil::DisplayLogIfDebugOrEditor(Format("エピソードがありません ID : {0}", id), 5);
      log::Error(Format("episode id not found : {0}", id));
    }
    callback(std::move(story));
  };
  ResourceManager::Instance()->GetScript(name, {this, read});
}

void IkuseiDataManager::LoadEpisodeResource(const StoryInfo& story, Callback<> onFinish) {
  using enum ParamResourceType;
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  // Unload the previous episode before this point, since clearing the lists forgets which names it
  // still holds.
  loadObjectNameList.clear();
  loadSpriteNameList.clear();
  for (const ParamResourceType type : {Effect, Live2D, BGM, Voice}) {
    for (const std::string& listed : story.GetResourceList(type)) {
      const std::string name = type == Effect ? GetEffectName(listed) : listed;
      // Something loaded earlier by other code stays off the list, so unloading the episode does
      // not take it away from them.
      if (!resources->CheckObjectIsLoad(name)) loadObjectNameList.push_back(name);
    }
  }
  for (const std::string& name : story.GetResourceList(Image)) {
    if (!resources->CheckSpriteIsLoad(name)) loadSpriteNameList.push_back(name);
  }
  // Pictures start once the objects are done, and onFinish is passed to that second step, so it
  // follows both.
  const auto load_pictures = [this, resources, onFinish] {
    resources->LoadSpritesbyList(loadSpriteNameList, onFinish);
  };
  resources->LoadObjectbyList(loadObjectNameList, {this, load_pictures});
}

void IkuseiDataManager::UnLoadEpisodeResource() {
  // The exchange leaves the member list empty, so a second call does not unload the same names
  // again.
  ResourceManager::Instance()->UnloadResource(std::exchange(loadObjectNameList, {}));
  ResourceManager::Instance()->UnloadResource(std::exchange(loadSpriteNameList, {}));
}

}  // namespace velumen::Ikusei
