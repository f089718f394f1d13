/*
 * Defines how card stories, affection stories and comics are looked up, named, unlocked, rewarded
 * and followed. Each class overrides StoryKind methods for one type, and the constants at the end
 * register themselves by being constructed, so callers reach them through StoryKind::Of and not by
 * name. Rows come from the tables and the read and unlock state from scenario_select_info; the
 * classes add no fields of their own.
 */
#include "game/core/words/ResourceNames.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/stories/CharaScenarioTables.h"
#include "game/resources/language/Localized.h"
#include "game/story/kinds/StoryKind.h"

namespace velumen {
namespace {

using namespace DataManager;

/// The stories that come with partner cards.
class CardStories : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const auto& row = chara_scenario_table().GetSingleScenario(id);
    // A row with id 0 means the story is unknown; the other fields are filled in regardless, and
    // FindStory then drops them.
    return {.exists = row.id != 0,
            .script = Format(Util::card_story_script_name, row.cardId, row.num),
            .title = row.sub_title,
            .number = EpisodeNumber(row.num),
            .chara = row.chara_id};
  }
  std::string BookmarkTitle(const StoryEntry& story) const override {
    return Localized("HOME_GAME_STORY_BOOKMARK_CHARA_STORY_TITLE", NameOf(story.chara), story.title,
                     chara_scenario_table().GetSingleScenario(story.id).num);
  }
  std::string OfferText(int id) const override {
    const auto& row = chara_scenario_table().GetSingleScenario(id);
    return Offer(row.sub_title, row.num);
  }

  bool IsUnlocked(int id) const override { return scenario_select_info().CharaStoryIsUnlocked(id); }
  bool IsRead(int id) const override { return scenario_select_info().CharaStoryIsRead(id); }

  RewardGroupId FirstReadingReward(int id) const override {
    return chara_scenario_table().GetSingleScenario(id).rewardGroupid;
  }
  std::optional<NextStory> Next(int id) const override {
    const auto& read = chara_scenario_table().GetSingleScenario(id);
    std::optional<NextStory> next;
    int last_unlocked = 0;
    for (const auto& row : chara_scenario_table().GetScenarioListByCardId(read.chara_id, read.cardId)) {
      if (row.num == read.num + 1) next = {row.id, Format(Util::card_story_script_name, row.cardId, row.num)};
      if (IsUnlocked(row.id)) last_unlocked = row.id;
    }
    // last_unlocked is the last unlocked row in list order, so this needs ids that rise along the
    // list. With 21 read, 22 next and 23 the last unlocked, 23 >= 22 offers 22; with nothing past
    // 21 unlocked, 21 < 22 gives nothing.
    return next && last_unlocked >= next->id ? next : std::nullopt;
  }
  StoryScreenName ReturnScreen() const override { return StoryScreenName::CardStory; }
};

/// Those that affection opens.
class LoveStories : public StoryKind {
 public:
  using StoryKind::StoryKind;

  StoryEntry Find(int id) const override {
    const auto& row = love_scenario_table().GetSingleScenario(id);
    return {.exists = row.id != 0,
            .script = Format(Util::love_story_script_name, row.key_chara_id, row.no),
            .title = row.sub_title,
            .number = EpisodeNumber(row.no),
            .chara = row.key_chara_id};
  }
  std::string BookmarkTitle(const StoryEntry& story) const override {
    return Localized("HOME_GAME_STORY_BOOKMARK_CHARA_STORY_TITLE", NameOf(story.chara), story.title,
                     love_scenario_table().GetSingleScenario(story.id).no);
  }
  std::string OfferText(int id) const override {
    const auto& row = love_scenario_table().GetSingleScenario(id);
    // The offer counts the story's place in the character's list, while Find and the bookmark show
    // the row's own no.
    return Offer(row.sub_title, NumberWhere(love_scenario_table().GetScenarioChapterList(row.key_chara_id),
                                            Is(&LoveScenarioTable::Info::id, id)));
  }

  bool IsUnlocked(int id) const override { return scenario_select_info().AffectionStoryIsUnlocked(id); }
  bool IsRead(int id) const override { return scenario_select_info().AffectionStoryIsRead(id); }

  RewardGroupId FirstReadingReward(int id) const override {
    return love_scenario_table().GetSingleScenario(id).reward_group_id;
  }
  std::optional<NextStory> Next(int id) const override {
    const auto& read = love_scenario_table().GetSingleScenario(id);
    for (const auto& row : love_scenario_table().GetScenarioChapterList(read.key_chara_id)) {
      // The number and the unlock must hold for the same row. After no 4 only an unlocked no 5 is
      // taken, and a missing 5 is not skipped in favour of 6.
      if (row.no == read.no + 1 && IsUnlocked(row.id))
        return NextStory{row.id, Format(Util::love_story_script_name, row.key_chara_id, row.no)};
    }
    return {};
  }
  StoryScreenName ReturnScreen() const override { return StoryScreenName::LoveStory; }
};

/// Their list shows them itself, as pictures.
class Comics : public StoryKind {
 public:
  using StoryKind::StoryKind;

  // Only the reward is particular to comics. With no ReturnScreen of their own they keep
  // StorySelect, which makes TakesBookmark false.
  RewardGroupId FirstReadingReward(int id) const override {
    return mission_character_manga_table().GetSingleScenario(id).rewardGroupid;
  }
};

// The constructor enters each object in the map under its type; without its line here, a type
// would fall back to mission_talks.
const CardStories card_stories(StoryType::Kyara);
const LoveStories love_stories(StoryType::Love);
const Comics comics(StoryType::Manga);

}  // namespace
}  // namespace velumen
