/*
 * Opens stories for keys, lends those of past events for a season, and rewards whole parts of the
 * main story once they are read. All of it works on the player's "scenario_status": opening fills
 * the unlocked and unread lists, and a part counts as read when its episodes are in the first and
 * gone from the second. The gifts are sent after a reading report or before home, and the list of
 * received parts is filled apart from that, when the player comes home or asks for it.
 */
#include <algorithm>

#include "game/data/StoryType.h"
#include "game/data/tables/Period.h"
#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

constexpr int kStoryKey = 16;
constexpr std::size_t kMostFavorites = 500;

/// Where a kind of story that keys open stands in the tables and in the player's record.
struct KeyedKind {
  StoryType type;
  const char *status, *table, *group_column, *keys_column;
};
// The columns for the group and for the price in keys differ from table to table, so each kind
// names its own.
constexpr KeyedKind kKeyedKinds[] = {
    {StoryType::Event, "event", "EventScenarioTable", "event_id", "need_key_count"},
    {StoryType::LoginStory, "login", "LoginStoryTable", "event_scenario_chapter_id", "unlock_key_count"},
    {StoryType::Rovora, "rovora", "EventRovoraTable", "event_id", "need_key_count"},
    {StoryType::MiniConversation, "mini_talk", "RovoraMiniTalkTable", "event_id", "unlock_key_count"}};

// Opens one story, or with a "chapter_id" the stories of its group in table order. A single story
// that can't be opened is refused; a chapter just stops there and keeps what it has opened.
void Unlock(Call& call) {
  const auto kind = std::ranges::find(kKeyedKinds, call.body.Get<StoryType>("type"), &KeyedKind::type);
  RefuseUnless(kind != std::end(kKeyedKinds));
  const bool is_all = call.body.Has("chapter_id");
  std::vector<const Row*> stories;
  if (is_all) {
    const Row& chapter = RowOf("EventScenarioChapterTable", call.body.Get<int>("chapter_id"));
    // The group's number is read from the chapter's row under the same column name that the
    // stories use.
    stories = RowsOf(kind->table).Where(kind->group_column, chapter.Int(kind->group_column));
  } else {
    stories = {&RowOf(kind->table, call.body.Get<int>("scenario_id"))};
  }

  for (const Row* story : stories) {
    // Skipped without payment, so asking again for an open story succeeds and costs nothing.
    if (Lists(call.User()["scenario_status"][kind->status]["unlocked_ids"], story->Id())) continue;
    const int keys = story->Int(kind->keys_column);
    // The keys are counted anew for each story, because the payments below reduce them. With 5
    // keys and stories at 2 each, two open and the third stops with 1 key left.
    const bool can_open =
        OrNever(story->Date("key_open_date")) <= call.now && call.ledger.Held(kStoryKey) >= keys;
    // A whole chapter opens as far as it can.
    if (is_all && !can_open) break;
    RefuseUnless(can_open);
    call.ledger.Pay(kStoryKey, keys);
    Json& status = call.User()["scenario_status"][kind->status];
    AddOnce(status["unlocked_ids"], story->Id());
    AddOnce(status["unread_ids"], story->Id());
  }
  call.answer.Set("scenario_status", call.User()["scenario_status"]);
  call.ledger.Write(call.answer);
  // Also if the story was paid before, and that answer was lost.
  call.answer["items"].Set(std::to_string(kStoryKey), call.ledger.Held(kStoryKey));
}

/// For a week everybody may read the stories of two events that are over, without keys.
void LendEventStories(Call& call) {
  constexpr int kEventStoryCampaign = 11, kEventStories = 1, kLentChapters[] = {1, 9};
  // Outside the season this is empty: the loop ends at once and the empty list written below takes
  // the loan back.
  const std::optional<Season> season = SeasonAt("lent stories", call.now);
  Json& status = call.User()["scenario_status"]["event"];
  Json lent = Json::Array();
  for (const int chapter : kLentChapters) {
    if (!season) break;
    // The id is made from campaign and chapter, 1101 and 1109 here, so the two don't clash.
    call.answer["campaigns"].Add(Json::Object({{"id", kEventStoryCampaign * 100 + chapter},
                                               {"campaign_type", kEventStoryCampaign},
                                               {"start_time", season->begins.ToString()},
                                               {"end_time", season->ends.AddSeconds(-1).ToString()},
                                               {"value1", kEventStories},
                                               {"value2", chapter}}));
    const Row& event = RowOf("EventScenarioChapterTable", chapter);
    for (const Row* story : RowsOf("EventScenarioTable").Where("event_id", event.Int("event_id"))) {
      // Stories the player has opened himself are left out, so the list holds only what he would
      // lose when the season ends.
      if (!Lists(status["unlocked_ids"], story->Id())) lent.Add(story->Id());
    }
  }
  // Kept in the player's record, where the check for open stories looks, and copied into home's
  // answer, which is already built by now.
  status.Set("campaign_unlocked_ids", lent);
  call.answer["user"]["scenario_status"]["event"].Set("campaign_unlocked_ids", lent);
}

// An episode that is still locked keeps the part unread, just like one waiting in the unread list.
// A part with no episodes counts as read.
bool HasReadPart(const Call& call, const std::string& part) {
  const Json& main = call.User()["scenario_status"]["main"];
  for (const Row* chapter : RowsOf("MainScenarioChapterTable").Where("part_id", part)) {
    for (const Row* episode : RowsOf("MainScenarioTable").Where("chapterId", chapter->Id())) {
      if (!Lists(main["unlocked_ids"], episode->Id()) || Lists(main["unread_ids"], episode->Id()))
        return false;
    }
  }
  return true;
}

/// Of each part that is read to its end.
std::vector<const Row*> EarnedPartRewards(const Call& call) {
  // Holds pointers into the table's rows, which it does not own.
  std::vector<const Row*> earned;
  for (const Row& reward : RowsOf("MainScenarioShareRewardTable")) {
    if (HasReadPart(call, reward.Text("part_id"))) earned.push_back(&reward);
  }
  return earned;
}

/// They come with the report of the last story, once.
void SendPartRewards(Call& call) {
  // Goes through the earned parts on each call; the mark under the part's name is what limits the
  // gift to one. A new kind of call can therefore use this without sending twice.
  for (const Row* reward : EarnedPartRewards(call)) {
    const std::string& part = reward->Text("part_id");
    if (call.Player().FirstTime("shared part " + part))
      call.ledger.SendGroup(reward->Int("reward_group_id"), "讀完第 " + part + " 部的謝禮");
  }
}

/// Not before he comes home: until then the end of the story tells of them, also if its report was sent
/// twice.
void NameReceivedParts(Call& call) {
  // Sends first, for a player who had read the part before any report could bring the gift. Runs
  // before home, so that home's answer can already name the part.
  SendPartRewards(call);
  for (const Row* reward : EarnedPartRewards(call))
    AddOnce(call.User()["share_reward_received_part_ids"], reward->Text("part_id"));
}

void ReceiveShareReward(Call& call) {
  const std::string part = call.body.Get<std::string>("main_scenario_part_id");
  // Refuses a part that has no gift as well as one not read to the end. The first test matters
  // because an unknown part has no chapters and would pass HasReadPart.
  RefuseUnless(!RowsOf("MainScenarioShareRewardTable").Where("part_id", part).empty() &&
               HasReadPart(call, part));
  NameReceivedParts(call);
}

void AddDebugFavorites(Call& call) {
  int wanted = call.body.Get<int>("count");
  Json& favorites = call.User()["scenario_favorites"];
  for (const auto& [type, table] : {std::pair{StoryType::MainStory, "MainScenarioTable"},
                                    {StoryType::Event, "EventScenarioTable"},
                                    {StoryType::Ikusei, "IkuEpiTable"}}) {
    for (const Row& story : RowsOf(table)) {
      // AddOnce counts as 1 only for a new entry, so stories that are already favorites don't use
      // up `wanted`. The size is checked before each one, which stops the list at 500.
      if (wanted > 0 && favorites.Size() < kMostFavorites)
        wanted -= AddOnce(favorites, Json::Object({{"type", type}, {"id", story.Id()}}));
    }
  }
  call.answer.Set("scenario_favorites", favorites);
}

void ResetDebugFavorites(Call& call) {
  call.answer.Set("scenario_favorites", call.User().Set("scenario_favorites", Json::Array()));
}

// SendPartRewards has to run after the reading report, which takes the last story off the unread
// list; before it, the part would still look unfinished.
const Rules registered{{"game/scenarioUnlock", Unlock, Rule::kOwnAnswer},
                       After("game/home", LendEventStories),
                       After("game/scenarioRead", SendPartRewards),
                       Before("game/home", NameReceivedParts),
                       {"game/mainScenarioShareRewardReceive", ReceiveShareReward},
                       {"debug/addScenarioFavorites", AddDebugFavorites},
                       {"debug/resetScenarioFavorites", ResetDebugFavorites}};

}  // namespace

}  // namespace velumen::sample
