/*
 * Compiles a written story, has the sample server serve it under one fixed name and points the
 * story record at it, so each call replaces the story of the last.
 */
#include "game/story/workbench/WrittenStory.h"

#include "engine/Engine.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/content/ResourceManager.h"
#include "game/story/StoryScripts.h"
#include "game/workbench/SampleGame.h"
#include "sample/server/Server.h"
#include "sample/stories/Notation.h"

namespace velumen {

void HandOffWrittenStory(const std::string& text, StoryType type, int id, bool with_voice) {
  const std::string name = "written", file = name + ".qxscript";
  // An earlier copy with the same name could otherwise be found in place of the new text.
  ResourceManager::DeleteFile(file);
  Service<SampleGame>().Server().Serve(
      file, SaveStory(sample::CompileStory(name, name, text, sample::Language::Traditional)));
  DataManager::story_to_read() = StoryToReadInfo(type, id, name, with_voice);
}

}  // namespace velumen
