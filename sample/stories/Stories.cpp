#include "sample/stories/Stories.h"

#include <algorithm>
#include <map>

#include "engine/values/Strings.h"
#include "game/story/StoryScripts.h"
#include "sample/Sources.h"
#include "sample/stories/Cast.h"
#include "sample/stories/Notation.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

struct Story {
  std::string file;
  std::vector<std::string> words;  ///< of a pattern's row: its name, then what {1}, {2} … stand for
};
using Stories = std::map<std::string, Story, std::less<>>;

// A story with its own file wins over a pattern's row of the same name in whatever order the files
// are listed: its assignment replaces an entry, while emplace leaves one alone.
void AddWritten(Stories& stories) {
  for (const std::string& name : ListSources("stories")) {
    if (!name.ends_with(".txt") || name == "about.txt" || name.starts_with("standin-")) continue;
    const std::string file = "stories/" + name;
    if (!name.starts_with("pattern-")) {
      stories[name.substr(0, name.rfind('.'))] = {file};
      continue;
    }
    const Bytes text = ReadSource(file);
    for (std::string_view line : LinesOf(text)) {
      if (!line.starts_with("row:")) continue;
      const auto words = CellsOf(line.substr(4), '|');
      stories.emplace(words[0], Story{file, words});
    }
  }
}

/// A row that no story is written for.
struct Offered {
  std::string script, pattern, title, subtitle;
  int series = 0;  ///< the same number gives the same people and places
  int character = 0;
};

// Keeps an entry that is there already, so a written story, or an earlier table row of that name,
// stays. The words become {1} title, {2} subtitle, {3} and {4} the two people and {5} to {7} the
// places.
void AddStandIn(Stories& stories, const Offered& row) {
  constexpr int kPartners = 21;
  constexpr const char* kPlaces[][3] = {{"street", "library", "central"},
                                        {"lake", "camp", "north"},
                                        {"river", "forest", "east"},
                                        {"gallery", "chapel", "west"},
                                        {"shore", "workshop", "south"}};
  // Series 4 gives 4 * 5 % 21 + 1 = 21; as 5 and 21 share no factor, 21 series in a row get 21
  // different people. The second person is seven further round the circle, here (21 + 6) % 21 + 1
  // = 7, and so never the first.
  const int first = row.character > 0 ? row.character : row.series * 5 % kPartners + 1;
  const auto name = [](int id) {
    const auto actor = std::ranges::find(Actors(), id, &Actor::id);
    return actor == Actors().end() ? Actors().front().name : actor->name;
  };
  const auto& place = kPlaces[row.series % std::size(kPlaces)];
  stories.try_emplace(row.script, Story{"stories/standin-" + row.pattern + ".txt",
                                        {row.script, row.title, row.subtitle, name(first),
                                         name((first + 6) % kPartners + 1), place[0], place[1], place[2]}});
}

/// The episodes of a series ask, search and find, in turn.
std::string PatternOfEpisode(int number) {
  // Episode 1 takes "asked", 2 "sought" and 3 "found", since 3 % 3 is 0.
  constexpr const char* kPatterns[] = {"found", "asked", "sought"};
  return kPatterns[number % std::size(kPatterns)];
}

void AddStandIns(Stories& stories) {
  const auto cell_of = [](const CsvTable& table, const std::string& id, int column) {
    const auto row = std::ranges::find_if(table, [&](const auto& each) { return each.at(0) == id; });
    return row == table.end() ? std::string() : row->at(column);
  };
  const auto number = [](const std::string& cell) { return TryParseInt(cell).value_or(0); };
  const CsvTable chapters = ReadTable(18), events = ReadTable(58);
  for (const auto& row : ReadTable(19)) {
    AddStandIn(stories,
               {fmt::format("scenario_main_{}-{}", row.at(4), row.at(2)), PatternOfEpisode(number(row.at(2))),
                cell_of(chapters, row.at(4), 3), row.at(3), number(row.at(4))});
  }
  // Adding the table number to the event's gives the two kinds different people: event 1 is series
  // 25 with person 21 in one, series 125 with person 17 in the other.
  for (const auto& [table, kind] : {std::pair{24, "event"}, {124, "rovora"}}) {
    std::map<std::string, int> episodes;
    for (const auto& row : ReadTable(table)) {
      // Counts the rows of an event in table order from 1, so moving rows renames their scripts.
      const int episode = ++episodes[row.at(3)];
      AddStandIn(stories,
                 {fmt::format("scenario_{}_{}-{}", kind, row.at(3), episode), PatternOfEpisode(episode),
                  cell_of(events, row.at(3), 2), row.at(2), number(row.at(3)) + table});
    }
  }
  for (const auto& row : ReadTable(21)) {
    AddStandIn(stories, {fmt::format("scenario_card_{}-{}", row.at(5), row.at(2)), "card", row.at(3), "",
                         number(row.at(5)), number(row.at(4))});
  }
  for (const auto& row : ReadTable(60)) {
    AddStandIn(stories, {fmt::format("scenario_love_{}-{}", row.at(3), row.at(6)), "love", row.at(2), "",
                         number(row.at(0)), number(row.at(3))});
  }
  for (const auto& row : ReadTable(90))
    AddStandIn(stories, {"scenario_login_" + row.at(0), "login", row.at(4), "", number(row.at(0))});
  for (const auto& row : ReadTable(136))
    AddStandIn(stories, {fmt::format("scenario_minitalk_{}-{}", row.at(3), row.at(0)), "talk", row.at(2), "",
                         number(row.at(0))});
}

const Stories& AllStories() {
  static const Stories all = [] {
    Stories stories;
    AddWritten(stories);
    AddStandIns(stories);
    return stories;
  }();
  return all;
}

std::optional<StoryInfo> Compile(std::string_view name, Language language) {
  const auto found = AllStories().find(name);
  if (found == AllStories().end()) return std::nullopt;
  const Story& story = found->second;
  std::string text = ReadSource(story.file);
  for (std::size_t i = 1; i < story.words.size(); ++i)
    text = ReplaceAll(text, "{" + std::to_string(i) + "}", story.words[i]);
  return CompileStory(name, story.file, text, language);
}

}  // namespace

std::vector<std::string> StoryNames() {
  std::vector<std::string> names;
  for (const auto& [name, story] : AllStories()) names.push_back(name);
  return names;
}

std::optional<Bytes> PackStory(std::string_view name, Language language) {
  const std::optional<StoryInfo> story = Compile(name, language);
  return story ? std::optional(SaveStory(*story)) : std::nullopt;
}

// The first hyphen ends the voice's own part: "story_voice_3_12-scenario_main_1-1" leaves
// "scenario_main_1-1". Without a hyphen npos + 1 wraps to 0, and the whole text is looked up as a
// name.
std::optional<std::string> StoryLine(std::string_view voice) {
  // "story_voice_CHARACTER_LINE-SCRIPT"
  const std::optional<StoryInfo> story = Compile(voice.substr(voice.find('-') + 1), Language::Traditional);
  if (!story) return std::nullopt;
  for (const CommandInfo& command : story->Commands) {
    const auto name = command.prms.find("voiceName");
    if (name == command.prms.end() || name->second != voice) continue;
    const std::string line = ReplaceAll(command.prms.at("chat"), StoryInfo::GenderCodeStart, "");
    return ReplaceAll(ReplaceAll(line, StoryInfo::GenderCodeEnd, ""), "\n", "");
  }
  return std::nullopt;
}

}  // namespace velumen::sample
