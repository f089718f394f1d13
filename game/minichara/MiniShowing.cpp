/*
 * Registers named showings of the mini character screens, each a function that puts its screen on
 * a given stage. They log the sample player in, set up the data for the screen, make the window
 * below the stage and, for a deeper state, tap on from there. Taps go by the names of nodes, so a
 * renamed button breaks the showings that use it. The order of the names matters too, since one
 * tap often opens what the next one needs.
 */
#include "engine/Engine.h"
#include "engine/templates/Showing.h"
#include "engine/testing/Player.h"
#include "game/core/endpoints/MissionEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/PartyScreenManager.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/detail/MiniKyaraShousai.h"
#include "game/minichara/farewell/MiniCharaLeaveView.h"
#include "game/minichara/growth/MiniCharaKyokaWindow.h"
#include "game/minichara/list/MiniCharaTab.h"
#include "game/minichara/mission/MiniCharaMissionPartyEditView.h"
#include "game/minichara/mission/MiniRivalPartyWin.h"
#include "game/minichara/mission/PartyEditMissionTutorialController.h"
#include "game/minichara/older/MiniPartyEditWin.h"
#include "game/minichara/older/MissionKyaraViewWindow.h"
#include "game/minichara/party/MiniCharaPartyEditView.h"
#include "game/workbench/SampleGame.h"

namespace velumen {
namespace {

/// It has two medals, and is in the first party.
constexpr int kShownMini = 24;

// Comes first in each opener, directly or through another one. It returns the data manager so that
// the opener can go on to the set-up of its own screen, such as `InitPartyEdit`, before it makes
// the window that works with it.
PartyMiniCharaDataManager& FreshScreen() {
  Service<SampleGame>().LogIn();
  Service<SampleGame>().SkipFirstVisits();
  PartyScreenManager::Instance()->InitPartyKakuseiScreenData();
  return MiniCharaData();
}

// The wait comes before each tap, the first included, so that what the step before has opened can
// take the tap. Three buttons make 1.8 of waiting.
void TapInTurn(std::initializer_list<const char*> buttons) {
  for (const char* button : buttons) {
    Engine::Get().Play(0.6);
    player::Tap(button);
  }
}

/// Opens, then taps.
template <class... Buttons>
Showing::Open Tapping(void (*open)(Object&), Buttons... buttons) {
  // The closure copies the pointers and not the letters, so the names must outlive the showing, as
  // string literals do.
  return [=](Object& stage) {
    open(stage);
    TapInTurn({buttons...});
  };
}

void OpenDetail(Object& stage) {
  FreshScreen();
  DataManager::ShowMiniShousai(kShownMini, {}, &stage);
}

void OpenList(Object& stage) {
  FreshScreen().InitMiniCharaList();
  const auto view = Instantiate<MiniCharaListView>(&stage);
  view->Init({});
  view->Open();
}

// The data is switched to the continuous battle once the plain list stands, so what is opened from
// then on, such as the sorting, meets that state.
void OpenTowerList(Object& stage) {
  OpenList(stage);
  MiniCharaData().InitContinuousBattle();
}

void OpenEditor(Object& stage) {
  FreshScreen().InitPartyEdit();
  Instantiate<MiniCharaPartyEditView>(&stage)->Init({});
}

// Sets the scene as if a rival stage had been picked. The start type and the stage are stored
// before the request goes out, and the editor is made in its callback, so a caller has to let the
// engine play before it looks for the editor.
void OpenMissionEditor(Object& stage) {
  constexpr MissionStageId kStage{2};
  FreshScreen().InitPartyEdit();
  DataManager::story_to_read().miss_info = {.mission_type = MissionStartType::rival,
                                            .mission_stage_id = kStage};
  Post(MissionStagePick(kStage),
       {&stage, [=, &stage] { Instantiate<MiniCharaMissionPartyEditView>(&stage)->Init("湖畔", kStage); }});
}

// With the wait in `TapInTurn` the window has 1.6 before its first button is tapped.
void OpenGrowth(Object& stage) {
  FreshScreen();
  Instantiate<MiniCharaKyokaWindow>(&stage)->InitMiniCharaKyokaWindow(kShownMini, {});
  Engine::Get().Play(1);
}

// `kNoMini` means that none is chosen beforehand. The showings choose with taps such as `mini4`.
void OpenFarewell(Object& stage) {
  FreshScreen().InitLeave();
  const auto view = Instantiate<MiniCharaLeaveView>(&stage);
  view->Init(kNoMini, {});
  view->Open();
}

const Showing detail("MiniDetail", OpenDetail);
const Showing detail_skills("MiniDetailSkills", Tapping(OpenDetail, "tab1"));
const Showing best_three("MiniDetailBestThree", Tapping(OpenDetail, "best3Button"));
const Showing trait("MiniDetailTrait", Tapping(OpenDetail, "MiniTokuseiButton"));
const Showing medals("MiniMedals", Tapping(OpenDetail, "medalButton"));
// Holds the button that `medals` taps, to reach what a long press opens.
const Showing medal("MiniMedal", [](Object& stage) {
  OpenDetail(stage);
  Engine::Get().Play(0.6);
  player::Hold("medalButton", 1.1);
});
// Passes the id of a character, where the other details are asked for by the row id of a copy.
const Showing album("MiniDetailInAlbum", [](Object& stage) {
  FreshScreen();
  DataManager::ShowMiniShousai(MissionCharaId{98}, &stage);
});
const Showing dungeon("MiniDetailInTower", [](Object& stage) {
  FreshScreen();
  DataManager::ShowMiniShousaiRovoraDangeon(kShownMini, {}, &stage);
});

const Showing list("MiniList", OpenList);
const Showing filter("MiniFilter", Tapping(OpenList, "filterButton"));
const Showing tower_sort("MiniFilterInTower", Tapping(OpenTowerList, "sortButton", "extraKey"));

const Showing editor("MiniParty", OpenEditor);
const Showing empty_party("MiniPartyEmpty", Tapping(OpenEditor, "partyTab3"));
const Showing picker("MiniPicker", Tapping(OpenEditor, "partyTab2", "slot2"));
const Showing skills("MiniPartySkills", Tapping(OpenEditor, "skillInfoButton", "skillTab1"));
const Showing automatic("MiniPartyAuto", Tapping(OpenEditor, "autoButton"));
const Showing before_mission("MiniPartyBeforeMission", OpenMissionEditor);
// The first wait is for the callback that makes the editor, as the tutorial controller is looked
// for below the stage and would not be there yet. The second lets the guide come up.
const Showing before_disaster("MiniPartyGuideToDisaster", [](Object& stage) {
  OpenMissionEditor(stage);
  Engine::Get().Play(1);
  stage.FindBelow<PartyEditMissionTutorialController>()->OpenDisasterTutorial();
  Engine::Get().Play(2);
});
// The rival's number is read inside the callback, from the data as it stands after the answer.
// Read outside, it would be taken before the request had been answered.
const Showing rival("MiniRivalParty", [](Object& stage) {
  FreshScreen();
  Post(MissionRivalList(MissionStageId{2}, 1, false),
       {&stage, [&stage] {
          Instantiate<MiniRivalPartyWin>(&stage)->Init(
              {}, DataManager::mission_select_info().enemy.at(1).rival_num);
        }});
});

const Showing growth("MiniGrowth", Tapping(OpenGrowth, "axis1", "plusItem", "most"));
const Showing growth_traits("MiniGrowthTraits", Tapping(OpenGrowth, "growthTab1", "most"));
// Goes back with a `plus` that was never sent with `decide`.
const Showing growth_left("MiniGrowthUnsent", Tapping(OpenGrowth, "plus", "backButton"));
// Plans on the first tab, then on the traits, then on the first tab again, and only then sends it
// all with `decide` and confirms with `button2`.
const Showing grown("MiniGrown", Tapping(OpenGrowth, "axis1", "plusItem", "growthTab1", "most", "growthTab0",
                                         "most", "decide", "button2"));

// `bulkButton` comes first so that the taps after it gather in one choice. Without it a tap picks
// a single mini, as in `trade`.
const Showing farewell("MiniFarewell", Tapping(OpenFarewell, "bulkButton", "mini4", "mini9", "mini6"));
// Six are chosen here, and `bulkDecide` takes it one step further than the showing above, which
// stops at the choice.
const Showing farewell_many("MiniFarewellOfMany",
                            Tapping(OpenFarewell, "bulkButton", "mini4", "mini9", "mini6", "mini11", "mini13",
                                    "mini25", "bulkDecide"));
const Showing trade("MiniTrade", Tapping(OpenFarewell, "mini25"));
const Showing trade_question("MiniTradeQuestion", Tapping(OpenFarewell, "mini25", "trade"));

const Showing older_editor("MiniPartyEditWin", [](Object& stage) {
  FreshScreen();
  Instantiate<MiniPartyEditWin>(&stage)->Init({});
});
const Showing older_guide("MiniPartyEditWinGuide", [](Object& stage) {
  FreshScreen();
  const auto window = Instantiate<MiniPartyEditWin>(&stage);
  window->Init({});
  window->OpenPreMissionTutorial();
  Engine::Get().Play(2);
});
const Showing older_list("MissionKyaraViewWindow", [](Object& stage) {
  FreshScreen();
  Instantiate<MissionKyaraViewWindow>(&stage)->InitKyoka({});
});

}  // namespace
}  // namespace velumen
