/*
 * Keeps the bingo screen in step with the player's card and leads each roll from button to result.
 * RefreshBingoTop redraws the screen from DataManager on entry, after a roll and after a change of
 * card. ShowConfirmWindow asks for consent and then starts Roll, which posts the request, plays
 * the animation over the old field, refreshes, and may open the confirm window again for the next
 * throw. Choosing a number swaps the button groups first and ends in the same Roll.
 */
#include "game/event/bingo/EventBingoController.h"

#include "engine/draw/Fades.h"
#include "engine/text/InputField.h"
#include "engine/text/Label.h"
#include "engine/values/Strings.h"
#include "game/core/requests/Posted.h"
#include "game/core/start/Environment.h"
#include "game/data/RewardGroups.h"
#include "game/data/ServerClock.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/event/bingo/BingoAnimationController.h"
#include "game/event/bingo/card/BingoNumSelectController.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/bingo/windows/BingoCardDetailWindow.h"
#include "game/event/bingo/windows/BingoStageDetailWindow.h"
#include "game/event/pieces/EventPieces.h"
#include "game/event/screen/EventController.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/widgets/FadingPanel.h"

namespace velumen {
namespace {

const Registered<EventBingoController> registered;

constexpr float switchingTime = 0.3f;

// Read from DataManager at each use, so an answer that changes the card shows up at the next
// refresh without being passed along.
const EventBingoInfo& CurrentCard() { return DataManager::bingoInfo(); }
const EventBingoTable::Info& CurrentStage() { return Bingo::StageRow(CurrentCard().bingo_stage); }
bool IsEndless() { return CurrentCard().bingo_stage == EventBingoInfo::kEndlessStage; }
std::string BallName() { return DataManager::item_table().GetInfo(CurrentStage().cost_item_id).name; }

}  // namespace

void EventBingoController::Init(Sprite topBg) {
  debugObj->SetActive(Util::IsDebug());
  // Must be set before RefreshBingoTop, which judges the stage by it.
  accessTime = DataManager::GetAcutalServerTime();
  background->SetSprite(std::move(topBg));
  numSelectController->OnChosen.Replace(this, [this] { confirmButton->SetUsable(true); });
  RefreshBingoTop();
  // Taps are held off for the 0.3 s of the fade, and news of opened stages waits until it ends.
  topCanvasGroup->SetInteractable(false);
  FadeTo(topCanvasGroup, 1, switchingTime).Then({this, [this] {
                                                   topCanvasGroup->SetInteractable(true);
                                                   ReleaseNewStage();
                                                 }});
}

void EventBingoController::Close() {
  topCanvasGroup->SetInteractable(false);
  FadeTo(topCanvasGroup, 0, switchingTime);
  EventController::Above(*this)->BackToTop();
}

Ref<Object> EventBingoController::WinParent() const { return EventController::Above(*this)->winParent; }

void EventBingoController::RefreshBingoTop() {
  numSelectController->Init(CurrentCard());
  InitEventBase();
  InitCardDescription();
  // Empty card data is ruled out, or a card without panels would pass for a finished one.
  CardComplete(CurrentCard().ClosedPanels() == 0 && !CurrentCard().bingo_card_data.empty());
}

void EventBingoController::InitEventBase() {
  costItemText->SetText(
      Localized("EVENT_ITEM_COUNT", BallName(), Bingo::HeldBalls(CurrentCard().bingo_stage)));
  limitText->SetText(EndDateText("HOME_GAME_EVENT_BINGO_END_DATE", CurrentStage().bingo_close_date));
}

bool EventBingoController::IsBeforePeriodAndCurrentStageComplete() const {
  return Bingo::IsBeforePeriodAndCurrentStageComplete(CurrentCard(), accessTime);
}

void EventBingoController::InitCardDescription() {
  const EventBingoInfo& card = CurrentCard();
  panelSelectObj->SetActive(false);
  // The button offers a new card once the main reward is won; before that, and on the endless
  // stage, it is captioned for details.
  cardDetailButton->SetCaption(Localized(card.HasMainReward() && !IsEndless()
                                             ? "EVENT_BINGO_CHANGE_CARD"
                                             : "HOME_GAME_EVENT_BINGO_CARD_DETAIL_TITLE"));
  cardDetailButton->SetUsable(!IsEndless() && !IsBeforePeriodAndCurrentStageComplete());
  stageDetailButton->SetUsable(true);
  specialRewardObj->SetActive(!CurrentStage().comp_flag);
  ShowRewardOrHide(specialItem,
                   FirstRewardOf(Bingo::CardRow(card.bingo_stage, card.bingo_card_id).special_reward_id));
  getStampSpecialReward->SetActive(card.HasMainReward());
}

void EventBingoController::InitPlayButton() {
  constexpr Vec2 defPlayButtonPos{0, 0}, selectPlayButtonPos{120, 0};
  const EventBingoInfo& card = CurrentCard();
  const EventBingoTable::Info& stage = CurrentStage();
  const int held = Bingo::HeldBalls(card.bingo_stage), draws_left = card.not_selected_num_count;
  // Shared rule of the roll buttons: a draw and a closed panel must be left, and the balls held
  // must cover the whole cost. With 3 draws at 10 balls the multi button asks 30, so 29 held
  // disable it.
  const auto offer = [&](const Ref<StallButton>& button, int cost, bool is_allowed) {
    button->SetCost(cost);
    button->SetUsable(is_allowed && draws_left >= 1 && card.ClosedPanels() >= 1 && held >= cost);
  };
  multiPlayCount = Bingo::GetMultiPlayCount(draws_left, stage.cost_item_num, held);
  bingoPlay5Button->SetCaption(Localized("HOME_GAME_EVENT_BINGO_PLAY_REMAIN_BUTTON", multiPlayCount));
  nokoriText->SetText(Localized("HOME_GAME_EVENT_BINGO_REMAIN_COUNT", card.panel_choose_count));
  offer(bingoPlayButton, stage.cost_item_num, true);
  offer(bingoPlay5Button, stage.cost_item_num * multiPlayCount, draws_left >= 2);
  offer(numSelectButton, stage.panel_choose_item_num, card.panel_choose_count > 0);

  // A price below 1 means that the stage offers no choice of number; the play buttons then shift
  // by 120.
  const bool can_choose = stage.panel_choose_item_num >= 1;
  numSelectParent->SetActive(can_choose);
  playButtons->place.SetAnchored(can_choose ? defPlayButtonPos : selectPlayButtonPos);
  defaultUIGroup->SetShown(true);
  confirmUIGroup->SetShown(false);
}

void EventBingoController::CardComplete(bool isComplete) {
  if (isComplete) numSelectController->ClearPanel();
  // A finished endless card is replaced by card 1 of the same stage. The answer calls
  // RefreshBingoTop, which comes back here with the new card; until then the code below still
  // treats the old one as finished.
  if (isComplete && IsEndless()) {
    ShowEventNotice(Localized("HOME_GAME_EVENT_BINGO_CARD_CLEAR_MESSAGE"));
    Post(EventBingoCardSelectAPI(EventBingoInfo::kEndlessStage, 1),
         {this, &EventBingoController::RefreshBingoTop});
  }
  // One test splits the two headers, so a finished card shows exactly one of them and an
  // unfinished card neither.
  completeHeaderObj->SetActive(isComplete && !IsBeforePeriodAndCurrentStageComplete());
  clearCardHeaderObj->SetActive(isComplete && IsBeforePeriodAndCurrentStageComplete());
  InitPlayButton();
}

void EventBingoController::ReleaseNewStage() {
  if (CurrentCard().time_opened_bingo_stage_ids.empty()) return;
  std::string text = Localized("HOME_GAME_EVENT_BINGO_CARD_RELEASED_MESSAGE");
  for (const int stage : CurrentCard().time_opened_bingo_stage_ids)
    text += "\n" + Localized("HOME_GAME_EVENT_BINGO_STAGE_COUNT_LABEL", stage);
  ShowEventNotice(text);
}

// ---- Rolling ----

void EventBingoController::ShowConfirmWindow(int playCount, bool isShowNumSelect) {
  const EventBingoTable::Info& stage = CurrentStage();
  // Three rolls at 10 balls come to 30. A chosen number is rolled with playCount 1, so its price
  // stands as it is.
  const int total = playCount * (isShowNumSelect ? stage.panel_choose_item_num : stage.cost_item_num);
  const Ref<EventCostWindow> window = Instantiate<EventCostWindow>(WinParent());
  window->Init(
      {.item = stage.cost_item_id,
       .cost = total,
       .description =
           isShowNumSelect
               ? Localized("HOME_GAME_EVENT_BINGO_CONFIRM_SELECT_MESSAGE", BallName(), total)
               : Localized("HOME_GAME_EVENT_BINGO_CONFIRM_DEFAULT_MESSAGE", BallName(), total, playCount),
       .before_key = "HOME_GAME_EVENT_BINGO_CONFIRM_HAVE_BEFORE",
       .after_key = isShowNumSelect ? "HOME_GAME_EVENT_BINGO_CONFIRM_SELECT_HAVE_AFTER"
                                    : "HOME_GAME_EVENT_BINGO_CONFIRM_DEFAULT_HAVE_AFTER"},
      {this,
       [this, window, playCount, isShowNumSelect] { Start(Roll(window, playCount, isShowNumSelect)); }});
}

// Takes copies, as the window's callback that starts it may be gone during the waits.
Routine EventBingoController::Roll(Ref<EventCostWindow> window, int playCount, bool isShowNumSelect) {
  // Blocks a second tap, and so a second request, until the answer is here. On failure the window
  // is opened to taps again for another try.
  window->WindowCanvasGroup()->SetInteractable(false);
  // -1 fills the argument that does not apply: a roll has either a count or a chosen number.
  const auto reply =
      co_await Posted(isShowNumSelect ? EventBingoRollAPI(-1, numSelectController->GetSelectedNum())
                                      : EventBingoRollAPI(playCount, -1));
  if (!reply) {
    window->WindowCanvasGroup()->SetInteractable(true);
    co_return;
  }
  window->Dismiss();
  SwitchingSelectNumWindow(false);
  // The ball count is renewed at once, while the card keeps its old look for the animation.
  InitEventBase();
  const AcquiredBingoDataClass roll = reply->acquired;
  co_await animationController->Play(roll, numSelectController, WinParent());

  if (roll.WinsMainReward()) GetSpecialReward();
  // Settled before the refresh, since that can already request the next endless card.
  const bool goes_on = !isShowNumSelect && !roll.WinsMainReward() && CurrentCard().ClosedPanels() > 0;
  RefreshBingoTop();
  // Another throw depends on how many balls were just drawn, what is left to draw, the price and
  // the balls held; 0 brings no window.
  const int next =
      Bingo::GetNextPlayCount(std::ssize(roll.drawPanelNums), CurrentCard().not_selected_num_count,
                              CurrentStage().cost_item_num, Bingo::HeldBalls(CurrentCard().bingo_stage));
  if (goes_on && next > 0) ShowConfirmWindow(next, false);
}

// Offers to change the card now that its main reward is won, except in the states that also
// disable cardDetailButton.
void EventBingoController::GetSpecialReward() {
  if (IsBeforePeriodAndCurrentStageComplete() || IsEndless()) return;
  AskOkCancel(Localized("HOME_GAME_EVENT_BINGO_MAIN_REWARD_GET_ATTENTION"),
              {this, &EventBingoController::OnClickCardChange});
}

void EventBingoController::SwitchingSelectNumWindow(bool show) {
  panelSelectObj->SetActive(show);
  // Repeats the rule of InitCardDescription, so that leaving the choice does not enable a button
  // which that method disabled.
  cardDetailButton->SetUsable(!show && !IsEndless() && !IsBeforePeriodAndCurrentStageComplete());
  stageDetailButton->SetUsable(!show);
  if (show) {
    numSelectController->InitNumSelect();
    // Stays off until OnChosen reports a number, so that there is one to send.
    confirmButton->SetUsable(false);
    defaultUIGroup->FadeOut();
    confirmUIGroup->FadeIn();
  } else {
    numSelectController->FinishNumSelectUI();
    confirmUIGroup->FadeOut();
    defaultUIGroup->FadeIn();
  }
}

// ---- Windows ----

void EventBingoController::OnClickStageDetail() {
  Instantiate<BingoStageDetailWindow>(WinParent())->Init(accessTime);
}

void EventBingoController::OnClickCardChange() {
  Instantiate<BingoCardDetailWindow>(WinParent())
      ->Init({this, &EventBingoController::RefreshBingoTop}, accessTime);
}

void EventBingoController::Test() {
  // Text that is no number counts as 1, for the stage and the card alike.
  Post(BingoCardSelectForceAPI(TryParseInt(testStageField->Text()).value_or(1),
                               TryParseInt(testCardField->Text()).value_or(1)),
       {this, &EventBingoController::RefreshBingoTop});
}

}  // namespace velumen
