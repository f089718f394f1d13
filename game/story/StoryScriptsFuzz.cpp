#include <cstdint>

#include "engine/Engine.h"
#include "engine/storage/Compression.h"
#include "game/story/ScriptWalk.h"
#include "game/story/StoryScripts.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace velumen;
  static const Engine* const engine = new Engine;  // the older format asks for the player's names
  (void)engine;
  const BytesView bytes(reinterpret_cast<const char*>(data), size);
  // Also as the text of an older script, or hardly any input would get past the unpacking.
  for (const std::optional<StoryInfo>& story : {LoadScript(bytes), LoadOldScript(PackLzma(bytes), true)}) {
    if (!story) continue;
    for (ScriptWalk walk(*story); walk.Step() && !walk.IsCircling();) walk.Command();
  }
  StoryInfo::SplitChatMessage(bytes);
  return 0;
}
