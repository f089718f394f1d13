#pragma once

#include "game/data/DataManager.h"
#include "game/data/filters/SortKinds.h"

namespace velumen {

/// What the player has chosen for this run of the program; none of it is saved.
struct LocalChoices {
  /// What the automatic choice (hensei) of a party looks for.
  SortBonus auto_hensei_card_prioritize = SortBonus::all;
  bool auto_hensei_card_event_bonus = false;
  SortBonus auto_hensei_mini_prioritize = SortBonus::all;
  bool auto_hensei_mini_event_bonus = false;

  bool storyIsAuto = false;
  int oldStorySettingData = -1;
};

namespace DataManager {
inline LocalChoices& local_choices() { return Record<LocalChoices>(); }
}  // namespace DataManager

}  // namespace velumen
