/*
 * Lists the rivals as cards and leads from them to the start question or to a view of the rival's
 * party. SetTrainingRivalSelect stores what the later windows need and opens the window; the cards
 * are built once it is open. Taps and long presses carry the card's index back into
 * `mission_select_info`, so the cards must be rebuilt whenever that list changes, as Refresh does.
 * In the first battle a guide runs alongside: OpenTutorial begins it, and closing the party view
 * moves it on through ContinueTutorial.
 */
#include "game/mission/confirm/TrainingRivalSelectController.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/missions/MissionSelectInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/data/tables/missions/MissionStageTables.h"
#include "game/minichara/cells/TutorialPlace.h"
#include "game/minichara/mission/MiniRivalPartyWin.h"
#include "game/mission/MissionGuides.h"
#include "game/mission/confirm/TeamCard.h"
#include "game/mission/confirm/TrainingStartConfirmWindow.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {
namespace {

const Registered<TrainingRivalSelectController> registered;

// Asked anew at each use, not stored, so the answer changes as soon as the tutorial is ended
// elsewhere.
bool IsFirstBattle() { return TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission); }
std::string RivalGuideLine(int index) {
  return LocalizedGroup("HOME_GAME_MISSION_TRAIN_RIVAL_TUTORIAL_SERIFU_{0}", index);
}
constexpr Vec2 kGuideBelowRivals{-220, -470};

}  // namespace

void TrainingRivalSelectController::SetTrainingRivalSelect(int partyId, int attack, MissionStageId stageId,
                                                           std::vector<ItemID> ids, Callback<> close_callback,
                                                           Callback<Callback<>> updateRivals) {
  savePartyId = partyId;
  totalAttack = attack;
  useItemId = std::move(ids);
  on_close = std::move(close_callback);
  update_rivals = std::move(updateRivals);
  // Without a living owner of the callback nobody could fetch new rivals, so the button is hidden.
  updateRivalButton->SetActive(update_rivals.OwnerLives());

  const MissionTeamRank rank = DataManager::global_info().GetMissionTeamRank(attack);
  teamRankText->SetText(GlobalInfo::GetTeamRankText(rank));
  teamRankIconImage->SetSprite(Format("team_rank_{0}", ToInt(rank)));
  allAttackText->SetText(std::to_string(attack));
  ShowPicture(countryImage, Format("mission_stage_mini_icon_{0}",
                                   ToInt(DataManager::mission_stage_table().GetInfo(stageId).kuni)));
  // The guide points at cards, so it may open only after ShowRivals has made them, and not when
  // the list of rivals is empty.
  Node().Find<QxWindow>()->Open({this, [this] {
                                   ShowRivals();
                                   if (IsFirstBattle() && !rivalControllerList.empty()) OpenTutorial();
                                 }});
}

void TrainingRivalSelectController::ShowRivals() {
  // The list is emptied as the old cards are destroyed, so it holds only the new ones afterwards
  // and can be refilled from index 0.
  for (const Ref<Object>& cell : std::exchange(rivalControllerList, {})) cell->Destroy();
  for (int index = 0; const auto& rival : DataManager::mission_select_info().enemy) {
    const auto card = rivalController.Make<TeamCard>(parentObject);
    card->Node().name = Format("rival{0}", index);
    card->Show(rival);
    const auto button = card->Node().Find<QxButton>();
    // The index is captured by value; a reference would see the loop's counter, which is gone by
    // the time of the tap.
    button->OnClick.Add(this, [=, this] { OnRivalButton(index); });
    button->OnLongClick.Add(this, [=, this] { OnLongRivalButton(index); });
    rivalControllerList.push_back(&card->Node());
    ++index;
  }
}

void TrainingRivalSelectController::OnRivalButton(int index) {
  // Hidden cards mean that a confirm window is open or a refresh is running, so a late tap is
  // dropped. In the first battle only card 0 answers, and only after the guide has set
  // `tutorialClickFlag`.
  if (!parentObject->IsSwitchedOn() || (IsFirstBattle() && !(tutorialClickFlag && index == 0))) return;
  // The cards stay hidden until the confirm window's cancel callback shows them again.
  parentObject->SetActive(false);
  Instantiate<TrainingStartConfirmWindow>(Node().Parent())
      ->InitTrainingStartConfrirm(savePartyId, totalAttack,
                                  DataManager::mission_select_info().enemy.at(index).rival_num, useItemId,
                                  {this, [this] { parentObject->SetActive(true); }});
}

void TrainingRivalSelectController::OnLongRivalButton(int index) {
  // In the first battle the long press is open only until the guide has moved on to the tap. The
  // search below this node keeps a second party view from opening over the first.
  if ((IsFirstBattle() && tutorialClickFlag) || Node().FindBelow<MiniRivalPartyWin>()) return;
  Instantiate<MiniRivalPartyWin>(&Node())->Init({},
                                                DataManager::mission_select_info().enemy.at(index).rival_num,
                                                {this, &TrainingRivalSelectController::ContinueTutorial});
}

void TrainingRivalSelectController::OnRefreshButton() { Start(Refresh()); }

/// The wait also ends when the request fails; the old rivals are then shown again.
Routine TrainingRivalSelectController::Refresh() {
  // The block is held by the coroutine's frame, so it lasts across the wait and ends when the
  // routine does.
  const TouchBlock block;
  const Tween spin = SpinTo(updateRivalButton, -720, 1.8f).With(Ease::Linear).Looping(-1);
  parentObject->SetActive(false);
  // Wraps the callback in something that can be awaited: `update_rivals` receives `loaded`, and
  // the routine goes on when that is called.
  co_await Called([this](Callback<> loaded) { update_rivals(std::move(loaded)); });
  ShowRivals();
  parentObject->SetActive(true);
  // The spin loops without end, so it must be killed by hand. It can stop at any angle, hence the
  // reset to 0.
  spin.Kill();
  updateRivalButton->place.SetAngle(0);
}

// The caller is told first, while this window still stands, and the window is dismissed after
// that.
void TrainingRivalSelectController::OnBackButton() {
  on_close();
  Node().Find<QxWindow>()->Dismiss();
}

// Needs at least one card, since it takes the last of the list; the caller checks this. The last
// card is treated as the strongest by its place alone, as nothing is sorted here.
void TrainingRivalSelectController::OpenTutorial() {
  const Ref<Object> parent = Node().Parent(), strongest = rivalControllerList.back();
  DataManager::InitTutorialController(
      kYoungerMissionGuide,
      {{.serifu = RivalGuideLine(0),
        .mini_pos = kGuideBelowRivals,
        .serifu_pos_ref = PosRef::up,
        .return_all_images = true},
       {.serifu = RivalGuideLine(1), .highlight_images = {teamInfo}},
       {.serifu = RivalGuideLine(2), .highlight_images = rivalControllerList, .return_all_images = true},
       {.serifu = RivalGuideLine(3)},
       {.serifu = RivalGuideLine(4),
        .mini_pos = {-220, 0},
        .highlight_images = {strongest},
        .return_all_images = true},
       {.serifu = RivalGuideLine(5),
        .arrow_pos = PlaceBeside(*parent, strongest, {0, 260}),
        .arrow_pos_ref = PosRef::down,
        .restrict_tap_highlight = true}},
      parent);
}

// Called when any party view closes, also outside the first battle. The flag is set before the
// check for a guide, so the first card can be tapped even when no guide is running. In later
// battles the flag has no effect, because it is read only together with IsFirstBattle.
void TrainingRivalSelectController::ContinueTutorial() {
  tutorialClickFlag = true;
  const Ref<MiniTutorialController> tutorial = MiniTutorialController::Instance();
  if (!tutorial) return;
  const Ref<Object> weakest = rivalControllerList.front();
  // The first entry has no line to say and passes on by itself; the second ties the tap to the
  // first card.
  tutorial->AddInfo({{.mini_pos = kGuideBelowRivals, .return_all_images = true, .end_auto_next_pass = true},
                     {.serifu = RivalGuideLine(6),
                      .arrow_pos = PlaceBeside(*Node().Parent(), weakest, {0, 260}),
                      .arrow_pos_ref = PosRef::down,
                      .highlight_images = {weakest},
                      .restrict_tap_highlight = true}});
  tutorial->SkipToNextPass();
}

}  // namespace velumen
