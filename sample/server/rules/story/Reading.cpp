/*
 * Takes the player's reports about stories: which he has read, which he marks as favorites, and
 * whether one is open to him. A request names a story by type and id, and kStoryKinds turns the
 * type into the place in "scenario_status" and the table where that story stands. Reading moves a
 * story out of the unread list and pays its gift once. After home, the login story of the day is
 * added to the same record.
 */
#include <algorithm>

#include "game/data/StoryType.h"
#include "sample/server/Calendar.h"
#include "sample/server/Questions.h"
#include "sample/server/Rules.h"

namespace velumen::sample {
namespace {

constexpr std::size_t kMostHearts = 500;

// `key` names the lists in the player's "scenario_status", `table` the rows. A null
// `reward_column` means that reading this kind brings no gift.
struct StoryKind {
  StoryType type;
  const char *key, *table;
  const char* reward_column = nullptr;
};

// The reward columns are spelled differently from table to table, in case and underscores, and
// must be kept exactly so.
constexpr StoryKind kStoryKinds[] = {
    {StoryType::MainStory, "main", "MainScenarioTable", "rewardGroupid"},
    {StoryType::Kyara, "card", "CharaScenarioTable", "rewardGroupid"},
    {StoryType::Manga, "mission_character_manga", "MissionCharacterMangaTable", "rewardGroupid"},
    {StoryType::Event, "event", "EventScenarioTable", "rewardGroupId"},
    {StoryType::Ikusei, "resin", "IkuEpiTable"},
    {StoryType::Love, "affection", "LoveScenarioTable", "reward_group_id"},
    {StoryType::LoginStory, "login", "LoginStoryTable"},
    {StoryType::Rovora, "rovora", "EventRovoraTable"},
    {StoryType::MiniConversation, "mini_talk", "RovoraMiniTalkTable"},
};

// An unknown type is refused, so the reference given back points into the constant table.
const StoryKind& KindOfStory(const Json& story) {
  const auto kind = std::ranges::find(kStoryKinds, story.Get<StoryType>("type"), &StoryKind::type);
  RefuseUnless(kind != std::end(kStoryKinds));
  return *kind;
}

// Uses Find, as a player may have no record yet of that kind or list; Lists is then handed a null
// pointer.
bool IsListed(const Call& call, const char* kind, const char* list, int id) {
  const Json* stories = call.User()["scenario_status"].Find(kind);
  const Json* ids = stories ? stories->Find(list) : nullptr;
  return Lists(ids, id);
}

void ReadStory(Call& call) {
  const StoryKind& kind = KindOfStory(call.body);
  const int id = call.body.Get<int>("id");
  const Row& story = RowOf(kind.table, id);
  // Must be asked before the erase below, which would make the answer false.
  const bool was_unread = IsListed(call, kind.key, "unread_ids", id);
  if (was_unread) std::erase(call.User()["scenario_status"][kind.key]["unread_ids"].Items(), Json(id));

  // Two guards. Only an unread story counts, so a report about a locked one doesn't use up the
  // mark. The lasting mark then stops a second gift when a story turns unread again, as an episode
  // does that a campaign lends twice.
  if (was_unread && call.Player().FirstTime("story " + std::string(kind.key) + " " + std::to_string(id))) {
    if (kind.reward_column && story.Has(kind.reward_column))
      call.ledger.SendGroup(story.Int(kind.reward_column), "初次閱讀的謝禮");
    call.ledger.Count({IraiType::story, static_cast<int>(kind.type)});
  }
  call.answer.Set("scenario_status", call.User()["scenario_status"]);
  call.answer.Set("share_reward_received_part_ids", call.User()["share_reward_received_part_ids"]);
}

void ChangeHearts(Call& call) {
  Json& hearts = call.User()["scenario_favorites"];
  // Rebuilt from type and id alone, so that further fields in a request can't keep two equal
  // stories from matching.
  const auto heart = [](const Json& story) {
    return Json::Object({{"type", KindOfStory(story).type}, {"id", story.Get<int>("id")}});
  };
  // Deleting comes before adding and the limit is checked last, so a player with 500 can swap one
  // for another. A story named in both lists stays.
  if (const Json* gone = call.body.Find("scenarios_to_delete")) {
    for (const Json& story : gone->Items()) std::erase(hearts.Items(), heart(story));
  }
  if (const Json* added = call.body.Find("scenarios_to_add")) {
    for (const Json& story : added->Items()) AddOnce(hearts, heart(story));
  }
  RefuseUnless(hearts.Size() <= kMostHearts);
  call.answer.Set("scenario_favorites", hearts);
}

// A story lent by a campaign counts as open too. A closed one is answered with false, not refused.
void CheckStoryIsOpen(Call& call) {
  const char* kind = KindOfStory(call.body).key;
  const int id = call.body.Get<int>("id");
  call.answer.Set(
      "ok", IsListed(call, kind, "unlocked_ids", id) || IsListed(call, kind, "campaign_unlocked_ids", id));
}

/// While a chapter of login stories runs, its episodes come with the day's first login: the first on the day
/// of the year on which it began, and one on each day after that.
void AddLoginStory(Call& call) {
  Json* bonus = call.answer.Find("login_bonus");
  // Counts the rows of each chapter seen so far. It must rise before any row is skipped, or later
  // episodes would slip to earlier days: with a start on May 1, the third row belongs to May 3.
  std::map<int, int> episodes_before;
  for (const Row& story : RowsOf("LoginStoryTable")) {
    const DateTime start = story.Date("start_date");
    const DateTime day = start.AddDays(episodes_before[story.Int("event_scenario_chapter_id")]++);
    if (!bonus || call.now < start || call.now > story.Date("end_date")) continue;
    // Only month and day are compared, so a chapter that runs on into later years comes again on
    // the same days.
    if (GameDay(day).ToString("MM-dd") != GameDay(call.now).ToString("MM-dd")) continue;
    bonus->Set("login_story_id", story.Id());
    // Home's answer is already built when this runs, so the story goes into it as well as into the
    // player's record.
    for (Json* user : {&call.User(), &call.answer["user"]})
      AddOnce((*user)["scenario_status"]["login"]["unlocked_ids"], story.Id());
  }
}

const Rules registered{{"game/scenarioRead", ReadStory},
                       {"game/scenarioFavorites", ChangeHearts},
                       {"game/checkScenarioRead", CheckStoryIsOpen},
                       After("game/home", AddLoginStory)};

}  // namespace
}  // namespace velumen::sample
