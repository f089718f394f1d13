/*
 * Hands a story or battle over to the scene that plays it and settles where the player comes back
 * to. The way back is kept in `homeScreenDisplayInfo`, which is changed as soon as a
 * `StoryToReadInfo` is built or a return callback is made, while the callback itself only loads a
 * scene. `GoToYakusaiEvent` fills the record for a visit, and `GetNextPlaceCallback` later picks
 * between another battle and the return.
 */
#include "game/data/player/stories/StoryToReadInfo.h"

#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

constexpr int kDisasterTab = 2;

// The callback keeps only the pointer to the name, so pass a literal or other text that outlives
// it.
Callback<> Loading(const char* scene) {
  return {SceneManager::Instance(), [scene] { SceneManager::Instance()->LoadScene(scene); }};
}

}  // namespace

Callback<> MissionStartInfo::GetReturnCallback() const {
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  // What was set before is cleared first, because for `home`, `ikusei` and `cooking` nothing is
  // set below.
  home.ResetInfo();
  home.ResetSaveUseMp();
  if (returnPlace == YakusaiStartPlace::event_top) home.SetEventScreen();
  if (returnPlace == YakusaiStartPlace::mission_select) {
    home.SetScreenMission();
    if (mission_type == MissionStartType::rival) {
      // The present tab is passed in again, so the player finds the tab from which the battle
      // began.
      home.SetMissionScreenName(MissionScreenName::TrainingStageSelect, home.mission_actual_tab);
    } else if (mission_type == MissionStartType::yakusai) {
      home.SetMissionScreenName(MissionScreenName::VisitationStageSelect, kDisasterTab);
    }
  }
  return Loading(returnPlace == YakusaiStartPlace::ikusei ? "Ikusei" : "Home");
}

Callback<> MissionStartInfo::GetNextPlaceCallback() const {
  const MissionSelectInfo::YakusaiInfo& disaster = DataManager::mission_select_info().GetSingleYakusai();
  // The kind of battle is read from the shared record, not from this object.
  const bool is_visit = DataManager::story_to_read().miss_info.mission_type == MissionStartType::yakusai;
  // `GetReturnCallback` runs only if no further battle follows, so until then the home scene's
  // settings are left alone.
  return is_visit && disaster.Exist() && disaster.is_figthing() ? Loading("HintTalk") : GetReturnCallback();
}

StoryToReadInfo::StoryToReadInfo(StoryType story_type, int story_id, std::string script_name, bool is_voice,
                                 MissionStartInfo miss_info, std::string sceneName)
    : story_type(story_type),
      story_id(story_id),
      script_name(std::move(script_name)),
      is_voice(is_voice),
      sceneName(std::move(sceneName)),
      miss_info(std::move(miss_info)) {
  // Building a record already changes the home scene's settings, even if it is never assigned to
  // `story_to_read`.
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  if (story_type == StoryType::MissionStory) {
    home.SetScreenMission();
  } else if (story_type != StoryType::LoginStory || home.IsMoveStorySelect()) {
    home.SetScreenStory();  // but not after the story that greets the player at login
  }
}

void DataManager::GoToYakusaiEvent() {
  const MissionSelectInfo::YakusaiInfo& disaster = mission_select_info().GetSingleYakusai();
  if (!disaster.Exist()) return;
  // The right side is complete before the old record is replaced. From the "Mission" scene
  // `GetActualPlace` thus still reads the old return place, which carries over from one visit to
  // the next.
  story_to_read() = StoryToReadInfo(StoryType::MissionStory, 0, "", true,
                                    {.mission_type = MissionStartType::yakusai,
                                     .yakusai_token = disaster.token,
                                     .disaster_id = disaster.id,
                                     .returnPlace = GetActualPlace()});
  SceneManager::Instance()->LoadScene("HintTalk");
}

YakusaiStartPlace DataManager::GetActualPlace() {
  const std::string& scene = SceneManager::Instance()->actualScene;
  const std::string& screen = homeScreenDisplayInfo().actual_screen_name;
  if (scene == "Ikusei") return YakusaiStartPlace::ikusei;
  if (scene == "Mission") return story_to_read().miss_info.returnPlace;
  if (scene == "Cooking" || (scene == "Home" && screen == "Event")) return YakusaiStartPlace::event_top;
  if (scene == "Home" && screen == "Mission") return YakusaiStartPlace::mission_select;
  // Other screens of the home scene, such as the stories, lead back here too.
  return YakusaiStartPlace::home;
}

}  // namespace velumen
