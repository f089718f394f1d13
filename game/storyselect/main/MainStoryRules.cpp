/*
 * Works out what the main story screens list, from the player's unlocked and read episodes, rank,
 * campaigns and the story tables. Parts builds the doors, Chapters the pile of one part, Episodes
 * the rows of one chapter. Results are built anew on each call, so a caller that keeps one must
 * ask again after an unlock. Chapters and episodes follow the same idea: what is open is listed,
 * and the next one after it.
 */
#include "game/storyselect/main/MainStoryRules.h"

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/home/CampaignInfo.h"
#include "game/data/player/stories/MainScenarioExp.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/Period.h"
#include "game/data/tables/stories/MainScenarioChapterTable.h"
#include "game/data/tables/stories/MainScenarioKeyExpTable.h"
#include "game/data/tables/stories/MainScenarioTable.h"

namespace velumen {

namespace MainStory {
namespace {

constexpr float kSecondPart = 2;

const ScenarioSelectInfo& Stories() { return DataManager::scenario_select_info(); }
auto ChaptersOf(float part_id) {
  return DataManager::main_scenario_chapter_table().GetScenarioPartChapterList(part_id);
}
auto EpisodesOf(MainScenarioChapterId chapter) {
  return DataManager::main_scenario_table().GetScenarioChapterList(chapter);
}

// Treats the part as one range of ids from its first to its last episode, so the table must be
// sorted by id and parts must not interleave. With episodes 101 to 130, id 115 matches and 131
// does not. A part without episodes never matches.
bool ListsOneOfPart(const std::vector<int>& ids, float part_id) {
  const auto episodes = DataManager::main_scenario_table().GetScenarioPartList(part_id);
  return !episodes.empty() && std::ranges::any_of(ids, [&](int id) {
    return id >= episodes.front().id && id <= episodes.back().id;
  });
}

/// An episode of it is open although the player's rank does not reach it.
bool IsOpenedEarly(MainScenarioChapterId chapter) {
  // The comparison is strict: with a last chapter of 11, an unlocked chapter 12 is early, but
  // chapter 11 is not.
  return Stories().lastUnlockMainChapter_id < ToInt(chapter) &&
         DataManager::main_scenario_table().GetScenarioIsUnlockByChapterId(chapter);
}

bool EndsUnlocked(MainScenarioChapterId chapter) {
  // The last episode alone decides; a chapter without episodes, or one that does not exist, gives
  // false.
  const auto episodes = EpisodesOf(chapter);
  return !episodes.empty() && Stories().MainIsUnlock(episodes.back().id);
}

PartDoor DoorOf(float part_id) {
  PartDoor door{.part_id = part_id,
                .campaign = GetIsCampaign(part_id),
                .is_new = ListsOneOfPart(Stories().main_unread_ids, part_id),
                .opens_by_reading =
                    part_id == kSecondPart && DataManager::main_scenario_key_exp_Table().IsExpEvent(part_id)};
  door.unlocked = door.campaign || HasUnlocked(part_id);
  const auto first_part = DataManager::main_scenario_table().GetScenarioPartList(1);
  if (door.opens_by_reading && !door.campaign && !first_part.empty()) {
    // While key experience is collected, part 2 opens at the rank of part 1's last episode: if
    // that is 40, rank 40 is enough. Below it, a campaign on part 1 lets the reading of that last
    // episode decide, replacing the answer from HasUnlocked. Without such a campaign that answer
    // stands.
    if (DataManager::main_info().rank >= first_part.back().key_rank()) {
      door.unlocked = true;
    } else if (GetIsCampaign(1)) {
      door.unlocked = Stories().MainIsRead(first_part.back().id);
    }
  }
  // Needs a part with at least one chapter, which Parts checks before calling.
  const auto episodes = EpisodesOf(ChaptersOf(part_id).front().id);
  if (!door.unlocked && !episodes.empty()) door.key_rank = episodes.front().key_rank();
  return door;
}

int LastChapterReached(float part_id) {
  if (!DataManager::main_scenario_key_exp_Table().IsExpEvent(part_id))
    return Stories().lastUnlockMainChapter_id;
  // Must come before the getter, which takes no part and so relies on what was just updated.
  DataManager::main_scenario_exp().UpdateLastUnlockMainChapterId(part_id);
  return DataManager::main_scenario_exp().GetExpLastUnlockMainChapterId();
}

}  // namespace

std::vector<PartDoor> Parts() {
  const MainScenarioChapterTable& table = DataManager::main_scenario_chapter_table();
  std::vector<PartDoor> doors;
  for (const auto& [part_id, chapters] : table.GetScenarioAllChapterDictionary()) {
    if (!chapters.empty() && table.IsPartStart(part_id)) doors.push_back(DoorOf(part_id));
  }
  return doors;
}

bool HasUnlocked(float part_id) { return ListsOneOfPart(Stories().main_unlocked_ids, part_id); }

bool GetIsCampaign(float part_id) {
  for (const auto& chapter : ChaptersOf(part_id)) {
    if (!DataManager::campaign_info().IsCampaignMainStoryChapterId(chapter.id)) continue;
    for (const auto& episode : EpisodesOf(chapter.id)) {
      // One such episode is enough. At rank 20 an unread episode of key rank 21 counts and one of
      // key rank 20 does not, since rank alone reaches it.
      if (episode.key_rank() > DataManager::main_info().rank && !Stories().MainIsRead(episode.id))
        return true;
    }
  }
  return false;
}

std::vector<Chapter> Chapters(float part_id) {
  const auto rows = ChaptersOf(part_id);
  std::vector all(rows.begin(), rows.end());
  if (all.empty()) return {};
  const int reached = LastChapterReached(part_id);
  const MainScenarioChapterId upcoming{reached};
  // The player may have reached past the last chapter in the table; a placeholder then stands for
  // the coming one. The IsChapter test keeps out an id that exists elsewhere, such as in another
  // part.
  if (part_id >= kSecondPart && all.back().id < upcoming &&
      !DataManager::main_scenario_chapter_table().IsChapter(upcoming)) {
    const std::string& title = all.back().title;
    // A last title of "12章" gives 12, and the placeholder becomes "13 章". If no number can be
    // read, reached - 1 makes it carry the reached id itself. Adding 1LL keeps the sum from
    // overflowing an int.
    const int number = TryParseInt(title.substr(0, title.find("章"))).value_or(reached - 1);
    all.push_back({.id = upcoming, .title = Format("{0} 章", number + 1LL), .part_id = part_id});
  }

  const CampaignInfo& campaigns = DataManager::campaign_info();
  const MainScenarioTable& table = DataManager::main_scenario_table();
  std::vector<Chapter> listed;
  for (std::size_t i = 0; i < all.size(); ++i) {
    const MainScenarioChapterId id = all[i].id;
    const bool in_campaign =
        id >= campaigns.GetOpenMainStoryFirstChapterId() && id <= campaigns.GetOpenMainStoryLastChapterId();
    // Testing the previous id lists one chapter beyond the reached one: with ids 1 to 5 and 3
    // reached, 4 is listed and 5 is not. A chapter opened early brings in its successor only when
    // its last episode is unlocked.
    const bool is_listed = i == 0 || reached >= ToInt(all[i - 1].id) || in_campaign || IsOpenedEarly(id) ||
                           (IsOpenedEarly(all[i - 1].id) && EndsUnlocked(all[i - 1].id));
    if (!is_listed) continue;
    const bool is_unlock = table.GetScenarioIsUnlockByChapterId(id);
    const auto episodes = EpisodesOf(id);
    // The first chapter is never marked as not released. The key rank stays 0 for a chapter with
    // fewer than two episodes, the placeholder included.
    listed.push_back({.id = id,
                      .title = all[i].title,
                      .sub_title = all[i].sub_title,
                      .is_read = table.GetScenarioIsUnlockAndIsReadByChapterId(id),
                      .is_unlock = is_unlock,
                      .not_released = i > 0 && !is_unlock && !table.IsOpenChapter(id),
                      .key_rank = episodes.size() >= 2 ? episodes.front().key_rank() : 0});
  }
  return listed;
}

std::vector<EpisodeRow> Episodes(MainScenarioChapterId chapter) {
  const auto episodes = EpisodesOf(chapter);
  if (episodes.empty()) return {};
  const MainScenarioChapterId before{ToInt(chapter) - 1};
  const MainScenarioKeyExpTable& key_exp = DataManager::main_scenario_key_exp_Table();
  // If the chapter before is a key experience one, this chapter lists nothing until the start time
  // tied to its first episode has passed.
  if (key_exp.IsExpEvent(before) && !HasPassed(key_exp.GetInfo(episodes.front().key_exp_id).start_time))
    return {};

  const auto part =
      ChaptersOf(DataManager::main_scenario_chapter_table().GetSingleScenarioChapter(chapter).part_id);
  const bool opened_early = IsOpenedEarly(chapter);
  // The first episode has none before it in this chapter, so the end of the previous chapter
  // stands in. A part's first chapter needs no such predecessor.
  bool follows_unlocked = EndsUnlocked(before) || (!part.empty() && part.front().id == chapter);
  std::vector<EpisodeRow> rows;
  for (const auto& episode : episodes) {
    const bool unlocked = Stories().MainIsUnlock(episode.id);
    // In a chapter opened early, having read an episode does not count while it is locked.
    const bool read = Stories().MainIsRead(episode.id) && (unlocked || !opened_early);
    if (read || unlocked || follows_unlocked) {
      EpisodeRow& row = rows.emplace_back(EpisodeRow::Of(StoryType::MainStory, episode.id, unlocked));
      row.campaign = unlocked && !read && Stories().IsCampaignUnlocked(episode.id);
      // The campaign mark takes the place of these two, which EpisodeRow::Of may have set.
      if (row.campaign) row.is_new = row.takes_heart = false;
    }
    // Set after the test and from the lock alone. Of four unread episodes with two unlocked, the
    // third is listed as locked and the fourth is left out.
    follows_unlocked = unlocked;
  }
  return rows;
}

}  // namespace MainStory

}  // namespace velumen
