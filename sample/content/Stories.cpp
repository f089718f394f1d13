/*
 * Gathers the stories from the source folder and packs the titles of one. A plain file gives one
 * story under its own name, while each "row:" line of a pattern file gives a story of its own;
 * TextOf fills the row's words into the shared text before HeadValue reads the titles.
 */
#include "sample/content/Stories.h"

#include <map>
#include <tuple>

#include "engine/values/MessagePack.h"
#include "engine/values/Strings.h"
#include "sample/Sources.h"

namespace velumen::sample {
namespace {

struct Story {
  std::string file;
  std::vector<std::string> words;  ///< of a pattern's row: its name, then what {1}, {2} … stand for
};

std::map<std::string, Story, std::less<>> FindStories() {
  std::map<std::string, Story, std::less<>> stories;
  for (const std::string& name : ListSources("stories")) {
    const std::string file = "stories/" + name;
    if (name.starts_with("pattern-")) {
      const Bytes text = ReadSource(file);
      for (std::string_view line : LinesOf(text)) {
        if (!line.starts_with("row:")) continue;
        const auto words = CellsOf(line.substr(4), '|');
        // `emplace` leaves a name that is there already, while the assignment below replaces it: a
        // story's own file wins over a row of that name, whichever is listed first.
        stories.emplace(words[0], Story{file, words});
      }
    } else if (name != "about.txt") {
      stories[name.substr(0, name.rfind('.'))] = {file};
    }
  }
  return stories;
}

std::string TextOf(const Story& story, Language language) {
  std::string text = ReadSource(story.file);
  // Starts at 1, as words[0] is the name: "row:walk|Fen|3" puts Fen for {1} and 3 for {2}. A story
  // with its own file has no words, so nothing is replaced. Translation comes last and so covers
  // the words too.
  for (std::size_t i = 1; i < story.words.size(); ++i)
    text = ReplaceAll(text, "{" + std::to_string(i) + "}", story.words[i]);
  return Translate(text, language);
}

std::string HeadValue(std::string_view text, std::string_view word) {
  // Looks no further than the first blank line; a text without one is searched whole.
  for (std::string_view line : LinesOf(text.substr(0, text.find("\n\n")))) {
    if (line.starts_with(word)) return std::string(Trim(line.substr(word.size())));
  }
  return "";
}

struct StoryFile {
  std::vector<int> commands;
  int first_command = 0;
  std::string title, subtitle;

  auto Fields() { return std::tie(commands, first_command, title, subtitle); }
};

}  // namespace

std::vector<std::string> StoryNames() {
  std::vector<std::string> names;
  for (const auto& [name, story] : FindStories()) names.push_back(name);
  return names;
}

std::optional<Bytes> PackStory(std::string_view name, Language language) {
  const auto stories = FindStories();
  const auto found = stories.find(name);
  if (found == stories.end()) return std::nullopt;
  const std::string text = TextOf(found->second, language);
  return Pack(StoryFile{.title = HeadValue(text, "title:"), .subtitle = HeadValue(text, "sub:")});
}

}  // namespace velumen::sample
