/*
 * Fills a panel of two tabs with the last battle's details and slides it over the result.
 * Initialize parks it to the left, and on its first call makes the summary rows for the kind of
 * battle and has the position view fill the course. Show slides it in; the close button slides it
 * out to the right, hides it and calls back. Each opening needs Initialize before Show, because
 * closing leaves the panel inactive and on the other side.
 */
#include "game/mission/details/MissionResultDetailView.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/battle/model/MissionData.h"
#include "game/data/player/missions/MissionResults.h"
#include "game/mission/details/MissionResultPositionDataView.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/Tabs.h"

namespace velumen {
namespace {

const Registered<MissionResultDetailView, ResultVersusRow> registered;

constexpr float kDetailSlideWidth = 800, kDetailSlide = 0.3f;

std::string InVerdictColor(bool has_won, const std::string& text) {
  return (has_won ? "<color=#ff1568>" : "<color=#317AE0>") + text + "</color>";
}

std::string Verdict(bool has_won) { return has_won ? "WIN" : "LOSE"; }

/// A long one is written smaller.
std::string ScoreText(int score) { return Format(score > 999'999 ? "<size=21>{0}</size>" : "{0}", score); }

/// The leader first.
std::string NamesOf(CampType camp, std::span<const MissionCharacterInfo> members) {
  // The leader counts in each position of a training battle, so the same name heads all three rows
  // there, even where a position has no members.
  std::string names = Battle().GetLeaderInfo(camp).name;
  for (const MissionCharacterInfo& member : members) names += "\n" + member.name;
  return names;
}

}  // namespace

// `has_won` is the own camp's result. It picks both the row's background and the color of the
// score, so the two agree.
void ResultVersusRow::Show(const std::string& title, const Side& own, const Side& rival, bool has_won,
                           const std::string& score) {
  baseImage->SetColor(Color::Hex(has_won ? 0xFFF0D8 : 0xDCE6FF));
  titleText->SetText(title);
  ownNames->SetText(own.names);
  rivalNames->SetText(rival.names);
  ownPower->SetText(own.power);
  rivalPower->SetText(rival.power);
  getScoreText->SetText(InVerdictColor(has_won, score));
}

void MissionResultDetailView::Initialize(Callback<> returned) {
  Node().place.SetAnchoredX(-kDetailSlideWidth);
  Node().SetActive(true);
  // The flag is set and tested in one step, so a later call only parks the panel again. The rows
  // are not made twice, the tab last chosen stays, and the first `returned` stays in use while a
  // later one is dropped.
  if (std::exchange(isInitialize, true)) return;
  onReturn = std::move(returned);
  Battle().IsDisaster() ? SumUpVisit() : SumUpTraining();
  positionDataView->Initialize();
  OnClickTabButton(0);
}

void MissionResultDetailView::SumUpTraining() {
  const MissionData& battle = Battle();
  for (const PositionType position : kBattlePositions) {
    const auto side = [&](CampType camp) {
      return ResultVersusRow::Side{NamesOf(camp, battle.GetMemberInfoList(position, camp)),
                                   std::to_string(battle.GetPositionPower(position, camp))};
    };
    const bool has_won = battle.IsPositionWin(position);
    row.Make<ResultVersusRow>(victoryOfDefeatObj)
        ->Show(LocalizedGroup("MISSION_DETAIL_POSITION_{0}", static_cast<int>(position)), side(CampType::Own),
               side(CampType::Rival), has_won,
               Verdict(has_won) + "\n" + ScoreText(battle.GetPositionScore(position)));
  }
  // The whole battle has no names or powers to show, so each side's verdict stands in the place of
  // its power. After a win that is WIN in the winning color for the own side and LOSE in the other
  // for the rival, hence the negated flag.
  const auto whole = row.Make<ResultVersusRow>(victoryOfDefeatObj);
  whole->Node().place.SetHeight(116);
  whole->Show(Localized("MISSION_DETAIL_SCORE"), {"", InVerdictColor(battle.IsWin, Verdict(battle.IsWin))},
              {"", InVerdictColor(!battle.IsWin, Verdict(!battle.IsWin))}, battle.IsWin,
              ScoreText(battle.FinalScore));
}

void MissionResultDetailView::SumUpVisit() {
  constexpr float kFigureScale = 17;
  const MissionData& battle = Battle();
  fallen->SetActive(true);
  LoadMiniKyara(BattleDisaster::ModelName(battle.disaster.model, battle.disaster.afterForm), fallenStand,
                kFigureScale, {}, {this, [] {}});
  const auto whole = row.Make<ResultVersusRow>(victoryOfDefeatObj);
  whole->Node().place.SetHeight(400);
  // One row covers the visit. The own power is the total from the visit's result, not a sum made
  // here, and the Disaster's is read from the rival camp's Sky position.
  whole->Show(
      Localized("BATTLE_POWER"),
      {NamesOf(CampType::Own, battle.GetMembers(CampType::Own)),
       std::to_string(DataManager::yakusai_result_info().GetResult().self_params_total_multiplied_by_mp)},
      {battle.GetResultYakusaiText(),
       std::to_string(battle.GetPositionPower(PositionType::Sky, CampType::Rival))},
      battle.IsWin, Verdict(battle.IsWin) + "\n" + ScoreText(battle.FinalScore));
}

void MissionResultDetailView::Show() {
  // Closing switches the input off, so it has to come back on here.
  Node().Find<CanvasGroup>()->SetInteractable(true);
  MoveToX(&Node(), 0, kDetailSlide);
}

void MissionResultDetailView::OnClickTabButton(int tab) {
  victoryOfDefeatObj->SetActive(tab == 0);
  positionDataView->Node().SetActive(tab == 1);
  ChooseTab(tabs, tab);
}

void MissionResultDetailView::OnClickCloseButton() {
  // Input goes off before the slide starts, so that a second tap during its 0.3 seconds can't
  // start another and call back twice.
  Node().Find<CanvasGroup>()->SetInteractable(false);
  MoveToX(&Node(), kDetailSlideWidth, kDetailSlide).Then({this, [this] {
                                                            // Hidden before the callback runs: in the other
                                                            // order, a callback that opens the panel again would
                                                            // see it hidden at once.
                                                            Node().SetActive(false);
                                                            onReturn();
                                                          }});
}

}  // namespace velumen
