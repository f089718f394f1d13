/*
 * Puts the event's favoured minis on a row of places and lets them cheer in turn. Show asks
 * FavouredMinis for the list, which comes from a different table for a multiple replay event, and
 * loads one mini into each place. TakeTurns then goes round the places for as long as it runs.
 */
#include "game/event/screen/EventFavourites.h"

#include <set>

#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/events/EventEffectiveTables.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/characters/QxMiniKyara.h"

namespace velumen {
namespace {

const Registered<EventFavourites> registered;

/// One of each character.
std::vector<int> FavouredMinis() {
  constexpr EventEffectiveType kMini = EventEffectiveType::mini;
  const EventInfo& events = DataManager::event_info_list();
  const std::vector<int> favoured =
      events.GetEventType() == EventType::multipleReplayEvent
          ? DataManager::multipleReplayEffectiveTable().FavouritesOf(ToInt(events.GetMultipleReplayId()),
                                                                     kMini)
          : DataManager::eventEffectiveTable().FavouritesOf(ToInt(events.GetEventId()), kMini);
  std::set<CharaId> seen;
  std::vector<int> minis;
  for (const int id : favoured) {
    // Of two minis with the same character only the first in the table's order is kept.
    if (seen.insert(DataManager::mission_character_table().GetInfo(MissionCharaId{id}).chara_id).second)
      minis.push_back(id);
  }
  return minis;
}

}  // namespace

void EventFavourites::Show() {
  // Stores the new list and compares the old one with it, so an unchanged list loads nothing
  // again.
  if (std::vector<int> favoured = FavouredMinis(); std::exchange(minis, favoured) == favoured) return;
  Node().SetActive(!minis.empty());
  auto mini = minis.begin();
  for (const Ref<Object>& place : places->Children()) {
    for (const Ref<Object>& earlier : place->Children()) earlier->Destroy();
    place->SetActive(mini != minis.end());
    // With five minis and three places the last two are left out; spare places are switched off.
    if (mini != minis.end())
      LoadMiniKyara(MiniKyaraFile(MissionCharaId{*mini++}), place, *miniScale, {}, {this, [] {}});
  }
}

Routine EventFavourites::TakeTurns() {
  constexpr float kPause = 3;
  // With three places the order is 1, 2, 0, 1. A place without a mini still uses up its pause, and
  // there must be at least one place for the remainder to be defined.
  for (std::size_t turn = 1;; ++turn) {
    co_await Seconds(kPause);
    const std::vector<Ref<Object>> on_stage = places->Children();
    if (const Ref<QxMiniKyara> mini = on_stage[turn % on_stage.size()]->FindBelow<QxMiniKyara>())
      mini->PlayAnimation(MiniKyaraAnimation::win);
  }
}

}  // namespace velumen
