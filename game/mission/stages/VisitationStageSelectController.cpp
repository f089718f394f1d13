/*
 * Lists the Disaster that can be fought now and sends the player to it. InitVisitationStageSelect
 * rebuilds the list from the mission and event data: a banner, at most one row, and a line of text
 * if there is no row. The row fills itself from the Disaster's data and keeps its id. A tap on it
 * writes that id to the return record before leaving, unless the time is up.
 */
#include "game/mission/stages/VisitationStageSelectController.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MissionScreenName.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/home/HomeSceneController.h"
#include "game/mission/stages/DisasterFacts.h"
#include "game/resources/characters/DisasterFigure.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<VisitationStageSelectController, VisitationStageController> registered;

}  // namespace

void VisitationStageSelectController::InitVisitationStageSelect() {
  for (const Ref<Object>& row : eventParent->Children()) row->Destroy();
  const MissionSelectInfo& missions = DataManager::mission_select_info();
  const EventInfo& events = DataManager::event_info_list();
  // A replay event that is running gives its own id; under another type of event the separate
  // replay id is used.
  const EventId event =
      events.GetEventType() == EventType::replayEvent ? events.GetEventId() : events.GetReplayEventId();
  bannerImg->Node().SetActive(missions.HaveYakusaiEvent() && event != EventId::none);
  // The picture is loaded only for a banner that is shown, so no file is asked for with the id of
  // no event.
  if (bannerImg->Node().IsSwitchedOn())
    ShowPicture(bannerImg, Format("event_banner_{0}", ToInt(event)), PictureSize::Native);
  if (missions.HaveYakusaiEventCurrentTime())
    stageObject.Make<VisitationStageController>(eventParent)
        ->InitEventVisitationStage(missions.GetSingleYakusai());
  // Counted after the row is made, so the line shows just when there is none. It also relies on
  // the rows destroyed at the top no longer counting as children.
  emptyLine->SetActive(eventParent->ChildCount() == 0);
  AudioManager::Instance()->PlayBgm(CommonBGM::mission);
}

void VisitationStageSelectController::ResetVisitationStageSelect() {
  for (const Ref<Object>& row : eventParent->Children()) row->Destroy();
  DataManager::homeScreenDisplayInfo().ResetMissionScreen();
}

void VisitationStageSelectController::TapBanner() {
  HomeSceneController::Instance()->ChangeScreen("Event");
  DataManager::homeScreenDisplayInfo().SetScreenMission();
}

void VisitationStageController::InitEventVisitationStage(const MissionSelectInfo::YakusaiInfo& info) {
  constexpr float kFigureScale = 19;
  // Kept for OnVisitationStage, which has no other access to the Disaster's data.
  yakusaiId = info.id;
  stageNameText->SetText(info.name_br);
  levelText->SetText(Format("Lv{0}", info.level));
  nowBattleObj->SetActive(info.is_figthing());
  ShowPicture(bgImage, Format("yakusai_event_banner_{0}", info.id));
  LoadMiniKyara(DisasterFigureFile(info.yakusai_model_id), stand, kFigureScale, {}, {this, [] {}});
  facts->Show(info);
}

void VisitationStageController::OnVisitationStage() {
  constexpr int kEventTab = 2;
  // The time can run out while the list is open, so it is checked at the tap. The player then gets
  // a notice, and the return record stays as it was.
  if (facts->IsTimeUp())
    return DisasterFacts::ShowTimeLimitWindow("HOME_GAME_MISSION_VISIT_STAGE_FAILED_TITLE",
                                              "HOME_GAME_MISSION_VISIT_STAGE_OVER_LIMIT_TIME", false);
  DataManager::homeScreenDisplayInfo().SetMissionScreenName(MissionScreenName::VisitationStageSelect,
                                                            kEventTab, yakusaiId);
  DataManager::GoToYakusaiEvent();
}

}  // namespace velumen
