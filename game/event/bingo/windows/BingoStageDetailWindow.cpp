/*
 * Shows one bingo stage at a time, with arrows to walk to its neighbours. `Init` picks the
 * player's current stage, and each step of the cursor changes `nowShowStageId` and redraws
 * everything through `RefreshContent`. That method sends the last stage to `ShowLastStage` and the
 * others to `ShowStage`, which lists the cards as `BingoCardItem` cells. Both ask `WhatOpensIt`
 * for the conditions still lacking and take an empty text to mean that the stage is open.
 */
#include "game/event/bingo/windows/BingoStageDetailWindow.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/text/Label.h"
#include "game/data/RewardGroups.h"
#include "game/event/bingo/card/BingoMass.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/language/Localized.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {

/// A card and its main reward.
class BingoCardItem : public Component {
 public:
  // Only the first reward of the card's special group is shown. A count of zero leaves the name
  // blank, so that no "× 0" appears.
  void Show(const EventBingoCardTable::Info& card) {
    const EventBingoInfo& info = DataManager::bingoInfo();
    const RewardInfo prize = FirstRewardOf(card.special_reward_id);
    ShowRewardOrHide(reward, prize);
    stageName->SetText(Localized("HOME_GAME_EVENT_BINGO_CARD_STAGE_NAME", card.bingo_card_id));
    rewardName->SetText(prize.count > 0 ? Format("{0} × {1:#,0}", prize.GetName(), prize.count) : "");
    // A stage that lies behind has one mask for all its cards.
    const bool is_finished = info.HasPlayed(card.bingo_stage, card.bingo_card_id);
    // Within the player's current stage a card is greyed when it has been played or is the one in
    // play. Cards of other stages stay clear here.
    grayOutObj->SetActive(card.bingo_stage == info.bingo_stage &&
                          (is_finished || card.bingo_card_id == info.bingo_card_id));
    stampText->SetKey(is_finished ? "EVENT_BINGO_CARD_FINISHED" : "EVENT_BINGO_CARD_PLAYING");
  }

 private:
  Link<Label> stageName{this, "stageName"}, rewardName{this, "rewardName"}, stampText{this, "stampText"};
  Link<PresentItem> reward{this, "reward"};
  Link<Object> grayOutObj{this, "grayOutObj"};
};

namespace {
const Registered<BingoStageDetailWindow, BingoCardItem> registered;
}  // namespace

void BingoStageDetailWindow::Init(DateTime access_time) {
  accessTime = access_time;
  nowShowStageId = DataManager::bingoInfo().bingo_stage;
  RefreshContent();
  Present();
}

// The step is not clamped here. `RefreshContent` keeps the range by hiding the arrow that would
// lead past either end.
void BingoStageDetailWindow::OnClickCursor(int step) {
  nowShowStageId += step;
  RefreshContent();
}

void BingoStageDetailWindow::RefreshContent() {
  const std::vector<int> stages = Bingo::Stages();
  const bool is_last = nowShowStageId == Bingo::LastStage();
  titleText->SetText(Localized("HOME_GAME_EVENT_BINGO_STAGE_DETAIL_TITLE", nowShowStageId));
  // The size of the stage's first card stands for the whole stage.
  bingoImage->Show(Bingo::CardRow(nowShowStageId, 1).card_size);
  stageUiObj->SetActive(!is_last);
  lastStageUiObj->SetActive(is_last);
  is_last ? ShowLastStage() : ShowStage();
  // The dots want a position counted from 0, which is not the stage id: with stages 1, 2 and 3,
  // stage 3 is at position 2.
  carcelObj->Show(std::ssize(stages), std::ranges::find(stages, nowShowStageId) - stages.begin());
  // The test for an empty list must come first, since `front()` may not be called on one.
  leftArrow->SetActive(!stages.empty() && nowShowStageId > stages.front());
  rightArrow->SetActive(nowShowStageId < Bingo::LastStage());
}

// Checks the opening date and the number of cleared cards separately, and adds a line for each
// that is not met. With both lacking the date comes first and the count follows after a line
// break; with both met the text stays empty, which callers read as open.
std::string BingoStageDetailWindow::WhatOpensIt(bool is_last) const {
  const int stage = nowShowStageId;
  std::string text;
  if (!Bingo::GetStageClearTimeConditions(stage, accessTime)) {
    text = Localized(is_last ? "HOME_GAME_EVENT_BINGO_STAGE_DETAIL_LAST_STAGE_RELEASE_DATE"
                             : "HOME_GAME_EVENT_BINGO_STAGE_DETAIL_LAST_RELEASE_DATE",
                     Bingo::StageRow(stage).bingo_open_date.ToString("MM/dd HH:mm"));
  }
  const Bingo::CountCondition count = Bingo::GetStageClearCountConditions(DataManager::bingoInfo(), stage);
  if (count.reached) return text;
  if (!text.empty()) text += "\n";
  // The last stage names how many clears are still needed, the others the full number that the
  // stage before demands. Both counts belong to the stage before, hence `stage - 1`.
  return text + (is_last ? Localized("HOME_GAME_EVENT_BINGO_STAGE_DETAIL_LAST_STAGE_RELEASE_CONDITION",
                                     stage - 1, count.still_needed)
                         : Localized("HOME_GAME_EVENT_BINGO_STAGE_DETAIL_LAST_RELEASE_CONDITION", stage - 1,
                                     Bingo::StageRow(stage - 1).next_stage_card_count));
}

// Called for every stage but the last, because it also looks at the conditions of the stage after
// this one.
void BingoStageDetailWindow::ShowStage() {
  const EventBingoInfo& info = DataManager::bingoInfo();
  cardList->Show<BingoCardItem>(Bingo::CardsOf(nowShowStageId));
  stageClearMaskObj->SetActive(nowShowStageId < info.bingo_stage);

  const Bingo::CountCondition next = Bingo::GetStageClearCountConditions(info, nowShowStageId + 1);
  // Compares against the number of cells, so the list must have been filled above before this is
  // asked.
  const bool is_all_clear = std::ssize(info.GetClearCardList(nowShowStageId)) == cardList->Count();
  // Two achievements share one image. Clearing every card wins over merely having enough clears
  // for the next stage, and picks its own sprite and height.
  clearStampImage->Node().SetActive(is_all_clear || next.reached);
  clearStampImage->SetSprite(is_all_clear ? "stamp_done" : "stamp_clear");
  clearStampImage->Node().place.SetAnchored({200, is_all_clear ? 0.f : -22.f});

  const std::string lacking = WhatOpensIt(/*is_last=*/false);
  const bool is_open = lacking.empty();
  conditionsMaskObj->SetActive(!is_open);
  // The lock shows while this stage is closed, and the open lock once the next stage's count is
  // reached. In between, when this stage is open but more clears are needed, there is no image.
  bingoStatusImage->Node().SetActive(!is_open || next.reached);
  bingoStatusImage->SetSprite(is_open ? "ui_ink_unlock" : "ui_ink_lock");
  // What keeps this stage shut comes first; only for an open stage does the text turn to the next
  // one.
  conditionsText->SetText(
      !is_open ? lacking
      : next.reached
          ? Localized("HOME_GAME_EVENT_BINGO_STAGE_DETAIL_NEXT_STAGE_RELEASED")
          : Localized("HOME_GAME_EVENT_BINGO_STAGE_DETAIL_NEEDED_UNTIL_NEXT_STAGE", next.still_needed));
}

// No stage follows, so an open last stage reports the clears made so far, or a plain message that
// it is open while there are none.
void BingoStageDetailWindow::ShowLastStage() {
  const std::string lacking = WhatOpensIt(/*is_last=*/true);
  const int clears = DataManager::bingoInfo().cleared_card_count;
  lastStageText->SetText(
      !lacking.empty() ? lacking
      : clears != 0 ? Localized("HOME_GAME_EVENT_BINGO_STAGE_DETAIL_LAST_CLEAR_COUNT", nowShowStageId, clears)
                    : Localized("EVENT_BINGO_LAST_STAGE_OPEN"));
}

}  // namespace velumen
