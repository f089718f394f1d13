#pragma once

#include "game/data/Ids.h"
#include "game/data/KuniType.h"

namespace velumen {
enum class StoryScreenName : int;
}

/// The ways to the places in the home scene, for banners, campaign pages, items, tasks and buttons. Somebody
/// who is at home sees the screen change; from another scene home is loaded. If he may not go there yet, home
/// says why.
namespace velumen::LeadTo {

void MainScreen();
void EventScreen();
void Stories();
void EventStories();
/// The list in which this story stands. 0: the list's beginning. With `from_event` its back button leads to
/// the event's screen.
void Story(StoryScreenName list, int id, bool from_event = false);

/// The choice of the main card, and then the map, at that country or spot.
void Training(KuniType country = KuniType::none, ResinId spot = ResinId::none);

void Missions();
void MainStages();
void EventStages();
/// The list that holds this stage, which is chosen there. None: the main stages.
void Stage(MissionStageId stage);
/// The visits of Disasters, while this one (0: any) is there; else the missions.
void Disaster(int id = 0);

void Party();
void Cards();
void CardGrowth();
void Minis();
void MiniGrowth();
void MiniFarewell();

void Draws();
void Draw(GachaId draw);

void Menu();
void Shops();
void Shop(int banner);
/// The one that sells this chapter's stories.
void ArchiveShop(int event_scenario_chapter);

void House();
/// To the part of it that the player has left.
void BackToHouse();
void Kitchen();
void Workshop();
/// The map of the wizards' rooms, which is a scene of its own.
void WizardRooms();
void VoicePlayer();

}  // namespace velumen::LeadTo
