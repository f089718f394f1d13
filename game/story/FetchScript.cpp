/*
 * Gets a script's file through the resource manager, parses it into the shared `script` and then
 * reports back, whether or not that worked.
 */
#include "game/story/FetchScript.h"

#include "game/resources/content/ResourceManager.h"
#include "game/story/StoryScripts.h"

namespace velumen {

Called FetchScript(const std::string& script_name, bool is_mission,
                   std::shared_ptr<std::optional<StoryInfo>> script) {
  const std::string file = script_name + ".qxscript";
  return Called([&](Callback<> fetched) {
    const Ref<ResourceManager> resources = ResourceManager::Instance();
    resources->GetScript(file, {resources, [=](std::optional<Bytes> bytes) {
                                  if (bytes) *script = LoadScript(*bytes, is_mission);
                                  // Checks the script and not the bytes, so a file that arrived
                                  // but could not be parsed is deleted too.
                                  if (!*script) ResourceManager::DeleteFile(file);
                                  fetched();
                                }});
  });
}

}  // namespace velumen
