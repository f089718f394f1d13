/*
 * Runs the furnace screen: it makes the pots, opens the selection for an empty one, offers to
 * hurry a busy one and collects from a finished one. A collection goes from
 * StartSynthesisFinishEffect through the animation to the result window, and closing that clears
 * the results and redraws the pot. The shared result list steers this path: while it holds
 * something, the results are shown without a new request. Pot ids run from 1 and slotArray from 0,
 * hence the slot_id - 1 throughout.
 */
#include "game/house/synthesis/ItemSynthesisTopController.h"

#include <algorithm>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/core/words/Countdowns.h"
#include "game/data/ServerClock.h"
#include "game/house/synthesis/ItemSynthesisSelectController.h"
#include "game/house/synthesis/ItemSynthesisSlot.h"
#include "game/house/synthesis/SynthesisResults.h"
#include "game/house/synthesis/TimeShorteningWindows.h"
#include "game/house/workshop/IndoorTrainingPlaceController.h"
#include "game/house/workshop/IndoorTrainingResultWindow.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<ItemSynthesisTopController> registered;

constexpr int kSlotCount = 3;
constexpr Vec2 kFirstSlotAt{43.05f, -139.5f};
constexpr float kSlotDistance = 279;
constexpr float kTopFade = IndoorTrainingPlaceController::kFadeTime;

Ref<IndoorTrainingPlaceController> PlaceOfTop() { return IndoorTrainingPlaceController::Instance(); }

// Read from the data at each call, so after a hurry request it gives the new remainder.
TimeSpan TimeLeftOf(int slot_id) {
  const DateTime end = DataManager::synthesis_info().GetInfo(slot_id).end_time;
  return countdown::LeftUntil(end);
}

bool HasResult() { return !DataManager::synthesis_result_item_info().GetInfoList().empty(); }

}  // namespace

void ItemSynthesisTopController::Init(Callback<> closed) {
  closeCallback = std::move(closed);
  const auto select = [this](int slot_id) { Start(ShowItemSynthesisSelect(slot_id)); };
  const auto finish = [this](int slot_id) {
    // What is left of a presentation that was cut off is not this pot's.
    DataManager::synthesis_result_item_info().ClearResultList();
    Start(StartSynthesisFinishEffect(slot_id));
  };
  // Pots are appended, so Reset must have emptied slotArray before another Init. Their heights
  // come out as -139.5, -418.5 and -697.5, going down.
  for (int i = 0; i < kSlotCount; ++i) {
    const Ref<ItemSynthesisSlot> slot =
        slotArray.emplace_back(slotTemplate.Make<ItemSynthesisSlot>(slotParent));
    slot->Node().name = "pot" + std::to_string(i + 1);
    slot->Node().place.SetAnchored(kFirstSlotAt - Vec2{0, kSlotDistance * static_cast<float>(i)});
    slot->Init(i + 1, DataManager::synthesis_info().GetInfo(i + 1).status, {this, select}, {this, finish},
               {this, &ItemSynthesisTopController::OpenTimeShorteringWindow});
  }
  Node().SetActive(true);
  Start(ShowItemSynthesisTop());
  if (IndoorTrainingPlaceController::NeedsTutorial()) OpenTutorial();
}

Routine ItemSynthesisTopController::ShowItemSynthesisTop() {
  const TouchBlock block;
  SwitchEffect(true);
  co_await FadeTo(Node().Find<CanvasGroup>(), 1, kTopFade);
  // Set on each showing, because the selection screen puts its own action on the same button.
  PlaceOfTop()->SetBackButtonAction({this, &ItemSynthesisTopController::OnBackButton});
  // Restarted for every pot each time the screen comes back, since end times may have changed and
  // countdowns end while the pots are hidden.
  for (const auto& slot : slotArray) slot->StartCountdown();
}

void ItemSynthesisTopController::OnBackButton() {
  // The tutorial step counts as done when the player leaves, so the request is sent before the
  // screen closes.
  if (IndoorTrainingPlaceController::NeedsTutorial()) Post(IndoorTrainingPlaceController::TutorialStepDone());
  Start(CloseItemSynthesis());
}

Routine ItemSynthesisTopController::CloseItemSynthesis() {
  const TouchBlock block;
  SwitchEffect(false);
  co_await FadeTo(Node().Find<CanvasGroup>(), 0, kTopFade);
  // Reset drops the callback, so it has to be called first.
  closeCallback();
  Reset();
}

void ItemSynthesisTopController::Reset() {
  closeCallback = {};
  selectController->ResetScreen();
  // The array is emptied before the pots are destroyed, so a late ChangeSlot finds no pots and
  // returns.
  for (const auto& slot : std::exchange(slotArray, {})) {
    if (slot) slot->Node().Destroy();
  }
  Node().Find<CanvasGroup>()->SetAlpha(0);
  Node().SetActive(false);
}

void ItemSynthesisTopController::SwitchEffect(bool on) {
  for (const auto& slot : slotArray) slot->SwitchEffect(on);
}

Routine ItemSynthesisTopController::ShowItemSynthesisSelect(int slot_id) {
  const TouchBlock block;
  // The effects are switched off before the fade and come back in ShowItemSynthesisTop.
  SwitchEffect(false);
  PlaceOfTop()->SwitchHomeButton(false);
  IndoorTrainingPlaceController::ReleaseHighlights();
  co_await FadeTo(Node().Find<CanvasGroup>(), 0, kTopFade);
  const auto come_back = [this] {
    // The node is made active before the routine that fades it in is started on it.
    Node().SetActive(true);
    Start(ShowItemSynthesisTop());
    PlaceOfTop()->SwitchHomeButton(true);
  };
  // After a successful start the first callback brings the pot up to date and the second shows
  // this screen again; after a plain return only the second is called.
  selectController->Init(slot_id, {this, &ItemSynthesisTopController::CheckSoonFinishAnimation},
                         {this, come_back});
  Node().SetActive(false);
}

void ItemSynthesisTopController::CheckSoonFinishAnimation(int slot_id) {
  // Results may already be there right after a start, and then the finish is played at once;
  // otherwise the pot just takes its new status.
  if (!HasResult()) return ChangeSlot(slot_id);
  Start(StartSynthesisFinishEffect(slot_id));
}

void ItemSynthesisTopController::ChangeSlot(int slot_id) {
  if (slotArray.empty()) return;  // a dialog outlives the house
  slotArray[slot_id - 1]->SwitchSlotUI(DataManager::synthesis_info().GetInfo(slot_id).status);
  // Needed even when the status is unchanged, because SwitchSlotUI then returns early and a
  // running countdown would keep the old end time.
  slotArray[slot_id - 1]->StartCountdown();
}

Task ItemSynthesisTopController::StartSynthesisFinishEffect(int slot_id) {
  const TouchBlock block;
  // The end request is sent only if no results are waiting. When it fails nothing opens and the
  // pot stays as it is.
  if (!HasResult() && !co_await Posted(ItemSyntyhesisEndAPI(slot_id))) co_return;
  Instantiate<SynthesisFinishAnimationController>(PlaceOfTop()->windows)
      ->Init(DataManager::synthesis_result_item_info().GetItemIDList(),
             {this, [this, slot_id] { OpenResultWindow(slot_id); }});
}

void ItemSynthesisTopController::OpenResultWindow(int slot_id) {
  const auto closed = [this, slot_id] {
    // The list is kept until now because the result window reads it both when it opens and when OK
    // is tapped. Left uncleared, it would pass for the result of the next pot.
    DataManager::synthesis_result_item_info().ClearResultList();
    ChangeSlot(slot_id);
  };
  Instantiate<ItemSynthesisResultWindow>(PlaceOfTop()->windows)->Init({this, closed});
}

void ItemSynthesisTopController::OpenTimeShorteringWindow(int slot_id) {
  if (PlaceOfTop()->IsNotTimeShorteringItem()) return;
  Instantiate<TimeShorteningConfirmWindow>(PlaceOfTop()->windows)
      ->Init(TimeLeftOf(slot_id), {this, [this, slot_id](ItemID item) { Start(ResetSlot(slot_id, item)); }});
}

Routine ItemSynthesisTopController::ResetSlot(int slot_id, ItemID item) {
  // The time can run out while the confirm window is open; the notice is then shown and no item is
  // sent.
  if (slotArray[slot_id - 1]->IsTimeLimit()) {
    ShowOkNotice(Localized("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_SYNTHESIS_ITEM_TIME_CANT_SHORTEN_MESSAGE"));
    co_return;
  }
  // The old end is noted before the request changes the data, so that the result window can be
  // given the time left before and after.
  const DateTime end = DataManager::synthesis_info().GetInfo(slot_id).end_time;
  const TouchBlock block;
  if (!co_await Posted(ItemSynthesisTimeShortAPI(item, slot_id))) co_return;
  const auto closed = [this, slot_id] {
    // The pot first takes its new status, then the finish starts, sending the end request itself
    // if no results are waiting.
    ChangeSlot(slot_id);
    Start(StartSynthesisFinishEffect(slot_id));
  };
  Instantiate<IndoorTrainingResultWindow>(PlaceOfTop()->windows)
      ->TimeShorteningInit(DataManager::GetTimeDifference(end), TimeLeftOf(slot_id), {this, closed});
}

void ItemSynthesisTopController::OpenTutorial() {
  const auto guide = MiniTutorialController::Instance();
  if (!guide) return;
  // The first, for a new player. One that is at work would never lead on.
  const auto empty = std::ranges::find(slotArray, SynthesisStatus::NotComplete,
                                       [](const auto& slot) { return slot->Status(); });
  // With every pot taken there is nothing to point at, so the guide is closed.
  if (empty == slotArray.end()) return guide->CloseWin();

  const auto line = [](int number) {
    return LocalizedGroup("HOME_GAME_MAGIC_HOUSE_INDOOR_TRAIN_SYNTHESIS_TOP_TUTORIAL_SERIFU_{0}", number);
  };
  const bool is_tall = Util::IsIphoneX();
  // The arrow is lowered by one slot distance for each pot above the empty one. For the third pot
  // that is 558, so the arrow's y is 80 - 558 = -478, or -436 on a tall screen.
  const float lower = kSlotDistance * static_cast<float>(empty - slotArray.begin());
  guide->AddInfo({{.serifu = line(0),
                   .mini_pos = {-220, is_tall ? -728.f : -597.f},
                   .serifu_pos_ref = PosRef::up,
                   .return_all_images = true},
                  {.serifu = line(1),
                   .mini_pos = {-220, -310},
                   .arrow_pos = {0, (is_tall ? 122.f : 80.f) - lower},
                   .serifu_pos_ref = PosRef::down,
                   .highlight_images = {&(*empty)->Node()},
                   .restrict_tap_highlight = true}});
  guide->SkipToNextPass();
}

}  // namespace velumen
