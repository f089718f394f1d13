#pragma once

#include "game/storyselect/start/StoryEntry.h"

namespace velumen {

/// One row of a list of episodes.
struct EpisodeRow : StoryEntry {
  bool unlocked = true;
  bool masked = false;  ///< it looks locked
  bool is_new = false;
  bool takes_heart = true;
  bool time_locked = false;
  bool campaign = false;           ///< a campaign offers it
  bool campaign_unlocked = false;  ///< and the server has opened it for that
  std::string label;               ///< among the hearts: its kind, or whose it is
  std::string card_icon;

  /// A row that is simply open or locked.
  static EpisodeRow Of(StoryType type, int id, bool unlocked = true, bool read = true) {
    EpisodeRow row{FindStory(type, id)};
    row.unlocked = row.takes_heart = unlocked;
    row.masked = !unlocked;
    row.is_new = unlocked && !read;
    return row;
  }
  /// The title of an episode that has not been met yet is not told.
  static constexpr char kUntold[] = "？？？";
};

}  // namespace velumen
