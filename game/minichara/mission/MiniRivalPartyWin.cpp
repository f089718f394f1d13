/*
 * Shows the party of one rival and, during the first mission's tutorial, adds two steps that
 * explain it. `Init` stores the callbacks and fills the board, the filled board opens the window,
 * and the opened window adds the steps. `tutorialClickFlag` links those steps to `Back`, which
 * does nothing while it is set.
 */
#include "game/minichara/mission/MiniRivalPartyWin.h"

#include "engine/text/Label.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/party/MiniPartyBoard.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MiniRivalPartyWin> registered;

}  // namespace

void MiniRivalPartyWin::Init(Callback<> callback, int rival_num, Callback<> _tutorialCallback) {
  on_close_callback = std::move(callback);
  tutorialCallback = std::move(_tutorialCallback);
  const auto rival = DataManager::mission_select_info().GetSingleRival(rival_num);
  rival_name->SetText(rival.username);
  // Hidden while the board is being filled; `Open` comes from the callback of `ShowRival`.
  Node().SetActive(false);
  board->ShowRival(rival.mission_characters,
                   {this, [this] { Open({this, &MiniRivalPartyWin::AddPreMissionTutorial}); }});
}

void MiniRivalPartyWin::AddPreMissionTutorial() {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  if (!tutorial || !TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) return;
  const auto line = [](int index) {
    return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_MINI_RIVAL_SERIFU_{0}", index);
  };
  // Set before the steps are handed over, so that the clearing by the second step comes last. From
  // that step on, where the arrow points at `close_button`, `Back` works.
  tutorialClickFlag = true;
  tutorial->AddInfo({{.serifu = line(0),
                      .mini_pos = {-220, -400},
                      .serifu_pos_ref = PosRef::up,
                      .highlight_images = {&board->Node()},
                      .return_all_images = true},
                     {.serifu = line(1),
                      .arrow_pos = PlaceBeside(Node(), close_button, {0, 104}),
                      .arrow_pos_ref = PosRef::down,
                      .highlight_images = {close_button},
                      .return_all_images = true,
                      .restrict_tap_highlight = true,
                      .pass_start_callback = {this, [this] { tutorialClickFlag = false; }}}});
  tutorial->SkipToNextPass();
}

void MiniRivalPartyWin::Back() {
  // The test for a dismissed window keeps a second tap from running the callbacks again.
  if (tutorialClickFlag || IsDismissed()) return;
  if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission)) tutorialCallback();
  on_close_callback();
  Dismiss();
}

}  // namespace velumen
