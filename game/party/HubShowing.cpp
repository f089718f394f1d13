/*
 * Sets up showings that open the party hub, or its card party editor, directly on a stage. The
 * hub's showings write the wanted view into the home screen's record and then build the home
 * scene, which takes the view from there. The editor's showings skip the home scene and prepare
 * the working copy themselves.
 */
#include "engine/objects/Object.h"
#include "engine/templates/Showing.h"
#include "engine/templates/Template.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/training/prep/party/IkuseiPartyEditWindows.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

// The view must be recorded before the scene is made, since the hub reads the record as it opens.
void OpenPartyScreen(Object& stage, PartyShowStatus view) {
  Service<SampleGame>().SkipFirstVisits();
  DataManager::homeScreenDisplayInfo().SetPartyScreen(view, -1);
  Instantiate("HomeScene", stage.Parent());
}

const Showing cards("PartyHub", [](Object& stage) { OpenPartyScreen(stage, PartyShowStatus::Party); });
const Showing minis("PartyHubMinis",
                    [](Object& stage) { OpenPartyScreen(stage, PartyShowStatus::MiniChara); });

const Showing first_visit("PartyHubFirstVisit", [](Object& stage) {
  OpenPartyScreen(stage, PartyShowStatus::Party);
  // The tutorials are reset after OpenPartyScreen, because its SkipFirstVisits would otherwise
  // work on the state set here.
  TutorialUtil::ClearTutorialData();
  TutorialUtil::SetForceTutorialValue(TutorialUtil::tutorial_end_value);
});

// Follows the order the hub itself uses: the screen's data, then the edit view on top of it, then
// the window that displays it.
void OpenEditor(Object& stage) {
  PartyScreenManager::Instance()->InitPartyIkuseiScreenData();
  IkuData().InitPartyEditView();
  Instantiate<IkuseiPartyEditWindowOnPartyScreen>(&stage)->Init({});
}

const Showing editor("PartyHubEditor", &OpenEditor);
const Showing editor_in_run("PartyHubEditorInRun", [](Object& stage) {
  // Written before OpenEditor, so that the editor's data is prepared with the run already in
  // place.
  DataManager::user_training_data().status = 1;
  DataManager::user_training_data().party_id = 1;
  OpenEditor(stage);
});

}  // namespace
}  // namespace velumen
