#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/StoryType.h"

namespace velumen {

/// A stage against rivals, or a visit to a disaster (yakusai).
enum class MissionStartType : int { none, rival, yakusai };
enum class YakusaiStartPlace : int { home, ikusei, mission_select, event_top, cooking };

/// How a battle was started, and where the player goes afterwards.
struct MissionStartInfo {
  MissionStartType mission_type = MissionStartType::none;
  MissionStageId mission_stage_id{};
  std::string yakusai_token;
  int disaster_id = 0;
  YakusaiStartPlace returnPlace = YakusaiStartPlace::home;

  /// What leaves for the return place. The home scene is told where to open now, not when that is called.
  Callback<> GetReturnCallback() const;
  /// What comes after a battle: the next one against a disaster that still stands, or else the way back.
  Callback<> GetNextPlaceCallback() const;
};

/// What one scene tells the story or battle scene that it loads next:
///
///     DataManager::story_to_read() = StoryToReadInfo(StoryType::MainStory, id, script, true);
struct StoryToReadInfo {
  StoryType story_type{};
  int story_id = 0;
  std::string script_name;  ///< without its ending; a battle may have none
  bool is_voice = false;
  bool storyServer = false;  ///< once set, the story player does not look for the next story
  std::string sceneName;     ///< to return to; empty for the home scene
  MissionStartInfo miss_info;

  StoryToReadInfo() = default;
  /// Also tells the home scene to open at its stories or missions when the player comes back.
  StoryToReadInfo(StoryType story_type, int story_id, std::string script_name, bool is_voice,
                  MissionStartInfo miss_info = {}, std::string sceneName = {});
};

namespace DataManager {

inline StoryToReadInfo& story_to_read() { return Record<StoryToReadInfo>(); }
/// The archive shop to show when the shop opens next: the one that the story came from.
inline ArchiveShopId& CurrentSelectArchiveShopId() {
  return Record<ArchiveShopId, struct CurrentArchiveShop>();
}

/// Sets out for the disaster that waits, if one does, and comes back to `GetActualPlace` afterwards.
void GoToYakusaiEvent();
YakusaiStartPlace GetActualPlace();

}  // namespace DataManager

}  // namespace velumen
