#pragma once

#include <string>
#include <utility>

#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/KuniType.h"

namespace velumen {

enum class MagicalHouseScreenStatus : int;
enum class MenuScreenStatus : int;
enum class MissionScreenName : int;
enum class PartyShowStatus : int;
enum class StoryScreenName : int;

/// Where the home scene opens the next time. Whoever leaves it or links into it writes the screen and the
/// place within that screen here; the scene takes the screen's name, and each screen its own part.
struct HomeScreenDisplayInfo {
  static constexpr GachaId kNoGacha{-200};

  /// "Home", "Story", "Party", "Mission", "Ikusei", "Gacha", "Menu", "Event" or "MagicalHouse".
  std::string screen_name = "Home";
  /// The screen that is open now. The home scene keeps it up to date.
  std::string actual_screen_name;

  StoryScreenName story_screen_name{};
  bool next_event_top_move = false;  ///< from the event's stories, back to the event
  int actual_story_id = 0;
  float scroll_value = 1;  ///< 1 is the top

  PartyShowStatus party_show_status{};
  int party_select_row_id = -1;

  ResinId iku_next_resin = ResinId::none;
  KuniType iku_next_kuni = KuniType::none;
  bool isBeforeScreenIkusei = false;            ///< a run has just ended
  bool is_show_popup_limited_finished = false;  ///< the player was told that the run's spot has closed

  MissionScreenName mission_screen_name{};
  int mission_actual_tab = 0;
  int save_mission_id = 0;
  int save_use_mp = 0;
  bool mission_top_voice_flag = false;

  bool special_shop_open = false;
  int DirectBannerId = -1;  ///< the banner at which the item shop opens; -1: its first
  int actual_shop_current_id = 0;
  bool warning_flag = false;
  bool ignore_warning_flag = false;

  bool continuous_battle_select_open = false;
  GachaId gacha_id = kNoGacha;
  MagicalHouseScreenStatus magical_house_screen_name{};
  MenuScreenStatus menuScreenStatus{};

  void ResetScreenName() { screen_name = "Home"; }
  void SetScreenStory() { screen_name = "Story"; }
  void SetScreenMission() { screen_name = "Mission"; }
  void SetEventScreen() { screen_name = "Event"; }
  void SetMagicalHouseScreen() { screen_name = "MagicalHouse"; }
  void SetPartyScreen(PartyShowStatus status, int row_id);
  void SetScreenIkuseiScreen(KuniType country, ResinId spot);
  void SetScreenGacha(GachaId id);
  void SetMenuScreen(MenuScreenStatus status);

  void SetStoryScreenName(StoryScreenName screen, int story_id, bool move_event_top);
  bool IsMoveStorySelect() const { return story_screen_name != StoryScreenName{}; }
  /// A stage id of 0 keeps the one that was saved.
  void SetMissionScreenName(MissionScreenName screen, int tab, int mission_stage_id = 0);
  void SetItemShop(int current_id, bool warning, bool ignore_warning);

  /// These take their part and reset the record, so that the next entry begins at home.
  std::string GetNextScreenName() { return std::exchange(screen_name, "Home"); }
  GachaId GetGachaScreenInfo();
  std::pair<KuniType, ResinId> GetNextIkuseiResinOrCountry();
  /// Keeps the party screen and the spot: a menu window may just have linked there.
  MenuScreenStatus GetMenuStatus();

  void ResetInfo();
  void ResetStoryScreen();
  void ResetMissionScreen();
  void ResetSaveUseMp() { save_use_mp = 1; }
  void ResetItemShop() { SetItemShop(0, false, false); }

  /// The spot of the run that was started last; the only thing here that outlives the program.
  static void SetPlayedLastResin(ResinId spot);
  /// None if that spot was open for a time only, and is closed.
  static ResinId GetPlayedLastResin();
};

namespace DataManager {
inline HomeScreenDisplayInfo& homeScreenDisplayInfo() { return Record<HomeScreenDisplayInfo>(); }
}  // namespace DataManager

}  // namespace velumen
