/*
 * Gathers the script name, title, number and character of a story from the table of its kind into
 * one common entry. FindStory is the way in: it calls the lookup, which switches on the type, and
 * then tidies the result. Training episodes take a detour, because some carry their number inside
 * the title and need SplitSpotTitle. Kinds without a case give an empty entry instead of failing,
 * so callers have to check `exists` before they use the rest.
 */
#include "game/storyselect/start/StoryEntry.h"

#include "engine/values/Strings.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioTable.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/tables/RovoraMiniTalkTable.h"
#include "game/training/model/tables/EpisodeTables.h"

namespace velumen {
namespace {

StoryEntry TrainingEpisode(int id) {
  const IkuEpiTable::Info& row = DataManager::iku_epi_table().GetInfo(IkuEpiId{id});
  StoryEntry entry{.exists = ToInt(row.id) != 0,
                   .script = Format(Util::ikusei_story_script_name, id),
                   .title = ReplaceAll(row.title, "\n", ""),
                   .chara = row.chara_id};
  // Other episode types keep their whole title and an empty number. The split returns strings of
  // its own, so its result may overwrite the title that it reads.
  if (row.type == EpisodeType::SpotMain) std::tie(entry.title, entry.number) = SplitSpotTitle(entry.title);
  return entry;
}

StoryEntry LookUpStory(StoryType type, int id) {
  using namespace DataManager;
  switch (type) {
    case StoryType::MainStory: {
      // A row with id 0 stands for a missing story, here and in the cases below that test
      // `row.id`. The other fields are filled all the same, and FindStory clears them.
      const auto& row = main_scenario_table().GetSingleScenario(id);
      return {.exists = row.id != 0,
              .script = main_scenario_table().GetSingleScenarioScriptName(id),
              .title = row.title,
              .number = EpisodeNumber(row.num)};
    }
    case StoryType::Kyara: {
      const auto& row = chara_scenario_table().GetSingleScenario(id);
      return {.exists = row.id != 0,
              .script = Format(Util::card_story_script_name, row.cardId, row.num),
              .title = row.sub_title,
              .number = EpisodeNumber(row.num),
              .chara = row.chara_id};
    }
    case StoryType::Event: {
      const auto& row = event_scenario_table().GetSingleScenario(id);
      return {.exists = row.id != 0,
              .script = Format(Util::event_story_script_name, row.event_id, row.no),
              .title = row.sub_title,
              .number = EpisodeNumber(row.no)};
    }
    case StoryType::Ikusei:
      return TrainingEpisode(id);
    case StoryType::Love: {
      const auto& row = love_scenario_table().GetSingleScenario(id);
      return {.exists = row.id != 0,
              .script = Format(Util::love_story_script_name, row.key_chara_id, row.no),
              .title = row.sub_title,
              .number = EpisodeNumber(row.no),
              .chara = row.key_chara_id};
    }
    case StoryType::LoginStory: {
      const auto& row = login_story_table().GetSingleLoginStoryInfo(id);
      return {.exists = row.id != 0, .script = Util::Named(Util::login_story_script, id), .title = row.title};
    }
    case StoryType::Rovora: {
      const auto& row = event_rovora_table().GetSingleRovoraScenario(id);
      return {.exists = row.id != 0,
              .script = Format(Util::rovora_story_script_name, row.event_id, row.no),
              .title = row.sub_title};
    }
    case StoryType::MiniConversation: {
      // This table gives a pointer instead of a blank row, so it has to be tested before a field
      // is read.
      const RovoraMiniTalkInfo* row = rovoraMiniTalkTable().Find(id);
      if (!row) return {};
      return {.exists = true,
              .script = Format(Util::rovora_mini_talk_script_name, row->event_id, id),
              .title = row->sub_title};
    }
    default:
      return {};
  }
}

}  // namespace

StoryEntry FindStory(StoryType type, int id) {
  StoryEntry entry = LookUpStory(type, id);
  // Wipes what was built from a blank row, such as a script name formatted from its empty fields.
  // Type and id are set afterwards, so that even a missing story tells what was asked for; the
  // bookmark's error text prints both.
  if (!entry.exists) entry = {};
  entry.type = type;
  entry.id = id;
  return entry;
}

StoryScreenName ReturnScreenOf(StoryType type) {
  switch (type) {
    case StoryType::MainStory:
      return StoryScreenName::MainStory;
    case StoryType::Kyara:
      return StoryScreenName::CardStory;
    case StoryType::Event:
      return StoryScreenName::EventStory;
    case StoryType::Ikusei:
      return StoryScreenName::IkuseiStory;
    case StoryType::Love:
      return StoryScreenName::LoveStory;
    case StoryType::LoginStory:
      return StoryScreenName::LoginStory;
    case StoryType::Rovora:
      return StoryScreenName::RovoraStory;
    // Mini conversations have no case here and lead to the general story selection, as does an
    // unknown type.
    default:
      return StoryScreenName::StorySelect;
  }
}

std::string EpisodeNumber(int number) {
  return Localized("HOME_GAME_STORY_SCENARIO_SLOT_STORY_NUMBER", number);
}

std::pair<std::string, std::string> SplitSpotTitle(std::string_view title) {
  std::u32string plain = ToCharacters(title);
  for (char32_t& character : plain) {
    if (character == U'　') character = U' ';
  }
  const std::string blanked = FromCharacters(plain);
  // The words are views into `blanked`, which therefore has to stay unchanged until they are
  // copied out.
  const std::vector<std::string_view> words = Words(blanked);
  // Without a second word there is no number, and the whole trimmed title comes back.
  if (words.size() < 2) return {std::string(Trim(blanked)), {}};
  std::u32string number = ToCharacters(words[1]);
  for (char32_t& character : number) {
    // Full-width digits lie in the same order as the ASCII ones, so one fixed distance is taken
    // off: U+FF13 less 0xFEE0 is U+0033, the digit 3. Other characters stay as they are.
    if (character >= U'０' && character <= U'９') character -= U'０' - U'0';
  }
  return {std::string(words[0]), FromCharacters(number)};
}

}  // namespace velumen
