#pragma once

#include "game/story/kinds/StoryKind.h"

namespace velumen {

/// One row of a list of episodes.
struct EpisodeRow : StoryEntry {
  bool unlocked = true;  ///< as the player's record says
  bool masked = false;   ///< it looks locked
  bool is_new = false;
  bool takes_heart = true;
  bool time_locked = false;
  bool campaign = false;           ///< a campaign offers it
  bool campaign_unlocked = false;  ///< and the server has opened it for that
  std::string label;               ///< among the hearts: its kind, or whose it is
  std::string card_icon;

  static EpisodeRow Of(StoryType type, int id) { return Of(type, id, StoryKind::Of(type).IsUnlocked(id)); }
  /// Where the list has a word in whether it looks open.
  static EpisodeRow Of(StoryType type, int id, bool looks_open) {
    EpisodeRow row{FindStory(type, id)};
    row.unlocked = StoryKind::Of(type).IsUnlocked(id);
    row.takes_heart = looks_open;
    row.masked = !looks_open;
    row.is_new = looks_open && !StoryKind::Of(type).IsRead(id);
    return row;
  }
  /// The title of an episode that has not been met yet is not told.
  static constexpr char kUntold[] = "？？？";
};

}  // namespace velumen
