#pragma once

#include <string>
#include <vector>

#include "game/data/Ids.h"
#include "game/storyselect/EpisodeRow.h"

namespace velumen {

/// Which parts, chapters and episodes of the main story are listed, and how.
namespace MainStory {

struct PartDoor {
  float part_id = 0;
  bool unlocked = false;
  bool campaign = false;
  bool is_new = false;
  bool opens_by_reading = false;  ///< not by rank: key experience is being collected
  int key_rank = 0;
};

struct Chapter {
  MainScenarioChapterId id{};
  std::string title, sub_title;
  bool is_read = false;
  bool is_unlock = false;
  bool not_released = false;  ///< its time has not come
  int key_rank = 0;
};

/// Those that have started.
std::vector<PartDoor> Parts();
/// Some episode of the part is unlocked.
bool HasUnlocked(float part_id);
/// A campaign offers an episode of the part that is unread and beyond the player's rank.
bool GetIsCampaign(float part_id);
std::vector<Chapter> Chapters(float part_id);
/// All that are open, and the first locked one after them.
std::vector<EpisodeRow> Episodes(MainScenarioChapterId chapter);

}  // namespace MainStory

}  // namespace velumen
