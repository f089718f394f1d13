/*
 * Runs the older party editor on top of the base view, with the start row and a guide of its own.
 * It prepares the shared data, keeps its own pointer to it and sends the parties through that when
 * it is paused or destroyed, without waiting for an answer. The guide goes from
 * `OpenPreMissionTutorial` to `InnerPass`; once the picker reports back, `ContinueTutorial` takes
 * it to the play button.
 */
#include "game/minichara/older/MiniPartyEditWin.h"

#include "engine/templates/Template.h"
#include "game/data/PartyScreenManager.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/data/PartyMiniCharaDataManager.h"
#include "game/minichara/mission/MissionStart.h"
#include "game/minichara/older/MissionKyaraViewWindow.h"
#include "game/minichara/party/MiniPartyBoard.h"
#include "game/resources/language/Localized.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MiniPartyEditWin> registered;

constexpr MissionCharaId kFirstGuide{44}, kSecondGuide{54};

std::string OlderSerifu(int index) {
  return LocalizedGroup("HOME_GAME_PARTY_MINI_CHARA_EDIT_MINI_PARTY_TUTORIAL_SERIFU_{0}", index);
}

}  // namespace

void MiniPartyEditWin::Init(Callback<> callback) {
  // The order matters: the screen's data is prepared, then `data` is pointed at it, then it is
  // made ready for editing, and only then does the base view open on it.
  PartyScreenManager::Instance()->InitPartyKakuseiScreenData();
  data = PartyScreenManager::Instance()->miniCharaData;
  data->InitPartyEdit();
  MiniCharaPartyEditView::Init(std::move(callback));
  Node().Find<MissionStart>()->Init();
}

void MiniPartyEditWin::Close() {
  // Nothing is sent here; that is left to `OnDestroy`. `closeCallback` is emptied before it runs,
  // so code called from it finds none left.
  Dismiss();
  std::exchange(closeCallback, {})();
}

void MiniPartyEditWin::OnPause(bool paused) {
  // Sends when the program is put aside, not when it comes back.
  if (paused) CallPartyUpdateApi();
}

void MiniPartyEditWin::CallPartyUpdateApi() const {
  // `data` is null until `Init` has run, and a window destroyed before that has nothing to send.
  // Nothing is sent either once the engine has stopped running. The empty callback means that
  // nobody waits for the result.
  if (data && Engine::IsRunning()) data->CallPartyUpdateApi({});
}

void MiniPartyEditWin::PartyShown() {
  MiniCharaPartyEditView::PartyShown();
  Node().Find<MissionStart>()->RefreshPlayButton();
}

void MiniPartyEditWin::NormalClick(int slot) {
  // Position comes first and index second, the reverse of `SelectMiniCharaView::Init`. The slot's
  // number holds both.
  Instantiate<MissionKyaraViewWindow>(&Node())->IkkatsuViewOpen(
      {this, [this] { RefreshBunnerCard(); }}, MissionParty::PositionOf(slot), MissionParty::IndexOf(slot),
      {this, &MiniPartyEditWin::ContinueTutorial});
}

void MiniPartyEditWin::OpenPreMissionTutorial() {
  DataManager::InitTutorialController(
      kFirstGuide,
      {{.serifu = OlderSerifu(0), .mini_pos = {0, -100}},
       {.serifu = OlderSerifu(1), .serifu_pos_ref = PosRef::down, .highlight_images = {board->grounds}},
       {.serifu = OlderSerifu(2),
        .highlight_images = {board->strength, &board->params->Node()},
        .return_all_images = true},
       {.serifu = OlderSerifu(3)},
       {.serifu = OlderSerifu(4)},
       {.serifu = OlderSerifu(5)},
       {.show_curtain = false, .click_callback = {this, &MiniPartyEditWin::InnerPass}}},
      &Node());
}

// A single step, with taps restricted to the leader's slot.
void MiniPartyEditWin::InnerPass() {
  const Ref<Object> leader = board->slots[MissionParty::kLeaderSlot];
  DataManager::InitTutorialController(kSecondGuide,
                                      {{.serifu = OlderSerifu(6),
                                        .mini_pos = {-16, -130},
                                        .arrow_pos = PlaceBeside(Node(), leader, {0, -192}),
                                        .serifu_pos_ref = PosRef::down,
                                        .highlight_images = {leader},
                                        .restrict_tap_highlight = true}},
                                      &Node());
}

void MiniPartyEditWin::ContinueTutorial() {
  // The steps below end with taps restricted to the play button, which does nothing for a party
  // with gaps. In that case the guide ends here instead.
  if (!data->CheckAllSetCards()) return DataManager::DestroyTutorialController();
  const Ref<MissionStart> start = Node().Find<MissionStart>();
  DataManager::InitTutorialController(
      kFirstGuide,
      {{.serifu = OlderSerifu(7),
        .mini_pos = {0, -100},
        .highlight_images = {board->slots[MissionParty::kLeaderSlot]}},
       {.serifu = OlderSerifu(8)},
       {.serifu = OlderSerifu(9), .serifu_pos_ref = PosRef::down, .highlight_images = {board->grounds}},
       {.serifu = OlderSerifu(10)},
       {.serifu = OlderSerifu(11), .highlight_images = {start->itemSelectSet}, .return_all_images = true},
       {.serifu = OlderSerifu(12),
        .arrow_pos = PlaceBeside(Node(), start->playButton, {0, 104}),
        .arrow_pos_ref = PosRef::down,
        .highlight_images = {start->playButton},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      &Node());
}

}  // namespace velumen
