/*
 * Plays one bingo roll as a chain of awaited routines: balls, lottery, hit panels, filled lines,
 * banners, and a reward window that must be closed before the cover goes. Hits are collected
 * before the lottery starts, and later steps branch on that list. The lottery and the complete
 * banner run under handles of their own, so a skip can stop either one while Play goes on;
 * is_skipped then shortens the steps that follow.
 */
#include "game/event/bingo/BingoAnimationController.h"

#include <numeric>

#include "engine/draw/Fades.h"
#include "engine/time/Called.h"
#include "engine/values/Random.h"
#include "game/event/bingo/BingoBall.h"
#include "game/event/bingo/card/BingoMass.h"
#include "game/event/bingo/card/BingoNumSelectController.h"
#include "game/event/bingo/rules/BingoRules.h"
#include "game/event/bingo/windows/BingoGetRewardWindow.h"
#include "game/event/pieces/EventPieces.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<BingoAnimationController> registered;

void PlayEffect(const char* name) { AudioManager::Instance()->PlaySe(name); }

// Returns at once. The group is deactivated when the fade ends, and its alpha stays at 0 for
// whoever shows it next.
void FadeAway(const Ref<CanvasGroup>& group, float seconds) {
  FadeTo(group, 0, seconds).Then({group, [group] { group->Node().SetActive(false); }});
}

}  // namespace

// Arguments come by value because a coroutine can outlive the call that made it, and references
// could dangle across the waits.
Routine BingoAnimationController::Play(AcquiredBingoDataClass roll, Ref<BingoNumSelectController> field,
                                       Ref<Object> createWinParent) {
  is_skipped = false;
  cover->SetActive(true);
  MakeBalls(roll.drawPanelNums, *field);
  lottery = Start(Lottery(field->CardSize()));
  co_await lottery;
  // A skip may land in mid-fade, so the fade is ended and the group hidden here on either path.
  KillTweens(playBackGroup);
  playBackGroup->Node().SetActive(false);
  if (!hitMassList.empty()) co_await PanelOpen();
  DestroyChildrenOf(effectParent);

  if (!roll.lineRewardDic.empty()) co_await Winning(roll, field);
  skipButton->SetActive(false);
  const EventBingoInfo& info = DataManager::bingoInfo();
  if (roll.WinsMainReward() && Bingo::IsStageClear(info)) co_await StageClearAnimation();
  if (info.ClosedPanels() == 0) co_await CompleteAnimation();
  if (roll.WinsMainReward() || !roll.lineRewardDic.empty()) {
    co_await Called(
        [&](Callback<> closed) { Instantiate<BingoGetRewardWindow>(createWinParent)->Init(roll, closed); });
  }
  cover->SetActive(false);
}

void BingoAnimationController::MakeBalls(const std::vector<int>& numbers,
                                         const BingoNumSelectController& field) {
  constexpr float targetShiftWidth = 75;
  const int count = std::ssize(numbers);
  std::vector<int> slots(count);
  std::iota(slots.begin(), slots.end(), 0);
  Service<Random>().Shuffle(slots);
  ballList.clear();
  hitMassList.clear();
  for (int i = 0; i < count; ++i) {
    const Ref<BingoMass> mass = field.CheckWinning(numbers[i]);
    if (mass) hitMassList.push_back(mass);
    // Balls take shuffled places and wrap round when there are more balls than places: with 5
    // places, slot 6 lands on place 1. At least one place must exist.
    Vec2 target = ballTargetPos[slots[i] % ballTargetPos.size()]->place.Anchored();
    if (count == 2 || count == 4) target.x += targetShiftWidth;
    ballList.emplace_back(Instantiate<BingoBall>(effectParent))
        ->Init(mass, numbers[i], ballInitPos->place.Anchored(), target, i);
  }
}

Routine BingoAnimationController::Lottery(int card_size) {
  const bool has_hit = !hitMassList.empty();
  playBackGroup->SetAlpha(0);
  playBackGroup->Node().SetActive(true);
  FadeTo(playBackGroup, 1, 0.3f);
  PlayEffect("bingo_cutin_se");
  co_await Seconds(1);
  for (const Ref<BingoBall>& ball : ballList) ball->TurnOutBall();
  // The sound falls at 0.5 s for a hit and 0.3 s for a miss; the wait after it fills up to 1.6 s,
  // so both kinds take the same time.
  const float until_sound = has_hit ? 0.5f : 0.3f;
  co_await Seconds(until_sound);
  PlayEffect(has_hit ? "bingo_hit_se" : "bingo_miss_se");
  co_await Seconds(1.6f - until_sound);
  skipButton->SetActive(true);
  co_await FadeTo(playBackGroup, 0, 0.3f);
  if (!has_hit) co_return;
  for (const Ref<BingoBall>& ball : ballList) ball->MovePanel(card_size, 0.5f);
  co_await Seconds(0.5f);
}

Routine BingoAnimationController::PanelOpen() {
  for (const Ref<BingoMass>& mass : hitMassList) mass->GetPanel();
  if (!is_skipped) PlayEffect("bingo_roll_se");
  // Outlasts the 0.5 s turn in BingoMass::GetPanel, so that a line's roll starts on settled
  // panels.
  co_await Seconds(0.6f);
}

Routine BingoAnimationController::Winning(AcquiredBingoDataClass roll, Ref<BingoNumSelectController> field) {
  for (const auto& [line, reward] : roll.lineRewardDic) {
    // A skip drops the lines still to roll, yet the seals below are set for each line that has an
    // icon.
    if (is_skipped) break;
    for (const int panel : Bingo::PanelsOfLine(field->CardSize(), line)) {
      if (const Ref<BingoMass> mass = field->MassAt(panel)) mass->BingoPanelRotate();
    }
    PlayEffect("bingo_lineroll_se");
    co_await Seconds(0.6f);
  }
  for (const auto& [line, reward] : roll.lineRewardDic) {
    if (const Ref<BingoLineRewardItem> icon = field->LineRewardOf(line)) icon->StampGetAnim(is_skipped);
  }
  PlayEffect("loginbonus_stamp_se");
  co_await Seconds(1);
}

Routine BingoAnimationController::StageClearAnimation() {
  stageClearAnimationGroup->Node().SetActive(true);
  FadeTo(stageClearAnimationGroup, 1, 0.2f);
  PlayEffect("bingo_clear_se");
  co_await Seconds(2);
  FadeAway(stageClearAnimationGroup, 0.2f);
}

Routine BingoAnimationController::CompleteAnimation() {
  completeAnimationObj->SetActive(true);
  // FadeAway left the alpha at 0 the last time.
  completeAnimationGroup->SetAlpha(1);
  completeAnimationGroup->Node().SetActive(true);
  holding_banner = Start(HoldCompleteBanner());
  co_await holding_banner;
  completeAnimationObj->SetActive(false);
  completeSkipButton->SetActive(false);
  FadeAway(completeAnimationGroup, 0.3f);
}

// Lasts 3 s in all (0.75 + 0.1 + 2.15); the button that ends it sooner appears after 0.85 s.
Routine BingoAnimationController::HoldCompleteBanner() {
  PlayEffect("bingo_complete_se");
  co_await Seconds(0.75f);
  PlayEffect("bingo_clear_se");
  co_await Seconds(0.1f);
  completeSkipButton->SetActive(true);
  co_await Seconds(2.15f);
}

void BingoAnimationController::BingoSkip() {
  // Set before the stop, so that Play finds it when it goes on.
  is_skipped = true;
  lottery.Stop();
  DestroyChildrenOf(effectParent);
}

}  // namespace velumen
