/*
 * Sets up the party editor that stands before a mission: music, stage badge, terrain, weather, the
 * start row and, if the player still needs it, the first mission's guide. `Init` takes the mission
 * from `story_to_read` and prepares the shared `MiniCharaData()` before the base class fills the
 * board from it. From then on the base class calls back: `PartyShown` after each redraw of the
 * party, `ContinueTutorial` by way of the picker.
 */
#include "game/minichara/mission/MiniCharaMissionPartyEditView.h"

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/LocalizeKey.h"
#include "game/core/words/ResourceNames.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/missions/MissionStagePickInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/mission/MissionStart.h"
#include "game/minichara/mission/MissionWindows.h"
#include "game/minichara/mission/PartyEditMissionTutorialController.h"
#include "game/minichara/party/MiniPartyBoard.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MiniCharaMissionPartyEditView> registered;

constexpr float kMissionMusicFade = 0.7f;

}  // namespace

void MiniCharaMissionPartyEditView::Init(const std::string& butaiName, MissionStageId stageId,
                                         Callback<> openAction) {
  PartyMiniCharaDataManager& data = MiniCharaData();
  const MissionStartInfo& mission = DataManager::story_to_read().miss_info;
  const bool isDisaster = mission.mission_type == MissionStartType::yakusai;
  const bool guided = !isDisaster && TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission);
  // The base's `OnPause` reads this flag: together with the unfinished tutorial it holds back the
  // sending of a party without its leader.
  data.isMissionPartyEdit = true;
  AudioManager::Instance()->PlayBgm(isDisaster ? CommonBGM::mission : CommonBGM::kunren, {},
                                    kMissionMusicFade);
  if (!isDisaster) ShowStageBadge(stageId);
  if (guided) {
    // The tutorial is about choosing the first party's leader.
    data.SetActualPartyTab(0);
    data.SetDummyPartyInfo(MissionParty::kLeaderSlot, kNoMini);
    // `InitCommon` opens the tab that `LoadTabNum` gives back, so the choice of party 0 has to be
    // saved before it runs.
    data.SaveTabNum();
  }
  // The second argument reaches `board->Show` with every redraw. It is true when the mission is a
  // disaster and the current event's contents are too.
  InitCommon(mission.GetReturnCallback(),
             isDisaster && DataManager::event_info_list().GetContentsId() == EventContentsId::yakusai);
  StageInfoInit(butaiName);
  // `InitCommon` has already called `PartyShown`, and so `RefreshPlayButton`, before this line.
  // That method must therefore not rely on anything set up here.
  Node().Find<MissionStart>()->Init();
  // The guide waits until the editor stands and `openAction` has run. `openAction` and `guided`
  // are captured by copy, since they are locals of `Init`.
  Open({this, [=, this] {
          openAction();
          if (guided) tutorialController->OpenPreMissionTutorial();
        }});
}

void MiniCharaMissionPartyEditView::PartyShown() { Node().Find<MissionStart>()->RefreshPlayButton(); }

// Runs once the picker reports back. A full party goes on to the last steps; with a gap left, the
// guide is taken away so that the player can fill it freely.
void MiniCharaMissionPartyEditView::ContinueTutorial() {
  // The leader may have left a gap where he stood. While the guide points at the start, nobody could fill it.
  MiniCharaData().CheckAllSetCards() ? tutorialController->AddPreMissionFinalTutorial()
                                     : DataManager::DestroyTutorialController();
}

void MiniCharaMissionPartyEditView::ShowStageBadge(MissionStageId stageId) {
  const MissionStageTableP::Info& stage = DataManager::mission_stage_table().GetInfo(stageId);
  countryImage->Node().SetActive(true);
  ShowPicture(countryImage, Util::mission_stage_batch);
  // A colour code that cannot be parsed leaves the badge in the colour it had.
  if (const auto color = Color::Parse(stage.colorCode)) countryImage->SetColor(*color);
  countryText->SetText(stage.name);
}

void MiniCharaMissionPartyEditView::StageInfoInit(const std::string& butaiName) {
  const MissionStagePickInfo& stage = PartyMiniCharaDataManager::Stage();
  const std::vector<std::string> weathers = Util::weatherList();
  // Weathers count from 1, the list from 0. With four names, 0 becomes 1 and shows the first, 7
  // becomes 4 and shows `weathers[3]`. The list needs at least one entry.
  const int weather = std::clamp(stage.weather, 1, static_cast<int>(weathers.size()));
  weatherImage->SetSprite(Util::Named("weather_", weather));
  weatherName->SetText(weathers[weather - 1]);
  butaiNameText->SetText(butaiName + " | ");
  board->params->ShowStageBuffMark(stage.magnification);
}

void MiniCharaMissionPartyEditView::OnHintWindowButton() {
  // Stays empty outside the tutorial. Within it, closing the notice board leads on to the step at
  // the leader's slot.
  Callback<> go_on;
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission))
    go_on = {tutorialController, &PartyEditMissionTutorialController::EndHintTutorial};
  Instantiate<MissionHintWindow>(MissionHintWindow::kTemplate, &Node())->Init(go_on);
}

}  // namespace velumen
