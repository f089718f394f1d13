#include "game/minichara/mission/PartyEditMissionTutorialController.h"

#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/mission/MissionStart.h"
#include "game/minichara/party/MiniPartyBoard.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<PartyEditMissionTutorialController> registered;

constexpr MissionCharaId kElderTwin{44}, kYoungerTwin{54}, kDisasterGuide{24};
constexpr Vec2 kGuideBelow{-222, -446};
// Offsets from a control, with y growing upwards. The steps that use `kArrowAbove` also set
// `arrow_pos_ref` to `down`.
constexpr Vec2 kArrowBelow{0, -96}, kArrowAbove{0, 104};

std::string GetSerifu(int index) {
  return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_EDIT_PARTY_MISSION_TUTORIAL_SERIFU_{0}", index);
}

}  // namespace

void PartyEditMissionTutorialController::OpenPreMissionTutorial() {
  // The speaker is given once for all the steps of a call. To change him, the last step, which has
  // no text, uses its click to call `NextMissionTutorial`, and that begins a new guide.
  DataManager::InitTutorialController(
      kElderTwin,
      {{.serifu = GetSerifu(1), .mini_pos = kGuideBelow, .serifu_pos_ref = PosRef::up},
       {.serifu = GetSerifu(2), .serifu_pos_ref = PosRef::down, .highlight_images = {board->grounds}},
       {.serifu = GetSerifu(3),
        .mini_pos = {-222, 261},
        .highlight_images = {board->strength, &board->params->Node()},
        .return_all_images = true},
       {.serifu = GetSerifu(4)},
       {.serifu = GetSerifu(5)},
       {.serifu = GetSerifu(6),
        .mini_pos = kGuideBelow,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {LeaderSlot()},
        .return_all_images = true},
       {.return_all_images = true,
        .click_callback = {this, &PartyEditMissionTutorialController::NextMissionTutorial}}},
      Editor());
}

// Ends on `tipsButton`, with taps restricted to it. The way on is the notice board, whose closing
// calls `EndHintTutorial`.
void PartyEditMissionTutorialController::NextMissionTutorial() {
  // The button is where the guide would stand, so he keeps to the right.
  DataManager::InitTutorialController(kYoungerTwin,
                                      {{.serifu = GetSerifu(7),
                                        .mini_pos = {-kGuideBelow.x, kGuideBelow.y},
                                        .serifu_pos_ref = PosRef::up,
                                        .return_all_images = true},
                                       {.serifu = GetSerifu(8),
                                        .arrow_pos = Beside(tipsButton, kArrowBelow),
                                        .highlight_images = {tipsButton},
                                        .restrict_tap_highlight = true}},
                                      Editor());
}

void PartyEditMissionTutorialController::EndHintTutorial() {
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  // Without a running guide there is nothing to add to, and the editor simply goes on.
  if (!tutorial) return;
  // Added to the running guide, so the speaker stays the one of `NextMissionTutorial`. The arrow
  // keeps twice the distance of `kArrowBelow`, 192 instead of 96.
  tutorial->AddInfo({{.serifu = GetSerifu(9),
                      .mini_pos = kGuideBelow,
                      .arrow_pos = Beside(LeaderSlot(), {0, -192}),
                      .serifu_pos_ref = PosRef::up,
                      .highlight_images = {LeaderSlot()},
                      .return_all_images = true,
                      .restrict_tap_highlight = true}});
  // Comes after `AddInfo`, so that there is a step to move on to.
  tutorial->SkipToNextPass();
}

void PartyEditMissionTutorialController::AddPreMissionFinalTutorial() {
  const Ref<MissionStart> start = Node().FindAbove<MissionStart>();
  // The last step restricts taps to the play button, which refuses a party with gaps. The caller
  // therefore checks that the party is full before it comes here.
  DataManager::InitTutorialController(
      kElderTwin,
      {{.serifu = GetSerifu(10),
        .mini_pos = {-222, -171},
        .highlight_images = {LeaderSlot(), board->grounds},
        .return_all_images = true},
       {.serifu = GetSerifu(11), .highlight_images = {start->itemSelectSet}, .return_all_images = true},
       {.serifu = GetSerifu(12),
        .arrow_pos = Beside(start->playButton, kArrowAbove),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {start->playButton},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      Editor());
}

void PartyEditMissionTutorialController::OpenDisasterTutorial() {
  const Ref<Object> play = Node().FindAbove<MissionStart>()->playButton;
  // The second step has no text: just the arrow and the highlighted play button.
  DataManager::InitTutorialController(
      kDisasterGuide,
      {{.serifu = GetSerifu(0), .show_curtain = false, .mini_pos = {-138.8f, 0}},
       {.arrow_pos = Beside(play, kArrowAbove),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {play},
        .restrict_tap_highlight = true}},
      Editor());
}

// The editor is the object that carries `MissionStart`. This component has to stand below one, as
// the result is used without a test for null.
Ref<Object> PartyEditMissionTutorialController::Editor() const {
  return &Node().FindAbove<MissionStart>()->Node();
}

Ref<Object> PartyEditMissionTutorialController::LeaderSlot() const {
  return board->slots[MissionParty::kLeaderSlot];
}

// Gives a fixed position, worked out when the steps are built. A control that moves afterwards
// leaves its arrow behind, so the editor must be laid out before a guide begins.
Vec2 PartyEditMissionTutorialController::Beside(const Ref<Object>& control, Vec2 offset) const {
  return PlaceBeside(*Editor(), control, offset);
}

}  // namespace velumen
