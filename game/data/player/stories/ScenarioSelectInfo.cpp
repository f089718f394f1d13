/*
 * Holds the unlocked and unread story ids by kind. `UpdateInfo` replaces the lists of the kinds
 * that an answer names, while `AddInfo` appends what a notice brings. Both end in `Recompute`,
 * which derives the chapter reached and `is_new` from the lists, the episode table and the
 * player's rank, and then shows or hides the mark. The rank in `main_info` must therefore be up to
 * date before either is called.
 */
#include "game/data/player/stories/ScenarioSelectInfo.h"

#include "engine/values/Json.h"
#include "game/data/LooseJson.h"
#include "game/data/ServerClock.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/events/StampRallyInfo.h"
#include "game/data/tables/stories/EventScenarioTables.h"
#include "game/data/tables/stories/MainScenarioTable.h"

namespace velumen {

void ScenarioSelectInfo::UpdateInfo(const Json& data) {
  const Json& status = data["scenario_status"];
  // Returns the kind's object so that the caller can read further lists from it, or null if the
  // answer leaves the kind out, in which case both lists stay untouched.
  const auto read = [&](std::string_view name, Ids& unlocked, Ids& unread) {
    const Json* kind = status.Find(name);
    if (kind) {
      unlocked = kind->Get<Ids>("unlocked_ids");
      unread = kind->Get<Ids>("unread_ids");
    }
    return kind;
  };
  if (const Json* main = read("main", main_unlocked_ids, main_unread_ids)) {
    main_campaign_unlocked_ids = main->Get<Ids>("campaign_unlocked_ids");
  }
  if (const Json* event = read("event", event_unlocked_ids, event_unread_ids)) {
    // The present list is the default, so an answer that names the kind but not this key keeps the
    // old ids.
    event_campaign_unlocked_ids = event->Get("campaign_unlocked_ids", event_campaign_unlocked_ids);
    event_archived_ids = event->Get("archived_ids", event_archived_ids);
  }
  if (const Json* login = read("login", login_story_unlocked_ids, login_story_unread_ids)) {
    login_story_campaign_unlocked_ids =
        login->Get("campaign_unlocked_ids", login_story_campaign_unlocked_ids);
  }
  read("card", card_unlocked_ids, card_unread_ids);
  read("mission_character_manga", manga_unlocked_ids, manga_unread_ids);
  read("affection", affection_unlocked_ids, affection_unread_ids);
  read("rovora", rovora_unlocked_ids, rovora_unread_ids);
  read("mini_talk", mini_talk_unlocked_ids, mini_talk_unread_ids);
  if (const Json* resin = status.Find("resin")) resin_unlock_epi = resin->Get<Ids>("unlocked_ids");

  // The stamps stand beside "scenario_status" in the answer, not inside it.
  if (const Json* stamps = data.Find("new_stamp_ids"))
    DataManager::stamp_rally_info().SetNewStampIds(stamps->As<Ids>(), /*by_reading=*/true);
  Recompute();
}

bool ScenarioSelectInfo::EventStoryIsTimedOpen(int id) const {
  return DataManager::event_scenario_table().GetSingleScenario(id).timed_open_date >
         DataManager::GetAcutalServerTime();
}

void ScenarioSelectInfo::UpdateAffectionInfo(const Json& data) {
  if (const Json* ids = data.Find("unlocked_affection_scenario_ids"))
    affection_unlocked_ids = LooseInts(*ids);
  if (const Json* ids = data.Find("unread_affection_scenario_ids")) affection_unread_ids = LooseInts(*ids);
}

void ScenarioSelectInfo::AddInfo(const Json& notice) {
  // Appends the same ids to each of the lists given. An id that is there already then stands
  // twice, which the lookups don't mind.
  const auto add = [&](std::string_view kind, std::initializer_list<Ids*> lists) {
    const Ids ids = notice.Get(kind, Ids());
    for (Ids* list : lists) list->insert(list->end(), ids.begin(), ids.end());
  };
  add("main", {&main_unlocked_ids, &main_unread_ids});
  add("card", {&card_unlocked_ids, &card_unread_ids});
  add("mission_character_manga", {&manga_unlocked_ids, &manga_unread_ids});
  // A newly unlocked event story goes into the campaign list too, and so does a login story below;
  // the other kinds fill two lists.
  add("event", {&event_unlocked_ids, &event_unread_ids, &event_campaign_unlocked_ids});
  add("affection", {&affection_unlocked_ids, &affection_unread_ids});
  add("login", {&login_story_unlocked_ids, &login_story_unread_ids, &login_story_campaign_unlocked_ids});
  Recompute();
}

// The mark is kept, so that `Recompute` can pass it in again whenever `is_new` may have changed.
// An empty reference is allowed and shows nothing.
void ScenarioSelectInfo::SetBikkuriObject(Ref<Object> mark) {
  is_new_bikkuri = mark;
  if (mark) mark->SetActive(is_new);
}

void ScenarioSelectInfo::Recompute() {
  lastUnlockMainChapter_id = 0;
  // The walk stops at the first episode above the player's rank, so the table must be in rising
  // order of rank. With key ranks 1, 5 and 10 and a player of rank 7, the chapter of the second
  // episode remains; if even the first is too high, it is 0.
  for (const auto& episode : DataManager::main_scenario_table().GetAllInfo()) {
    if (episode.key_rank() > DataManager::main_info().rank) break;
    lastUnlockMainChapter_id = ToInt(episode.chapterId);
  }
  is_new = !main_unread_ids.empty() || !card_unread_ids.empty() || !manga_unread_ids.empty() ||
           !event_unread_ids.empty() || !affection_unread_ids.empty() || !login_story_unread_ids.empty();
  SetBikkuriObject(is_new_bikkuri);
}

}  // namespace velumen
