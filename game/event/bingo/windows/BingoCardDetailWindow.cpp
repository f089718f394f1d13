/*
 * Shows the cards that the player could play next, one at a time, and asks the server for the
 * chosen one. Init decides which of the two stage tabs exist and whether a change is possible at
 * all. Choosing a tab fills `cards` and goes back to the first, the arrows move nowCardIndex, and
 * both end in RefreshBingoStage, which draws everything for that card. Confirming posts the card
 * at nowCardIndex, at once or after a question.
 */
#include "game/event/bingo/windows/BingoCardDetailWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/RewardGroups.h"
#include "game/event/bingo/card/BingoMass.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxTabButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<BingoCardDetailWindow> registered;

/// By the card's size. `corner` is where the reward of the rising diagonal stands.
constexpr struct PreviewMeasures {
  // contentSize is a panel's width and contentSpace the gap after it; lineRewardScale is applied
  // to a base width of 128.
  float contentSize, contentSpace, lineRewardScale;
  Vec2 corner;
} kPreviewMeasures[] = {
    {105, 5, 0.82f, {220, 285}}, {85, 7, 0.67f, {230, 274}}, {75, 3.5f, 0.6f, {237.5f, 262.2f}}};

}  // namespace

void BingoCardDetailWindow::Init(Callback<> onChangeCardSelectInfo, DateTime accessTime) {
  onChanged = std::move(onChangeCardSelectInfo);
  const EventBingoInfo& info = DataManager::bingoInfo();
  const int next = info.bingo_stage + 1;
  const bool has_others = !GetBingoStageCardList(TabStatus::nowTab).empty();
  // The next stage is offered if enough cards are cleared, it has cards, and its day has come. The
  // day is waived when the current stage has no other card left. With 3 of 5 cards cleared, 3
  // needed and the day still ahead, only the current stage is shown; once no other card remains
  // there, the next stage appears.
  const bool has_next = Bingo::GetStageClearCountConditions(info, next).reached &&
                        !Bingo::CardsOf(next).empty() &&
                        (Bingo::GetStageClearTimeConditions(next, accessTime) || !has_others);
  // Without the main reward of the current card the window only shows details, even if other cards
  // exist.
  SetMode(info.HasMainReward() && (has_others || has_next));
  nextStageTab->Node().SetActive(has_next);
  nowStageTab->Node().SetActive(has_others || !has_next);
  // The same condition as for showing nowStageTab, so the window never opens on a hidden tab.
  OnClickStageTab(has_others || !has_next ? TabStatus::nowTab : TabStatus::nextTab);
  Present();
}

void BingoCardDetailWindow::SetMode(bool can_change) {
  // Without the button and its note the window is 74 lower, and the other parts are shifted to
  // fit.
  okButton->SetActive(can_change);
  infoText->Node().SetActive(can_change);
  windowRect->place.SetSize({624, can_change ? 1194.f : 1120.f});
  bingWindowRect->place.SetAnchoredY(can_change ? 0 : -35);
  carcelObj->Node().place.SetAnchoredY(can_change ? -350 : -390);
  windowTitleText->SetKey(can_change ? "HOME_GAME_EVENT_BINGO_CARD_CHANGE_TITLE"
                                     : "HOME_GAME_EVENT_BINGO_CARD_DETAIL_TITLE");
}

std::vector<BingoCardDetailWindow::Card> BingoCardDetailWindow::GetBingoStageCardList(TabStatus tab) {
  const EventBingoInfo& info = DataManager::bingoInfo();
  // The next stage's cards are given unfiltered; only the current stage has a card in play and
  // played ones to leave out.
  if (tab == TabStatus::nextTab) return Bingo::CardsOf(info.bingo_stage + 1);
  std::vector<Card> list = Bingo::CardsOf(info.bingo_stage);
  std::erase_if(list, [&](const Card& card) {
    return card.bingo_card_id == info.bingo_card_id || info.HasPlayed(card.bingo_stage, card.bingo_card_id);
  });
  return list;
}

void BingoCardDetailWindow::OnClickStageTab(TabStatus tab) {
  const EventBingoInfo& info = DataManager::bingoInfo();
  cards = GetBingoStageCardList(tab);
  // With nothing to change to, it shows the card that is being played.
  if (cards.empty()) cards = {Bingo::CardRow(info.bingo_stage, info.bingo_card_id)};
  // The new list may be shorter than the old one, so the index goes back to 0 before anything
  // reads cards with it.
  nowCardIndex = 0;
  nowStageTab->SetTab(tab == TabStatus::nowTab);
  nextStageTab->SetTab(tab == TabStatus::nextTab);
  RefreshBingoStage();
}

void BingoCardDetailWindow::OnClickCursor(int step) {
  // Relies on `cards` holding at least one entry, which OnClickStageTab ensures. For an empty list
  // the upper bound would be -1, below the lower one, which std::clamp does not allow.
  nowCardIndex = std::clamp<int>(nowCardIndex + step, 0, cards.size() - 1);
  RefreshBingoStage();
}

void BingoCardDetailWindow::RefreshBingoStage() {
  const Card& card = cards[nowCardIndex];
  // The last stage is shown without a main reward and with texts of its own, and its title leaves
  // out the card number.
  const bool is_last = card.bingo_stage == Bingo::LastStage();
  mainRewardObj->SetActive(!is_last);
  ShowRewardOrHide(mainReward, FirstRewardOf(card.special_reward_id));
  mainReward->DontTap();
  infoText->SetKey(is_last ? "HOME_GAME_EVENT_BINGO_LAST_CARD_CHANGE_ATTENTION"
                           : "HOME_GAME_EVENT_BINGO_STAGE_CARD_CHANGE_ATTENTION");
  bingoTitleText->SetText(
      is_last ? Localized("HOME_GAME_EVENT_BINGO_LAST_CARD_TITLE", card.bingo_stage)
              : Localized("HOME_GAME_EVENT_BINGO_STAGE_CARD_TITLE", card.bingo_stage, card.bingo_card_id));
  // The card's maximum stands for both numbers, so the text does not follow the draws already
  // made, even when the card being played is shown.
  playCountText->SetText(
      Localized("HOME_GAME_EVENT_BINGO_PLAY_COUNT", card.card_max_value, card.card_max_value));
  bingoImage->Show(card.card_size);
  ShowField(card);
  // With three cards, index 0 shows only the right arrow, 1 both, and 2 only the left.
  leftArrow->SetActive(nowCardIndex > 0);
  rightArrow->SetActive(nowCardIndex + 1 < std::ssize(cards));
  carcelObj->Show(std::ssize(cards), nowCardIndex);
}

void BingoCardDetailWindow::ShowField(const Card& card) {
  DestroyChildrenOf(field);
  const int size = card.card_size;
  // For size 0 no panel would be made, but LineCount would still give two line rewards.
  if (size < 1) return;
  const PreviewMeasures& measures = kPreviewMeasures[Bingo::SizeIndex(size)];
  const float step = measures.contentSize + measures.contentSpace;
  const auto place_of = [&](Vec2 cell) {
    // Cells are measured from the rising diagonal's reward, at (size, -1), because `corner` is its
    // place. For size 5 the step is 92 and that cell is (5, -1), so panel 1 lies 5 steps left and
    // 1 down, at (-230, 182).
    return measures.corner +
           (cell - Bingo::PlaceOfLineReward(size, Bingo::LineCount(size))) * Vec2{step, -step};
  };
  for (int panel = 1; panel <= size * size; ++panel) {
    const Ref<Object> cell = contentImage.Make(field);
    cell->place.SetAnchored(place_of(Bingo::PlaceOfPanel(size, panel)));
    // Dividing by the object's own width makes it contentSize wide, whatever size it was made
    // with.
    cell->place.SetScale(measures.contentSize / cell->place.Size().x);
    // free_panel_pos counts panels from 1, as this loop does.
    if (std::ranges::count(card.free_panel_pos, panel) > 0) cell->FindBelow<Image>()->SetSprite("bingo_free");
  }
  for (int line = 1; line <= Bingo::LineCount(size); ++line) {
    const Ref<PresentItem> icon = Instantiate<PresentItem>(field);
    icon->Node().place.SetAnchored(place_of(Bingo::PlaceOfLineReward(size, line)));
    icon->Node().place.SetScale(measures.lineRewardScale * 128 / icon->Node().place.Size().x);
    ShowRewardOrHide(icon, FirstRewardOf(Bingo::LineReward(card.bingo_stage, card.bingo_card_id, line)));
    icon->DontTap();
  }
}

void BingoCardDetailWindow::OnClickConfirm() {
  const EventBingoInfo& info = DataManager::bingoInfo();
  const int stage = cards[nowCardIndex].bingo_stage;
  // Asks only when the choice would leave a stage that still has uncleared cards. With 5 cards in
  // the stage and 3 cleared the question comes; with all 5 cleared, or for a card of the same
  // stage, the request goes out directly.
  if (stage == info.bingo_stage ||
      info.GetClearCardList(info.bingo_stage).size() == Bingo::CardsOf(info.bingo_stage).size())
    return PostApi();
  AskOkCancel(
      Localized("HOME_GAME_EVENT_BINGO_CARD_CHANGE_CONFIRM_MESSAGE") +
          Localized(stage == Bingo::LastStage() ? "HOME_GAME_EVENT_BINGO_LAST_CARD_CHANGE_CONFIRM_MESSAGE"
                                                : "HOME_GAME_EVENT_BINGO_STAGE_CARD_CHANGE_CONFIRM_MESSAGE"),
      {this, &BingoCardDetailWindow::PostApi});
}

void BingoCardDetailWindow::PostApi() {
  // Looked up when the request is made, so after the question it is the card at nowCardIndex at
  // that moment.
  const Card& card = cards[nowCardIndex];
  Post(EventBingoCardSelectAPI(card.bingo_stage, card.bingo_card_id), {this, [this] {
                                                                         // Runs when the request is answered: the opener is
                                                                         // told of the change first, and then the window
                                                                         // closes.
                                                                         onChanged();
                                                                         Dismiss();
                                                                       }});
}

}  // namespace velumen
