/*
 * Takes the player to a screen by noting the destination in the shared HomeScreenDisplayInfo and
 * then opening home at it. Most functions here end in Go, which tells a home scene that is already
 * open or loads it otherwise. Since Go may act at once, tab, page, room or id have to be noted
 * before it is called. The wizards' rooms are a scene of their own and are entered after two
 * requests.
 */
#include "game/resources/scenes/LeadTo.h"

#include <algorithm>

#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/player/cooking/CookingInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/home/MenuScreenStatus.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/data/player/home/StoryScreenName.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/shops/ArchiveShopTables.h"
#include "game/resources/scenes/SceneManager.h"

namespace velumen {
namespace {

constexpr int kMainTab = 1, kEventTab = 2;
constexpr int kNoRow = -1;
constexpr int kArchiveShops = 8;

// One shared note for all destinations: what a function does not set stays as an earlier one left
// it.
HomeScreenDisplayInfo& Next() { return DataManager::homeScreenDisplayInfo(); }

void Go(const char* screen) {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  // At home the wish goes out as an event and the scene is not loaded again; screen_name is left
  // untouched, as it is meant for a home that has yet to open.
  if (scenes->actualScene == "Home") return scenes->OnHomeScreenWanted.Fire(screen);
  Next().screen_name = screen;
  scenes->LoadScene("Home");
}

void GoToMissions(MissionScreenName part, int tab, int stage = 0) {
  Next().SetMissionScreenName(part, tab, stage);
  Go("Mission");
}

void GoToParty(PartyShowStatus page) {
  Next().SetPartyScreen(page, kNoRow);
  Go("Party");
}

void GoToHouse(MagicalHouseScreenStatus room) {
  Next().magical_house_screen_name = room;
  Go("MagicalHouse");
}

// Sends the second request from the answer to the first and loads the scene from the answer to the
// second, so the map does not open before both are there. The room is noted at that point too, not
// when the player asks.
void GoToRooms(MagicalHouseScreenStatus room) {
  const Ref<SceneManager> scenes = SceneManager::Instance();
  const auto enter = [scenes, room] {
    Next().SetMagicalHouseScreen();
    Next().magical_house_screen_name = room;
    scenes->LoadScene("WizardRoomMap");
  };
  Post(WizardsHouseInfoAPI(), {scenes, [=] { Post(WizardRoomInfoAPI(), {scenes, enter}); }});
}

}  // namespace

void LeadTo::MainScreen() {
  Next().ResetInfo();  // no older link waits behind it
  Go("Home");
}

void LeadTo::EventScreen() { Go("Event"); }
void LeadTo::Stories() { Go("Story"); }

void LeadTo::EventStories() {
  Next().SetStoryScreenName(StoryScreenName::EventStory, 0, /*move_event_top=*/false);
  Go("Story");
}

// Does not use Go, which would merely fire the event at home. Here the scene is loaded in either
// case, after both notes are made.
void LeadTo::Story(StoryScreenName list, int id, bool from_event) {
  Next().SetStoryScreenName(list, id, from_event);
  Next().SetScreenStory();
  SceneManager::Instance()->LoadScene("Home");  // the story screen may be open, at another list
}

void LeadTo::Training(KuniType country, ResinId spot) {
  Next().SetScreenIkuseiScreen(country, spot);
  Next().mission_top_voice_flag = true;
  Go("Ikusei");
}

// ---- Missions ----

void LeadTo::Missions() { GoToMissions(MissionScreenName::MissionTop, kMainTab); }
void LeadTo::MainStages() { GoToMissions(MissionScreenName::TrainingStageSelect, kMainTab); }
void LeadTo::EventStages() { GoToMissions(MissionScreenName::TrainingStageSelect, kEventTab); }

void LeadTo::Stage(MissionStageId stage) {
  // A stage of an event stands under the other tab, so the id alone is not enough to show it.
  const bool is_of_event = DataManager::mission_select_info().IsSpecialStage(stage);
  Next().mission_top_voice_flag = true;
  GoToMissions(MissionScreenName::TrainingStageSelect, is_of_event ? kEventTab : kMainTab, ToInt(stage));
}

void LeadTo::Disaster(int id) {
  const MissionSelectInfo& missions = DataManager::mission_select_info();
  // An id below 1 means whichever disaster is on. With 7 running, 0 and 7 lead there, while 5
  // falls back to the missions' first screen. Whether one is running is asked first, so its id is
  // not read otherwise.
  const bool is_there =
      missions.HaveYakusaiEventCurrentTime() && (id < 1 || missions.GetSingleYakusai().id == id);
  if (!is_there) return Missions();
  // A negative id is noted as 0, the value that GoToMissions uses for no particular stage.
  GoToMissions(MissionScreenName::VisitationStageSelect, kEventTab, std::max(id, 0));
}

// ---- Cards and mini characters ----

void LeadTo::Party() { Go("Party"); }
// This and the four below name a page, whereas Party above leaves the noted one as it is.
void LeadTo::Cards() { GoToParty(PartyShowStatus::Party); }
void LeadTo::CardGrowth() { GoToParty(PartyShowStatus::CardGrow); }
void LeadTo::Minis() { GoToParty(PartyShowStatus::MiniChara); }
void LeadTo::MiniGrowth() { GoToParty(PartyShowStatus::MiniCharaSeichou); }
void LeadTo::MiniFarewell() { GoToParty(PartyShowStatus::MiniCharaWakare); }

// ---- Draws and shops ----

void LeadTo::Draws() { Go("Gacha"); }

void LeadTo::Draw(GachaId draw) {
  // Has to come before Go, or an open home would switch to the draws without knowing which one is
  // wanted.
  Next().SetScreenGacha(draw);
  Go("Gacha");
}

void LeadTo::Menu() { Go("Menu"); }

void LeadTo::Shops() {
  Next().SetMenuScreen(MenuScreenStatus::item_shop);
  Go("Menu");
}

void LeadTo::Shop(int banner) {
  // Shops opens the menu right away, so the banner is noted first.
  Next().DirectBannerId = banner;
  Shops();
}

void LeadTo::ArchiveShop(int event_scenario_chapter) {
  // Which archive shop to show travels through DataManager and not through the banner, which is
  // the same for all of them. The chapter is turned into the shop's id here.
  DataManager::CurrentSelectArchiveShopId() =
      DataManager::archive_shop_item_table().GetArchiveShopIdByEventScenarioChapterId(event_scenario_chapter);
  Shop(kArchiveShops);
}

// ---- The wizards' house ----

void LeadTo::House() { GoToHouse(MagicalHouseScreenStatus::MagicalHouseTop); }
// Names no room, unlike House, so the one noted last stays.
void LeadTo::BackToHouse() { Go("MagicalHouse"); }

void LeadTo::Kitchen() {
  // Noted apart from the room, in the cooking screen's own information, and before home can react.
  DataManager::cookingScreenDisplayInfo().MagicalHouseOpen = true;
  GoToHouse(MagicalHouseScreenStatus::Cooking);
}

void LeadTo::Workshop() { GoToHouse(MagicalHouseScreenStatus::IndoorTraining); }
void LeadTo::WizardRooms() { GoToRooms(MagicalHouseScreenStatus::MagicalHouseMap); }
// Loads the same scene as WizardRooms after the same two requests; the noted room is what tells
// them apart.
void LeadTo::VoicePlayer() { GoToRooms(MagicalHouseScreenStatus::MagicalHouseTop); }

}  // namespace velumen
