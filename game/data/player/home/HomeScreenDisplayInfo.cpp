/*
 * Carries the next destination from whoever requests it to the screen that opens. The setters
 * write a screen name or a place within a screen; the taking getters copy their part out and then
 * reset most of the record. As that also resets the screen name, the name must be taken before the
 * part. The last training spot is separate: it lives in the preferences and is checked against the
 * spot table when read.
 */
#include "game/data/player/home/HomeScreenDisplayInfo.h"

#include "game/core/preferences/Preferences.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"

namespace velumen {
namespace {

// Open means that its release has begun and hasn't ended.
bool IsOpen(ResinId spot) {
  const ResinTable& spots = DataManager::resin_table();
  return spots.IsStartReleaseResin(spot) && !spots.IsEndReleaseResin(spot);
}

}  // namespace

void HomeScreenDisplayInfo::SetPartyScreen(PartyShowStatus status, int row_id) {
  screen_name = "Party";
  party_show_status = status;
  party_select_row_id = row_id;
}

void HomeScreenDisplayInfo::SetScreenIkuseiScreen(KuniType country, ResinId spot) {
  screen_name = "Ikusei";
  iku_next_kuni = country;
  iku_next_resin = spot;
}

void HomeScreenDisplayInfo::SetScreenGacha(GachaId id) {
  screen_name = "Gacha";
  gacha_id = id;
}

void HomeScreenDisplayInfo::SetMenuScreen(MenuScreenStatus status) {
  screen_name = "Menu";
  menuScreenStatus = status;
}

// Sets only the place within the story screen; to open that screen, SetScreenStory is needed as
// well.
void HomeScreenDisplayInfo::SetStoryScreenName(StoryScreenName screen, int story_id, bool move_event_top) {
  story_screen_name = screen;
  actual_story_id = story_id;
  next_event_top_move = move_event_top;
}

void HomeScreenDisplayInfo::SetMissionScreenName(MissionScreenName screen, int tab, int mission_stage_id) {
  mission_screen_name = screen;
  mission_actual_tab = tab;
  if (mission_stage_id != 0) save_mission_id = mission_stage_id;
}

void HomeScreenDisplayInfo::SetItemShop(int current_id, bool warning, bool ignore_warning) {
  actual_shop_current_id = current_id;
  warning_flag = warning;
  ignore_warning_flag = ignore_warning;
}

GachaId HomeScreenDisplayInfo::GetGachaScreenInfo() {
  // Copied first, because the reset puts `kNoGacha` in its place.
  const GachaId taken = gacha_id;
  ResetInfo();
  return taken;
}

std::pair<KuniType, ResinId> HomeScreenDisplayInfo::GetNextIkuseiResinOrCountry() {
  const std::pair taken(iku_next_kuni, iku_next_resin);
  ResetInfo();
  return taken;
}

MenuScreenStatus HomeScreenDisplayInfo::GetMenuStatus() {
  // The reset clears everything the menu may have linked to, so the two kept fields are put back
  // from a copy. The party's row id, the country and the screen name stay reset.
  const HomeScreenDisplayInfo before = *this;
  ResetInfo();
  party_show_status = before.party_show_status;
  iku_next_resin = before.iku_next_resin;
  return before.menuScreenStatus;
}

// Leaves the story id and scroll position, the mission tab and saved stage, and the shop's state
// alone; the story, mission and shop parts have resets of their own.
void HomeScreenDisplayInfo::ResetInfo() {
  mission_screen_name = MissionScreenName::MissionTop;
  story_screen_name = StoryScreenName::StorySelect;
  gacha_id = kNoGacha;
  party_show_status = PartyShowStatus::None;
  party_select_row_id = -1;
  iku_next_resin = ResinId::none;
  iku_next_kuni = KuniType::none;
  menuScreenStatus = MenuScreenStatus::none;
  ResetScreenName();
}

void HomeScreenDisplayInfo::ResetStoryScreen() {
  story_screen_name = StoryScreenName::StorySelect;
  actual_story_id = 0;
  scroll_value = 1;
}

void HomeScreenDisplayInfo::ResetMissionScreen() {
  SetMissionScreenName(MissionScreenName::MissionTop, 1);
  // Cleared by hand, since the call above passes no stage id and so keeps the saved one.
  save_mission_id = 0;
  ResetSaveUseMp();
}

void HomeScreenDisplayInfo::SetPlayedLastResin(ResinId spot) {
  Util::SaveInt(PPKeys::LAST_IKUSEI_RESIN, ToInt(spot));
  Util::Save();
}

// A run in progress comes first, if its spot is open; otherwise the saved spot is used.
ResinId HomeScreenDisplayInfo::GetPlayedLastResin() {
  const UserTrainingData& training = DataManager::user_training_data();
  if (training.IsIkusei() && IsOpen(training.resin_id)) return training.resin_id;
  const ResinId saved{Util::LoadInt(PPKeys::LAST_IKUSEI_RESIN)};
  // Returned before the table is asked, as there is no spot to look up.
  if (saved == ResinId::none) return saved;
  // Only event spots are checked for being open. A saved spot of another type is returned as it
  // is, while a closed event spot becomes none.
  return DataManager::resin_table().GetInfo(saved).type == ResinType::event_ && !IsOpen(saved) ? ResinId::none
                                                                                               : saved;
}

}  // namespace velumen
