/*
 * Presents a battle's earnings in two phases, both fed by the record from Battle(). Initialize
 * fills the hidden page with the state before the battle; Animate reveals it and runs one sequence
 * that counts experience and league points, fades the drops in and ends in OpenWindow. The
 * counters call ShowExp and ShowLeague with interim values, so each call has to draw a complete
 * state. rankInfo carries the shown rank between those calls. Initialize must come first, because
 * Animate relies on the rank and the drop cells that it prepares.
 */
#include "game/mission/result/MissionResultView.h"

#include <cmath>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/layout/Groups.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/battle/model/MissionData.h"
#include "game/core/words/Texts.h"
#include "game/data/SageCrownColor.h"
#include "game/data/player/MyItem.h"
#include "game/data/player/missions/SageLeagueStatusInfo.h"
#include "game/minichara/cells/MiniStand.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/mission/LeagueShare.h"
#include "game/mission/MissionGuides.h"
#include "game/mission/details/MissionResultDetailView.h"
#include "game/mission/result/MissionResultWindow.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/dialogs/QxWindow.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/items/RewardCells.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<MissionResultView> registered;

constexpr int kCoinItem = 1, kMissionPointItem = 17;

std::string Grouped(long long number) { return Util::Get3DigitSring(number); }

bool HasClassRisen(const MissionData& battle) { return battle.BeforeSageClass < battle.CurrentSageClass; }

/// The points begin anew in each class.
int LeaguePointsGained(const MissionData& battle) {
  // With a rise, the rest of the old class counts too. From 280 of 300 points to 15 in the new
  // class: 15 - 280 + 300 = 35 gained.
  return battle.LeagueScore - battle.BeforeLeagueScore +
         (HasClassRisen(battle) ? battle.NextLeagueScoreBefore : 0);
}

/// On its plate, which is hidden for 0.
void ShowLeagueBonus(const Ref<Label>& label, const char* key, int bonus) {
  label->SetText(Localized(key, bonus));
  label->Node().Parent()->SetActive(bonus != 0);
}

}  // namespace

void MissionResultView::Initialize(Callback<> finish) {
  const MissionData& battle = Battle();
  onFinish = std::move(finish);
  Node().SetActive(false);
  title->SetKey(battle.IsDisaster() ? "MISSION_RESULT_TITLE_DISASTER" : "MISSION_RESULT_TITLE_RIVAL");
  backdrop->SetSprite(battle.IsWin ? "battle_curtain_call" : "battle_curtain_call_lost");
  confetti->SetActive(battle.IsWin);

  // Must be set before ShowExp, which measures the experience against rankInfo and would take a
  // stale one for a rank-up.
  rankInfo = DataManager::rank_table().GetInfoByExp(battle.LastExp);
  getUserExp->SetText("＋" + Grouped(battle.NextExp - battle.LastExp));
  ShowExp(battle.LastExp);
  expRateBonus->Node().Parent()->SetActive(battle.BonusExpRate.has_value());
  expRateBonus->SetText(Localized("MISSION_RESULT_VIEW_BONUS_EXP_RATE", battle.BonusExpRate.value_or(1)));

  ShowPicture(pointIcon, Format("item_icon-{0}", kMissionPointItem));
  ShowPicture(coinIcon, Format("item_icon-{0}", kCoinItem));
  missionPoint->SetText(Localized("MISSION_RESULT_POINTS",
                                  Grouped(DataManager::my_item().GetitemCount(ItemID{kMissionPointItem}))));
  getMissionPointText->SetText("+" + Grouped(battle.GetMP));
  ShowDrops();

  // Starts from the class before the battle, even if it has risen; ShowLeague moves on to the new
  // one during the count.
  ShowClass(battle.BeforeSageClass, battle.BeforeLeagueScore, battle.NextLeagueScoreBefore);
  getLeagueScore->SetText("+" + Grouped(LeaguePointsGained(battle)));
  ShowLeagueBonus(consencutiveLeagueBonus, "MISSION_RESULT_STREAK", battle.ConsecutiveWinBonus);
  ShowLeagueBonus(scoreLeagueBonus, "MISSION_RESULT_WIN", battle.WinBonus);
}

void MissionResultView::ShowDrops() {
  constexpr float kCellScale = 0.85f;
  const MissionData& battle = Battle();
  // Coins from both lists are added into one figure instead of getting cells. Mission points and
  // experience get none either, as they have their own places on the page.
  long long money = 0;
  for (const auto* drops : {&battle.DropItems, &battle.BonusDropItems}) {
    for (const RewardInfo& drop : *drops) {
      if (drop.id == kCoinItem) money += drop.count;
      if (drop.id == kCoinItem || drop.id == kMissionPointItem || drop.type == RewardType::exp) continue;
      Object& cell = DataManager::GetSingleRewardItem(drop, itemParent)->Node();
      cell.place.SetScale(kCellScale);
      // Each cell starts invisible, and its group is kept in drop order, so that Animate can fade
      // them in one by one.
      itemCanvasGroups.emplace_back(cell.Add<CanvasGroup>())->SetAlpha(0);
    }
  }
  en->SetText("＋" + Grouped(money));
  // Comes after the loop because the layout depends on how many cells were made.
  LayOutDrops();
}

/// In the one, two or three lines in which they are largest.
void MissionResultView::LayOutDrops() {
  // Tries each number of lines and keeps the largest scale, never above 1. For 8 drops in a room
  // of 540 by 216, one line gives 540 / 864 = 0.625, two lines of 4 give 1, and three lines of 3
  // give 216 / 324 = 0.67, so two lines win.
  constexpr float kCell = 108;
  constexpr int kMostLines = 3;
  const Vec2 room = itemParent->place.Size();
  // At least 1, since without drops the columns would be 0 and the division below would fail.
  const int count = std::max<int>(1, itemCanvasGroups.size());
  float largest = 0;
  for (int lines = 1; lines <= kMostLines; ++lines) {
    // Rounded up, so that a last line which is not full still has its place: 7 drops in 2 lines
    // need 4 columns.
    const int columns = (count + lines - 1) / lines;
    const float scale = std::min({1.0f, room.x / (kCell * columns), room.y / (kCell * lines)});
    // On a tie the earlier try stays, which means fewer lines.
    if (scale <= largest) continue;
    largest = scale;
    itemParent->Find<Grid>()->SetColumns(columns);
  }
  itemParent->place.SetScale(largest);
  // The size grows by the inverse of the scale, so the scaled area still covers the same room: at
  // 0.5 it is twice as wide and high.
  itemParent->place.SetSize(room * (1 / largest));
}

void MissionResultView::ShowTroupe() {
  // Entry i is the battle slot for doll i, so the view may not hold more dolls than this array has
  // entries.
  constexpr int kSlotsOnStage[] = {1, 7, 4, 2, 0};  // from the wings to the middle
  const MissionData& battle = Battle();
  for (std::size_t i = 0; i < troupe.size(); ++i) {
    const Ref<MiniStand> stand = troupe[i];
    stand->Show(battle.GetSlotInfo(kSlotsOnStage[i], CampType::Own).miniCharaMissionCharaId, MedalId::none,
                {stand, [stand, won = battle.IsWin] {
                   // The outcome is played from the stand's callback, and only if the stand has a
                   // figure by then.
                   if (stand->Kyara()) stand->Kyara()->PlayOutcome(won);
                 }});
  }
}

void MissionResultView::Animate() {
  constexpr float kBeforeCounting = 0.8f, kCounting = 2.5f, kDropFade = 0.3f;
  const MissionData& battle = Battle();
  Node().SetActive(true);
  ShowTroupe();
  const auto sound = [this](const char* name) {
    return Callback<>(this, [name] { AudioManager::Instance()->PlaySe(name); });
  };
  // Runs a fraction from 0 to 1 and passes the interpolated whole number to the given method. The
  // double keeps large totals exact, where a float loses single units above 16,777,216, and
  // std::lerp gives exactly `to` at 1.
  const auto count = [this](int from, int to, void (MissionResultView::*show)(int)) {
    return Count(
               0, 1, kCounting,
               {this,
                [=, this](float way) { (this->*show)(static_cast<int>(std::lerp<double>(from, to, way))); }})
        .With(Ease::OutCubic);
  };

  const Sequence steps(this);
  steps.Wait(kBeforeCounting);
  // The count is left out only at the highest rank with unchanged experience. Below that rank it
  // runs even for a gain of 0.
  if (rankInfo.rank != DataManager::rank_table().GetMaxUserRank() || battle.LastExp != battle.NextExp)
    steps.Call(sound("exp_up_se")).Append(count(battle.LastExp, battle.NextExp, &MissionResultView::ShowExp));
  // A rise counts even if the gain is 0, because the page still shows the old class and ShowLeague
  // has to replace it.
  if (LeaguePointsGained(battle) != 0 || HasClassRisen(battle))
    steps.Call(sound("exp_up_se"))
        .Append(count(0, LeaguePointsGained(battle), &MissionResultView::ShowLeague));
  for (const Ref<CanvasGroup>& drop : itemCanvasGroups)
    steps.Call(sound("item_get_se")).Append(FadeTo(drop, 1, kDropFade));
  // Kept in a member so that a tap can complete the whole sequence.
  resultSeq = steps.Then({this, &MissionResultView::OpenWindow});
}

void MissionResultView::ShowExp(int exp) {
  const RankTable& ranks = DataManager::rank_table();
  // A full bar means that `exp` has passed the shown rank. RankUp replaces rankInfo first, so
  // everything below already draws the new rank.
  if (ranks.GetExpPercentual(exp, rankInfo) >= 1) RankUp(exp);
  const bool is_highest = rankInfo.rank == ranks.GetMaxUserRank();
  userRank->SetText(std::to_string(rankInfo.rank));
  expBar->SetFillAmount(is_highest ? 1 : ranks.GetExpPercentual(exp, rankInfo));
  expRemaining->SetText(Localized("MISSION_RESULT_EXP_LEFT", Grouped(rankInfo.next_rank_exp_sum() - exp)));
  expRemaining->Node().SetActive(!is_highest);
  RankMax->SetActive(is_highest);
}

void MissionResultView::RankUp(int exp) {
  // Looked up by experience, not raised by one, so a step that passes several ranks at once lands
  // on the right one.
  rankInfo = DataManager::rank_table().GetInfoByExp(exp);
  // The flag is taken once, so the voice plays for the first rank-up of this view and not for
  // those that follow in the same count.
  if (std::exchange(rankUpVoiceFlag, false)) {
    playingRankUpVoice = true;
    const int leader = ToInt(Battle().GetLeaderInfo(CampType::Own).charaId);
    AudioManager::Instance()->PlayVoice(Format("voice_{0}_rank_up_1", leader), {},
                                        {this, [this] { playingRankUpVoice = false; }});
  }
  if (rankInfo.rank == DataManager::rank_table().GetMaxUserRank()) return;
  // Finishes a rise that is still running; otherwise its tweens would go on writing the alpha and
  // height that are reset here.
  rankUpImageSeq.Complete();
  rankUp->SetAlpha(0);
  rankUp->Node().place.SetAnchoredY(0);
  rankUpImageSeq = Sequence(this).Append(FadeTo(rankUp, 1, 0.1f)).Join(MoveToY(&rankUp->Node(), 10, 0.2f));
}

// `gained` is counted from the score before the battle. With 280 of 300 points and 35 to gain, 10
// shows 290 in the old class, and 35 shows 315 - 300 = 15 in the new one.
void MissionResultView::ShowLeague(int gained) {
  const MissionData& battle = Battle();
  const int score = battle.BeforeLeagueScore + gained;
  if (!HasClassRisen(battle)) return ShowClass(battle.CurrentSageClass, score, battle.NextLeagueScore);
  if (score < battle.NextLeagueScoreBefore)
    return ShowClass(battle.BeforeSageClass, score, battle.NextLeagueScoreBefore);
  ShowClass(battle.CurrentSageClass, score - battle.NextLeagueScoreBefore, battle.NextLeagueScore);
}

void MissionResultView::ShowClass(int sage_class, int score, int next_score) {
  sageClassBase->SetColor(SageCrownColor(sage_class));
  sageClassNum->SetText(std::to_string(sage_class));
  leagueScore->SetText(Grouped(score) + " Pt");
  leagueBar->SetFillAmount(LeagueShare(sage_class, score, next_score));
}

void MissionResultView::OpenWindow() {
  const MissionData& battle = Battle();
  // The next Disaster may be fought before any home answer has told the new class's border.
  if (HasClassRisen(battle)) DataManager::sage_league_info().next_league_score = battle.NextLeagueScore;
  // Passes a function, not the flag's value, so the windows can ask again while the voice goes on.
  resultWindow->Open([this] { return playingRankUpVoice; });
  touchScreen->SetActive(false);
  if (battle.NeedMissionTutorial) OpenMissionTutorial();
}

void MissionResultView::OpenMissionTutorial() {
  const auto line = [](int index) {
    return LocalizedGroup("MISSION_RESULT_VIEW_TUTORIAL_SERIFU_{0}", index);
  };
  // The texts are numbered like the steps. The third step opens the league window by its click
  // callback, and closing that window moves the guide on.
  DataManager::InitTutorialController(
      kYoungerMissionGuide,
      {{.serifu = line(0), .mini_pos = {-233, -435}, .serifu_pos_ref = PosRef::down},
       {.serifu = line(1), .mini_pos = {233, -435}, .highlight_images = {growthPointObject}},
       {.serifu = line(2),
        .mini_pos = {-233, -435},
        .highlight_images = {&resultWindow->leagueJoinWindow->Node()},
        .return_all_images = true,
        .click_callback = {resultWindow, &MissionResultWindow::OpenLeagueJoinWindow}},
       {.serifu = line(3)},
       {.serifu = line(4), .arrow_pos = {0, -190}, .restrict_tap_highlight = true},
       {.serifu = line(5),
        .arrow_pos = PlaceBeside(Node(), okButton, {0, 104}),
        .arrow_pos_ref = PosRef::down,
        .serifu_pos_ref = PosRef::up,
        .highlight_images = {okButton},
        .return_all_images = true,
        .restrict_tap_highlight = true}},
      &Node());
}

void MissionResultView::OnClickDetailButton() {
  constexpr float kPageFade = 0.3f;
  // Touches go off before the fade, so the page cannot be pressed again while it disappears. They
  // come back in the callback given to the detail view, which also fades the page in.
  infoView->SetTakesTouches(false);
  detailView->Initialize({this, [this] {
                            infoView->SetTakesTouches(true);
                            FadeTo(infoView, 1, kPageFade);
                          }});
  FadeTo(infoView, 0, kPageFade).With(Ease::Linear).Then({detailView, &MissionResultDetailView::Show});
}

void MissionResultView::OnClickOKButton() {
  onFinish();
  const auto tutorial = MiniTutorialController::Instance();
  // Battle() is read again after onFinish has run, so that callback must leave the record in
  // place.
  if (tutorial && Battle().NeedMissionTutorial) tutorial->SkipToNextPass();
}

}  // namespace velumen
