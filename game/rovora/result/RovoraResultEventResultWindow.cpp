/*
 * Fills the first result page from the dungeon answer, then plays it through in a fixed order:
 * league points, the beast's trust if a beast came along, and the chests. Initialize has to run
 * before ShowAnim, since it draws the state before the climb, keeps the old league border and
 * fills the boxes that the chest animation reaches by index. The running tweens are kept in
 * resultSeq and itemSeq, so that a touch can complete them from outside the routines. The league
 * and trust parts end by drawing the final values, whether or not they were skipped.
 */
#include "game/rovora/result/RovoraResultEventResultWindow.h"

#include "engine/draw/Image.h"
#include "engine/lists/ScrollView.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/battle/rig/MissionUtil.h"
#include "game/data/SageCrownColor.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventEffective.h"
#include "game/gacha/show/ObtainedCards.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/rovora/footer/BeastDetailWindow.h"
#include "game/rovora/requests/RovoraDungeonInfo.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/sympathy/RovoraEventSympathyView.h"
#include "game/rovora/tables/RovoraEventDataTable.h"
#include "game/rovora/tables/RovoraSympathyTable.h"
#include "game/training/results/ResultItem.h"

namespace velumen {
namespace {

using Ikusei::ResultItem;

const Registered<RovoraResultEventResultWindow> registered;

/// Only the first so many chests open with sparks.
constexpr std::size_t kBoxesWithParticles = 9, kBoxesInARow = 4;
// kBoxAfterBox is both the delay from one chest to the next and the time the list takes to scroll
// by a row, so a scroll is over when the next chest starts.
constexpr float kLeagueCountTime = 2.5f, kBoxAfterBox = 0.4f, kBackToTheRareOnes = 0.6f;

void ShowLine(const Ref<Object>& line, bool is_shown, const std::string& caption, int amount) {
  line->SetActive(is_shown);
  line->Child("caption")->Find<Label>()->SetText(caption);
  line->Child("amount")->Find<Label>()->SetText(ToText(amount, "+#,0"));
}

// The line counts as held only if a beast came along and its blessing is of this very type.
// Otherwise the caption stays empty and no percentage is looked up.
void ShowBlessingLine(const Ref<Object>& line, const Climb& climb, RovoraBeastBlessingType type, int amount) {
  const bool is_held = climb.Setting().beast_flag && climb.GetBeastBlessingType() == type;
  ShowLine(
      line, is_held,
      is_held ? Localized("CLIMB_RESULT_BLESSING", BlessingPercent(type, climb.GetBeastBlessingLevel())) : "",
      amount);
}

}  // namespace

void RovoraResultEventResultWindow::Initialize(const Climb& climb, int league_border) {
  const RovoraDungeonInfo::SageLeague& league = DataManager::rovoraDungeonInfo().sage_league;
  // After a class up the answer's next border belongs to the new class, so the border of the old
  // one has to come from the caller.
  nextLeagueScoreBefore = league.IsClassUp() ? league_border : league.next_class_league_score;
  keySettingText->SetText(Localized(
      "CLIMB_RESULT_RATE", DataManager::rovora_dungeon_key_rate().GetInfo(climb.Data().useKeyRate).key_rate));
  ShowLeague(league.before_class, league.before_league_score, nextLeagueScoreBefore);
  getLeagueScoreText->SetText(Format("+{0}", league.base_point));
  DrownJewel(climb);
  DrownBeast(climb);
  DrownItems();
}

void RovoraResultEventResultWindow::ShowLeague(int sage_class, int score, int border) {
  leagueRankImage->SetColor(SageCrownColor(sage_class));
  leagueRankText->SetText(std::to_string(sage_class));
  leagueScoreText->SetText(Localized("CLIMB_RESULT_POINTS", score));
  // A border of 0 or less leaves nothing to measure against, so the bar is simply full.
  leagueBarImage->SetFillAmount(border > 0 ? ShareOf(score, border) : 1);
}

void RovoraResultEventResultWindow::DrownJewel(const Climb& climb) {
  const RovoraDungeonInfo::EventPointData& points = DataManager::rovoraDungeonInfo().event_point_data;
  jewelText->SetText(ToText(points.get_event_pt, "#,0"));
  ShowBlessingLine(jewelBeastBonus, climb, RovoraBeastBlessingType::JewelIncrease,
                   points.beast_blessing_event_pt);
  // Left empty until an event member turns up, which tells "no such member" from a bonus of 0. The
  // bonuses are not added up: members with 10 and 30 give 30.
  std::optional<float> bonus;
  for (const ClimbMember& member : climb.Setting().members) {
    const MiniCopy mini = *DataManager::my_mini().GetCardInfo(member.row_id);
    if (DataManager::eventEffective().isMissionCharaEvent(mini))
      bonus = std::max(bonus.value_or(0), mini.special_bonus);
  }
  ShowLine(jewelTokkouBonus, bonus.has_value(), Localized("CLIMB_RESULT_BONUS", bonus.value_or(0)),
           points.special_bonus_event_pt);
  jewelAmountText->SetText(ToText(points.total_event_pt, "#,0"));
}

void RovoraResultEventResultWindow::DrownBeast(const Climb& climb) {
  // ShowAnim reads this switch again to decide whether there is a trust part to play.
  beastObj->SetActive(climb.Setting().beast_flag);
  if (!climb.Setting().beast_flag) return;
  const RovoraDungeonInfo::SympathyData& trust = DataManager::rovoraDungeonInfo().sympathyData;
  ShowBeastFace(beastImage, DataManager::rovoraEventDataTable().GetBeastId(climb.Setting().event));
  sympathyView->Initialize();
  ShowSympathy(trust.before_sympathy_exp);
  // The sum includes the blessing, whose share the line below names once more: 100 and 20 show as
  // 120 here and 20 there.
  beastSympathyText->SetText(ToText(trust.get_sympathy_exp + trust.beast_blessing_sympathy_exp, "+#,0"));
  ShowBlessingLine(beastBless, climb, RovoraBeastBlessingType::ResonanceIncrease,
                   trust.beast_blessing_sympathy_exp);
}

void RovoraResultEventResultWindow::ShowSympathy(int total_exp) {
  const RovoraSympathyTable& levels = DataManager::rovoraSympathyTable();
  const int level = levels.GetLevelToExp(total_exp);
  const bool is_max = level >= levels.GetMaxLevel();
  sympathyView->SetLevelText(level);
  // At the top level there is no next level to ask for, so the bar is full without looking one up.
  sympathyView->SetExpBarFillAmount(
      is_max ? 1 : ShareOf(levels.GetCurrentExp(level, total_exp), levels.GetExpToNextLevel(level)));
  sympathyView->SetActiveLevelMax(is_max);
}

// The order of the lists matters: RewardAnim takes boxes[i] for special_items[i] and treats every
// box behind those as an ordinary one. Boxes are only ever appended, so this may run just once for
// a window.
void RovoraResultEventResultWindow::DrownItems() {
  const RovoraDungeonInfo& answer = DataManager::rovoraDungeonInfo();
  for (const auto* list : {&answer.special_items, &answer.rare_items, &answer.nomal_items}) {
    for (const RewardInfo& reward : *list) {
      const Ref<ResultItem> box = boxes.emplace_back(Instantiate<ResultItem>(itemParent));
      // The list decides, not the reward: special items count as rare too.
      box->Initialize(/*isRare=*/list != &answer.nomal_items, reward);
      if (list == &answer.special_items) specialHalo.Make(&box->Node())->SetSiblingIndex(0);
    }
  }
}

Task RovoraResultEventResultWindow::ShowAnim() {
  co_await ResultLeagueAnim();
  if (beastObj->IsSwitchedOn()) {
    // If the league part was already skipped, the trust animation does not start at all. Otherwise
    // a touch ends the wait early, and the kill keeps a tween still running from moving the bar
    // after the final state is drawn.
    if (!is_skipped) co_await FirstOf(ResultSympathyAnim(), Until([this] { return is_skipped; }));
    resultSeq.Kill();
    ShowSympathy(DataManager::rovora_info().rovora_common.sympathy_exp);
  }
  co_await RewardAnim();
  effectSkipButton->SetActive(false);
}

Task RovoraResultEventResultWindow::ResultLeagueAnim() {
  const RovoraDungeonInfo::SageLeague league = DataManager::rovoraDungeonInfo().sage_league;
  const Sequence sequence = Sequence(this).Wait(0.2f);
  if (league.base_point != 0 || league.IsClassUp()) {
    // Example: from 950 points with a border of 1000 and a gain of 120, the count shows the old
    // class up to 999, then the new class from 0, and ends at 70.
    const auto show_gain = [this, league](float gained) {
      const int score = league.before_league_score + static_cast<int>(gained);
      if (league.IsClassUp() && score >= nextLeagueScoreBefore) {
        ShowLeague(league.current_class, score - nextLeagueScoreBefore, league.next_class_league_score);
      } else {
        ShowLeague(league.before_class, score, nextLeagueScoreBefore);
      }
    };
    sequence.Call({this, [] { MissionUtil::PlaySE(MissionUtil::SENameExpUp); }})
        .Append(Count(0, static_cast<float>(league.base_point), kLeagueCountTime, {this, show_gain})
                    .With(Ease::OutCubic));
  }
  resultSeq = sequence;
  co_await resultSeq;
  // Drawn from the answer itself, so the end does not depend on the count.
  ShowLeague(league.current_class, league.current_league_score, league.next_class_league_score);
}

// Fills the bar once for each level reached. If levels 1, 2 and 3 begin at 0, 100 and 200, level 3
// also needs 100, and the total goes from 50 to 230, the bar fills twice and then stops at 0.3.
Task RovoraResultEventResultWindow::ResultSympathyAnim() {
  const RovoraSympathyTable& levels = DataManager::rovoraSympathyTable();
  const int total = DataManager::rovora_info().rovora_common.sympathy_exp;
  const int first_level =
      levels.GetLevelToExp(DataManager::rovoraDungeonInfo().sympathyData.before_sympathy_exp);
  for (int level = first_level; level < levels.GetMaxLevel();) {
    const int exp = total - levels.GetSumExp(level), needed = levels.GetExpToNextLevel(level);
    resultSeq =
        sympathyView->UpdateExpBarAnimation(std::min(ShareOf(exp, needed), 1.0f), level == first_level);
    co_await resultSeq;
    // Exactly enough counts as a level up. At the top level the bar stays full and the loop ends.
    if (exp < needed) co_return;
    const bool is_max = ++level >= levels.GetMaxLevel();
    sympathyView->SetLevelText(level);
    sympathyView->SetExpBarFillAmount(is_max ? 1 : 0);
    co_await sympathyView->ShowLevelUpAnimation(!is_max);
  }
}

Task RovoraResultEventResultWindow::RewardAnim() {
  const std::vector<RewardInfo> specials = DataManager::rovoraDungeonInfo().special_items;
  for (std::size_t i = 0; i < specials.size(); ++i) {
    const Ref<Object> box = &boxes[i]->Node();
    // Neither sequence is awaited; they run side by side. Four shakes of 0.22 s take 0.88 s and
    // the swelling takes 1 s, so both fit into the wait below.
    Sequence(this)
        .Append(SpinTo(box, 9, 0.06f))
        .Append(SpinTo(box, -9, 0.1f))
        .Append(SpinTo(box, 0, 0.06f))
        .Looping(4);
    Sequence(this).Append(ScaleTo(box, {1.25f, 1.25f}, 0.85f)).Append(ScaleTo(box, {1, 1}, 0.15f));
    MissionUtil::PlaySE("rovora_special_drop_move_se");
    co_await Seconds(1);
    const bool is_card = specials[i].type == RewardType::partnerKyara;
    // A card gets its sparks even beyond the limit, and the next chest waits until the card's
    // display has closed.
    boxes[i]->StartAnimation(0, is_card || i < kBoxesWithParticles);
    if (!is_card) continue;
    co_await Seconds(0.4);
    co_await Called([&](Callback<> done) { ShowObtainedCards({CardId{specials[i].id}}, done); });
  }

  const Sequence cascade(this);
  // Ten boxes give (10 - 1) / 4 = 2. The empty case is kept apart because the subtraction is
  // unsigned and would wrap.
  const std::size_t last_row = boxes.empty() ? 0 : (boxes.size() - 1) / kBoxesInARow;
  for (std::size_t i = specials.size(); i < boxes.size(); ++i) {
    // Delays count from the first box of all, so behind two special ones the cascade starts at 0.8
    // s. With ten boxes, box 4 scrolls the list to 0.5 at 1.6 s and box 8 to 0 at 3.2 s.
    const float turn = static_cast<float>(i) * kBoxAfterBox;
    cascade.Insert(0, boxes[i]->StartAnimation(turn, i < kBoxesWithParticles));
    // The list moves on with the rows that open.
    if (const std::size_t row = i / kBoxesInARow; row > 0 && i % kBoxesInARow == 0)
      cascade.Insert(
          turn, ScrollTo(chests, 1 - static_cast<float>(row) / static_cast<float>(last_row), kBoxAfterBox));
  }
  if (last_row > 0) cascade.Append(ScrollTo(chests, 1, kBackToTheRareOnes).With(Ease::InOutCubic));
  itemSeq = cascade;
  co_await itemSeq;
  // The boxes take touches only now, when none of them is still opening.
  for (const Ref<ResultItem>& box : boxes) {
    box->SetFinishedInfoAnimation();
    box->ActiveRaycast();
  }
  for (std::size_t i = specials.size(); i < boxes.size(); ++i) boxes[i]->ShowItem();
}

void RovoraResultEventResultWindow::OnTouchScreen() {
  // Set before the tweens complete, so that a routine they wake already sees it. The special
  // chests are in neither tween and play on.
  is_skipped = true;
  resultSeq.Complete();
  itemSeq.Complete();
}

}  // namespace velumen
