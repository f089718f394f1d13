#pragma once

#include <algorithm>
#include <vector>

#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// Which stories the player has unlocked, and which of those are unread. Except in the main story, one that
/// is locked counts as read.
struct ScenarioSelectInfo {
  using Ids = std::vector<int>;

  int lastUnlockMainChapter_id = 0;  ///< the chapter that the player's rank reaches
  Ids main_unlocked_ids, main_unread_ids, main_campaign_unlocked_ids;
  Ids card_unlocked_ids, card_unread_ids;
  Ids manga_unlocked_ids, manga_unread_ids;
  Ids event_unlocked_ids, event_unread_ids, event_campaign_unlocked_ids, event_archived_ids;
  Ids resin_unlock_epi;  ///< the episodes of training runs that the player has seen
  Ids affection_unlocked_ids, affection_unread_ids;
  Ids login_story_unlocked_ids, login_story_unread_ids, login_story_campaign_unlocked_ids;
  Ids rovora_unlocked_ids, rovora_unread_ids;
  Ids mini_talk_unlocked_ids, mini_talk_unread_ids;
  bool is_new = false;  ///< something is unread; the tower's stories and the small talks don't count

  ScenarioSelectInfo() = default;
  explicit ScenarioSelectInfo(const Json& user) { UpdateInfo(user); }

  /// "scenario_status" of an answer. The kinds of story that it leaves out stay as they are.
  void UpdateInfo(const Json& data);
  /// The answer to a meal.
  void UpdateAffectionInfo(const Json& data);
  /// The notice "story": newly unlocked ones.
  void AddInfo(const Json& notice);
  /// An exclamation mark (bikkuri) that is shown while `is_new`.
  void SetBikkuriObject(Ref<Object> mark);

  bool MainIsUnlock(int id) const { return Holds(main_unlocked_ids, id); }
  bool MainIsRead(int id) const {
    return main_unread_ids.empty() || (MainIsUnlock(id) && !Holds(main_unread_ids, id));
  }
  bool IsCampaignUnlocked(int id) const { return Holds(main_campaign_unlocked_ids, id); }
  bool CharaStoryIsUnlocked(int id) const { return Holds(card_unlocked_ids, id); }
  bool CharaStoryIsRead(int id) const { return !Holds(card_unread_ids, id); }
  bool CheckResinEpiRead(int id) const { return Holds(resin_unlock_epi, id); }
  bool MangaStoryIsUnlocked(MissionCharaId id) const { return Holds(manga_unlocked_ids, ToInt(id)); }
  bool MangaStoryIsRead(MissionCharaId id) const { return !Holds(manga_unread_ids, ToInt(id)); }
  bool EventStoryIsUnlocked(int id) const { return Holds(event_unlocked_ids, id); }
  bool EventCampaignIsUnlocked(int id) const { return Holds(event_campaign_unlocked_ids, id); }
  bool EventStoryIsRead(int id) const { return !Holds(event_unread_ids, id); }
  /// It still waits for its hour.
  bool EventStoryIsTimedOpen(int id) const;
  bool EventArchivedIsSale(int id) const { return Holds(event_archived_ids, id); }
  bool AffectionStoryIsUnlocked(int id) const { return Holds(affection_unlocked_ids, id); }
  bool AffectionStoryIsRead(int id) const { return !Holds(affection_unread_ids, id); }
  bool LoginStoryIsUnlocked(int id) const { return Holds(login_story_unlocked_ids, id); }
  bool LoginStoryIsRead(int id) const { return !Holds(login_story_unread_ids, id); }
  bool LoginStoryCampaignIsUnlocked(int id) const { return Holds(login_story_campaign_unlocked_ids, id); }
  bool RovoraStoryIsUnlocked(int id) const { return Holds(rovora_unlocked_ids, id); }
  bool RovoraStoryIsRead(int id) const { return !Holds(rovora_unread_ids, id); }
  bool MiniTalkIsUnlocked(int id) const { return Holds(mini_talk_unlocked_ids, id); }
  bool MiniTalkIsRead(int id) const { return !Holds(mini_talk_unread_ids, id); }

 private:
  static bool Holds(const Ids& ids, int id) { return std::ranges::find(ids, id) != ids.end(); }
  void Recompute();

  Ref<Object> is_new_bikkuri;
};

namespace DataManager {
inline ScenarioSelectInfo& scenario_select_info() { return Record<ScenarioSelectInfo>(); }
}  // namespace DataManager

}  // namespace velumen
