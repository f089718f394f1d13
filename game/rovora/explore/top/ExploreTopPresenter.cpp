/*
 * Runs the exploring page: it ties the storey views to the player's slots and answers their
 * buttons with windows, cut-ins and the collecting of rewards. Open fills the views, hooks up
 * their events and then lets the screen in. An event comes back here with the view that sent it;
 * the window or request that follows works on the slot's id, and ResetSlot redraws the storey
 * afterwards. Collecting is one chain of awaited steps, from the post through the cut-in and the
 * result window to the conversation.
 */
#include "game/rovora/explore/top/ExploreTopPresenter.h"

#include "engine/animation/Animator.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/core/requests/Posted.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/home/HomeSceneController.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/explore/ExploreEndpoints.h"
#include "game/rovora/explore/ready/ExploreReadyPresenter.h"
#include "game/rovora/explore/top/ExplorationDetailsPresent.h"
#include "game/rovora/explore/top/ExploreResultPresent.h"
#include "game/rovora/explore/top/ExploreTopSlotView.h"
#include "game/rovora/screens/RovoraEventManager.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraSympathyTable.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/notices/PopupManager.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<ExploreTopPresenter> registered;

/// One of the party is glad to be back.
void SetCharaSe(const ExploreSlot& slot) {
  // The entry for chara n stands at n - 1 and ends the sound's name: chara 2 finds 3 and plays
  // voice_2_commu_success_3. The check below keeps ids outside 1 to 21 silent instead of reading
  // past the table.
  constexpr int se_num[] = {2, 3, 2, 2, 2, 2, 3, 2, 1, 1, 2, 1, 3, 3, 2, 2, 2, 2, 1, 2, 1};
  const std::vector<int> party = slot.Party();
  const MissionCharaId mini = DataManager::my_mini().GetCardInfo(Service<Random>().Pick(party))->card_id;
  const int chara = ToInt(DataManager::mission_character_table().GetInfo(mini).chara_id);
  if (chara >= 1 && chara <= std::ssize(se_num))
    AudioManager::Instance()->PlaySe(Format("voice_{0}_commu_success_{1}", chara, se_num[chara - 1]));
}

}  // namespace

Task ExploreTopPresenter::Open() {
  const Ref<RovoraEventScreenAnimator> animator = Node().Find<RovoraEventScreenAnimator>();
  animator->Initialize();
  const std::vector<ExploreSlot> slots = ExploreSlot::All();
  for (std::size_t i = 0; i < _slotArray.size(); ++i) {
    const Ref<ExploreTopSlotView> view = _slotArray[i];
    // Views beyond the number of slots are hidden and get no handlers: with two slots, a third
    // view goes dark.
    view->Node().SetActive(i < slots.size());
    if (i >= slots.size()) continue;
    view->Initialize(slots[i]);
    view->OnClickReadyButton.Add(this, [this, view] { OnExploreReady(view); });
    view->OnDetailExplore.Add(this, [this, view] { OnDetailExplore(view); });
    view->OnCompleteExplore.Add(this, [this, view] { Start(OnCompleteExplore(view)); });
  }
  ExploreSlot::CheckRovoraExploreSetting();
  co_await animator->ShowScreenAnimation(true);
  RovoraHelpUtil::ShowForcedHelp(RovoraHelpUtil::kExplore);
}

void ExploreTopPresenter::OnExploreReady(const Ref<ExploreTopSlotView>& view) {
  const auto ready = Instantiate<ExploreReadyPresenter>(windows);
  // The window's callback leads to OnStartAction, which needs the view to place the cut-in and to
  // redraw the storey.
  ready->InjectDataPack({view->slot.id, view->scenery, {this, [this, view] { Start(OnStartAction(view)); }}});
  ready->Initialize();
}

Task ExploreTopPresenter::OnStartAction(Ref<ExploreTopSlotView> view) {
  co_await PlayCutIn(startObj, view, "rovora_start_se");
  view->ResetSlot();
}

void ExploreTopPresenter::OnDetailExplore(const Ref<ExploreTopSlotView>& view) {
  const auto details = Instantiate<ExplorationDetailsPresent>(windows);
  details->InjectDataPack({view->slot.id, {view, &ExploreTopSlotView::ResetSlot}});
  details->Initialize();
}

Task ExploreTopPresenter::OnCompleteExplore(Ref<ExploreTopSlotView> view) {
  // Holds the page still while Collect waits, so that a second tap on it cannot post the same slot
  // again. A failed post also returns here, and the page is freed.
  _rootCanvasGroup->SetInteractable(false);
  co_await Collect(view);
  _rootCanvasGroup->SetInteractable(true);
}

Task ExploreTopPresenter::Collect(Ref<ExploreTopSlotView> view) {
  const ExploreSlot slot = view->slot;
  // Read before the post, because the result window needs the number of the run that is now
  // ending.
  const int slot_time_no = slot.Running().slot_time_no;
  // On failure the storey is left as it stands, with no voice, cut-in or window.
  if (!co_await Posted(RovoraExploreEndAPI(slot.id))) co_return;
  const RovoraExploreResultInfo::Info brought = DataManager::rovoraExploreResultInfo().info;
  SetCharaSe(slot);
  co_await PlayCutIn(clearObj, view, "rovora_finish_se");
  PopupManager::Instance()->PushPopup();

  // Goes on when the window calls closed, so the storey is redrawn and the conversation opened
  // after the player has seen the result.
  co_await Called([&](Callback<> closed) {
    const auto result = Instantiate<ExploreResultPresent>(windows);
    result->InjectDataPack({slot.id, slot_time_no, brought, closed});
    result->Initialize();
  });
  view->ResetSlot();
  const RovoraSympathyTable& levels = DataManager::rovoraSympathyTable();
  co_await RovoraEventManager::Instance()->OpenMiniConversationScreen(
      levels.GetLevelToExp(brought.before_sympathy_exp), levels.GetLevelToExp(brought.after_sympathy_exp));
}

Task ExploreTopPresenter::PlayCutIn(Ref<QxButton> cut_in, Ref<ExploreTopSlotView> view, std::string sound) {
  cut_in->Node().SetActive(true);
  const Ref<Animator> strip = cut_in->Node().FindBelow<Animator>();
  // Only the height follows the storey; one strip serves them all.
  strip->Node().place.SetWorldY(view->Node().place.World().y);
  strip->SetTrigger("Trigger02");
  AudioManager::Instance()->PlaySe(sound);
  // Whichever comes first ends the wait. The handler replaces the last one, as the same button
  // serves each cut-in and handlers would otherwise pile up.
  co_await FirstOf(Seconds(1.5),
                   Called([&](Callback<> skip) { cut_in->OnClick.Replace(this, [skip] { skip(); }); }));
  cut_in->Node().SetActive(false);
}

void ExploreTopPresenter::OnHelpButton() { Util::OpenHelpWindow(HelpWindowId{RovoraHelpUtil::kExplore}); }

void ExploreTopPresenter::OnCloseScreen() {
  RovoraEventManager::Instance()->GoToTopScreen(Node().Find<RovoraEventScreenAnimator>());
}

void ExploreTopPresenter::OnBackToHome() {
  RovoraEventManager::Instance()->CloseScreen(Node().Find<RovoraEventScreenAnimator>());
  if (const auto scene = HomeSceneController::Instance()) scene->ChangeScreen("Home");
}

}  // namespace velumen
