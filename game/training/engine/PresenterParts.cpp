/*
 * Takes a training run from the end of a part either into the next part or to its final result.
 * EndPart shows the part's result and then works from one value, partResultClick, which a button
 * press or the auto wait fills in, and which decides between going home, the request for the next
 * part and the final request. A failed request changes neither Flow nor isOver, so the loop in
 * EndPart waits for another click and tries again. An accepted final request sets isOver, deletes
 * the save file and leads on to the scenario result, whose buttons choose the screen that home
 * will open.
 */
#include "engine/time/Called.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/PartyShowStatus.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/PartResultView.h"
#include "game/training/results/ScenarioResultView.h"

namespace velumen::Ikusei {

namespace {

using PartClick = PartResultView::PartResultClickType;

// In seconds: how long auto play leaves the result up before it chooses Next.
constexpr float kPartResultAutoWait = 6;
constexpr char kUnusableAnswer[] = "1113";

}  // namespace

// ---- The result of a part ----

bool IkuseiPresenter::HasSpotClosed() const {
  // Asks the table anew at each call, so the answer can change while the result is on view.
  // EndPart keeps its first answer for that reason.
  return DataManager::resin_table().IsEndReleaseResin(data->GetResinId());
}

Task IkuseiPresenter::EndPart() {
  // The loop below goes on only while Flow still stands at this step, which is how it notices that
  // a part end was taken.
  const ComebackTimingType step = Flow().Next();
  // The exchange clears the flag, so the result is posted without being shown only once. If that
  // request fails, isOver is still false and the part result is shown in the usual way, with its
  // buttons to try again.
  if (std::exchange(postsAtOnce, false)) {
    view->MoveOut(false);
    view->live2dCharacter->HideMainCharacter(0);
    co_await PostPartResultAPIAndFinish();
    if (isOver) co_return;
  }
  // Taken before anything is shown. ShowPartResult presents the part as final on this basis, and
  // the loop can later tell a spot that was closed from the start from one that closed while the
  // player was reading.
  const bool was_closed = HasSpotClosed();
  co_await ShowPartResult(data->IsLastPart() || was_closed);
  if (data->IsPartResultAuto()) co_await WaitPartResultAutoOrTime(kPartResultAutoWait);
  // Asked a second time because auto play may have been switched off during the wait; then no
  // click is made for the player.
  if (data->IsPartResultAuto()) partResultClick = ToInt(PartClick::Next);

  // Again after each request that fails.
  for (; !isOver && Flow().Next() == step; partResultClick.reset()) {
    // With a click from auto play the first pass goes straight through. After a failed request the
    // click has been reset, so auto play ends here and the player has to press a button himself.
    if (!partResultClick) SetAuto(false);
    co_await Until([this] { return partResultClick.has_value(); });
    const PartClick click{*partResultClick};
    view->miniChara->ClearMiniChara();
    if (click == PartClick::Interrupt && !HasSpotClosed()) {
      // Nothing is posted on this way out, as the spot is still open.
      GoToHome();
    } else if (click == PartClick::Kakusei || data->IsLastPart() || HasSpotClosed()) {
      SetAuto(false);
      // Whether the player already knows that this click ends the run. Say the spot was open when
      // the result appeared, closed while he read, and he pressed Next: was_closed is false and
      // the click is not Kakusei, so this is false and he is told before the final request goes
      // out. If it was closed from the start, he is told unless IsShowEndReleaseWindow says that
      // he has been.
      const bool expects_it =
          data->IsLastPart() || (was_closed ? IsShowEndReleaseWindow : click == PartClick::Kakusei);
      if (!expects_it) co_await TellThatSpotHasClosed();
      co_await PostPartResultAPIAndFinish();
      if (!isOver && click == PartClick::Interrupt) GoToHome();  // refused, and the buttons have left already
    } else {
      co_await PostPartResultAPIAndNextPart();
    }
  }
}

Task IkuseiPresenter::ShowPartResult(bool isFinal) {
  IkuseiSoundManager::PlayScenarioBGM(CommonBGM::result);
  view->MoveOut(true);
  view->SetAutoInProgress(false, false);
  view->live2dCharacter->HideMainCharacter();
  view->CloseAllWindow();
  // Copied before the update below, since the view gets the lists from before and after this part.
  // In the other order both would be the same.
  const std::vector<MedalId> medals_before = data->CurrentMedalIdList();
  data->UpdateCurrentMedalIdList();

  co_await view->cutIn->ShowPartEnd(data->CurrentPartNo());
  // The click callback keeps the first press: value_or gives back a click that is already there,
  // so a second button can't replace it before EndPart has dealt with it.
  view->partResult->Show(
      {.commuParams = data->GetCurrentParam(),
       .score = data->GetTotalScore(),
       .characteristicScore = data->GetEachScore().second,
       .isHighScore = data->IsResinHighScore(),
       .cardName = data->GetMainCardName(),
       .isFinalPart = isFinal,
       .beforeTurnMedalIds = medals_before,
       .currentMedalIds = data->CurrentMedalIdList()},
      {this, [this](PartClick click) { partResultClick = partResultClick.value_or(ToInt(click)); }});
  co_await ShowTips(TipMoment::PartResult);
  // Drops a press made before the tips were over, so that EndPart starts without a click.
  partResultClick.reset();
}

Task IkuseiPresenter::WaitPartResultAutoOrTime(float waitTime) {
  view->SetAutoInProgress(false, false);
  // Whichever comes first ends the wait; the caller has to check auto play again to know which it
  // was.
  co_await FirstOf(Seconds(waitTime), Until([this] { return !data->IsAuto; }));
}

void IkuseiPresenter::OnClickPartResultOffButton() {
  if (data->IsPartResultAuto()) SetAuto(false);
}

Task IkuseiPresenter::TellThatSpotHasClosed() {
  // EndPart reads this flag when the spot was closed from the start, so that a repeated request
  // doesn't bring the window up again.
  IsShowEndReleaseWindow = true;
  co_await Called([this](Callback<> ok) { view->partResult->ShowEndReleaseResinWin(ok); });
}

// ---- The next part ----

Task IkuseiPresenter::PostPartResultAPIAndNextPart() {
  // The reference is to the object kept by DataManager, not to the temporary that was assigned to
  // it, so the request runs on the stored result.
  PartResultInfo& result = DataManager::iku_part_result_info() = data->GetPartResultInfo();
  const bool taken = co_await Called([&](Callback<> answered, Callback<> failed) {
    result.GetNextResultInfo({this, [answered] { answered(); }}, failed);
  });
  // Flow and the result view stay as they are after a failure, which lets EndPart offer the same
  // buttons again.
  if (!taken) co_return;
  Flow().NotePartEndTaken();
  co_await Called([this](Callback<> hidden) { view->partResult->Hide(hidden); });
}

Task IkuseiPresenter::StartNextPart() {
  const std::vector<IkuPartId> offered = DataManager::user_training_data().part_id;
  if (offered.empty()) {
    // Set before the error is raised, so the run counts as over. The check also guards front()
    // below, which needs at least one element.
    isOver = true;
    ErrorManager::Instance()->FatalError(kUnusableAnswer, "the server offers no next part", true);
    co_return;
  }
  // Only the first part offered is used. It is entered before the cut-in asks for the current part
  // number.
  Flow().EnterNextPart(offered.front());
  co_await view->cutIn->ShowPartStart(data->CurrentPartNo());
  ShowHeader();
  ShowAutoState();
  ShowMainCharacter();
  co_await view->MoveIn(true);
}

// ---- The end of the run ----

Task IkuseiPresenter::PostPartResultAPIAndFinish() {
  PartResultInfo& result = DataManager::iku_part_result_info() = data->GetPartResultInfo();
  // Shared with the answer callback, which holds its own reference, so the place for the answer
  // lasts even if this routine is gone when the answer comes.
  const auto info = std::make_shared<PartResultInfo::FinalInfo>();
  const bool taken = co_await Called([&](Callback<> answered, Callback<> failed) {
    const auto keep = [info, answered](const PartResultInfo::FinalInfo& answer) {
      // Done in the callback itself, before this routine goes on: a run that has its final answer
      // must not be resumed from the file. A failed request leaves the file in place.
      IkuseiUtil::DeleteSaveFile();
      *info = answer;
      answered();
    };
    result.GetFinalResult({this, keep}, failed);
  });
  if (!taken) co_return;
  isOver = true;
  // Whoever leaves before her words has trained all the same: what waits for this run is open now.
  owesClosingWords = TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei);
  if (owesClosingWords) TutorialUtil::EndKobetsuTutorial(KobetsuType::Ikusei);

  co_await Called([this](Callback<> hidden) { view->partResult->Hide(hidden); });
  // Only a mini with a medal needs an effect. Medal 7 would load "medal_effect_7", and the result
  // screen waits until that is there.
  if (const MedalId medal = DataManager::my_mini().GetCardInfo(info->mini_chara_row_id)->set_medal_id;
      medal != MedalId{}) {
    co_await Called([&](Callback<> loaded) {
      ResourceManager::Instance()->LoadObjectbyList({"medal_effect_" + std::to_string(ToInt(medal))}, loaded);
    });
  }
  ShowScenarioResult(*info);
}

void IkuseiPresenter::ShowScenarioResult(const PartResultInfo::FinalInfo& finalInfo) {
  const int row = finalInfo.mini_chara_row_id;
  const MissionCharaId form = DataManager::my_mini().GetCardInfo(row)->card_id;
  // The row is captured by value because this runs when a button is pressed, long after the
  // reference to finalInfo may have ended. Each branch sets the home screen's target first, and
  // only then does GoToHome leave.
  const auto leave = [this, row](ScenarioResultView::FinishButtonType button) {
    HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
    if (button == ScenarioResultView::FinishButtonType::OK) {
      SetIkuseiEndScreen();
    } else if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::MiniWakare)) {
      // While this tutorial is still due, the general mini screen opens with -1 in place of a row,
      // instead of the screen for this one.
      home.SetPartyScreen(PartyShowStatus::MiniChara, -1);
    } else {
      home.SetPartyScreen(PartyShowStatus::MiniCharaWakare, row);
    }
    GoToHome();
  };
  view->miniChara->Show(form);
  view->scenarioResult->Show(data->MiniCharaTexture(), form, finalInfo,
                             data->GetDropItemShownScenarioResult(), {this, &IkuseiPresenter::BeginAwakening},
                             {}, {this, leave});
}

void IkuseiPresenter::BeginAwakening() {
  // The three animations are started side by side; none waits for another.
  Start(view->live2dCharacter->AnimateKakusei({"exp_normal01", "idle_pose01", ""}));
  Start(view->scenarioResult->AnimateKakusei());
  Start(view->miniChara->AnimateKakusei());
}

void IkuseiPresenter::SetIkuseiEndScreen() {
  HomeScreenDisplayInfo& home = DataManager::homeScreenDisplayInfo();
  home.SetScreenIkuseiScreen(KuniType::none, ResinId::none);
  home.isBeforeScreenIkusei = true;
}

}  // namespace velumen::Ikusei
