/*
 * Turns the player's taps, and the same taps made by auto play, into one choice per turn. `Choose`
 * opens the choice, shows the buttons and waits; a click handler passes its rule to `MakeChoice`,
 * which runs it at once and stores what it gives; `Choose` then takes that and plays it.
 * `TurnChoice` decides whether a tap still counts, so a late or double tap changes nothing. Auto
 * play starts from `ShowActionButtons` and goes through the same handlers as a finger.
 */
#include "engine/device/Device.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/episodes/MessageViews.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/windows/SeeView.h"
#include "game/training/windows/TokusyuHintView.h"
#include "game/training/windows/menu/MenuView.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen::Ikusei {

// ---- The choice ----

Task IkuseiPresenter::Choose() {
  // The flag is cleared in any case, so a choice reopened after an item is not new. In a sub-turn
  // it is used up too, but the result is false.
  const bool is_new = std::exchange(choice.is_new, false) && !data->InSubTurn();
  if (is_new && data->GetCurrentTurnSerialNumber() == 1 && data->IsFirstSpot() &&
      TutorialUtil::TutorialEnd()) {
    view->tokusyuHint->Open(data->GetTokusyuHintSlideNameList());
    // Auto play would otherwise choose a command behind the hints.
    if (data->IsAuto) SetAuto(false);
  }
  // A choice made while the last display was still running ends that display and is taken here
  // without opening the buttons again.
  if (!choice.IsMade()) {
    choice.Open();
    ShowMainCharacter();
    view->partnerCharacter->SetLoveValue(data->GetPartnerCharacterLoveDic());
    OpenActionSelect();
    // Started and not awaited, so the tips run beside the wait for a command.
    if (is_new) Start(ShowTips(TipMoment::ActionSelect));
    co_await Until([this] { return choice.IsMade(); });
  }
  TurnChoice::Made made = choice.Take();
  // The rule has already run by now; the pause delays only the showing.
  if (made.pause > 0) co_await RealSeconds(made.pause);
  // What takes over shows the notices that are still waiting, too.
  co_await FirstOf(ShowCutInAndNotice(std::move(made.display)), Until([this] { return choice.IsMade(); }));
}

void IkuseiPresenter::ShowActionButtons() {
  if (!IsChoosing()) return;
  view->actionButtons->SetEnableButton(Flow().AllowedCommands());
  view->actionButtons->Show(data->IsDisasterAppearing(), data->IsShowDisasterCancelSetting());
  view->SetBottomArea(BottomAreaType::ActionButtons);
  // One that is still running is stopped first, so that two never choose at the same time.
  choice.StopAutoPlay();
  // Must come last: `ProcessAuto` goes by the enabled buttons, and a place may have disabled more
  // when the bottom area changed.
  if (data->IsIkuseiAuto()) choice.LeaveTo(Start(ProcessAuto()));
}

void IkuseiPresenter::ExecCommand(const std::function<Display()>& rule, float pause) {
  MakeChoice(TurnChoice::Kind::Command, rule, pause);
}

void IkuseiPresenter::MakeChoice(TurnChoice::Kind kind, const std::function<Display()>& rule, float pause) {
  if (!choice.Takes(kind)) return;
  // Closed before the rule runs, so that nothing else is taken as an open choice meanwhile.
  choice.Close();
  view->HideCommuSelect();
  try {
    // The rule runs here, before `MakeChoice` returns. That is why the callers' lambdas may
    // capture their arguments by reference.
    choice.Make(kind, {rule(), pause});
  } catch (...) {
    GoToHome();  // the run is half changed; its file is not
    throw;
  }
}

void IkuseiPresenter::ChangeTerminalAreaSpecialCommand(bool isShowing) {
  data->IsShowingTerminalArea = isShowing;
  view->systemButtons->SetEnabledAutoButton(!isShowing);
}

// ---- Lessons ----

void IkuseiPresenter::OnClickCommuButton() {
  if (!IsChoosing()) return;
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  const auto [serif, voice] = data->GetCommuSerif();
  view->commuButtons->Show(data->GetCommuLevelDicCopy());
  view->commuSerif->Show(serif);
  view->live2dCharacter->PlayVoiceMainCharacter(voice);
  ShowCommuDetail();
  view->SetBottomArea(BottomAreaType::CommuButtons);
  Start(ShowTips(TipMoment::Lessons));
}

void IkuseiPresenter::OnClickCommuDetailButton(ParamType type) {
  if (!IsChoosing()) return;
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameInteractionChoice);
  data->SelectedCommu = type;
  ShowCommuDetail();
}

// Draws whatever `SelectedCommu` holds, so opening the lessons again shows the one picked last.
// `OnShowPartner` comes after the board has been filled.
void IkuseiPresenter::ShowCommuDetail() {
  const ParamType type = data->SelectedCommu;
  view->commuButtons->SetPressedButton(type);
  view->commuInfo->Show(data->GetCommuTitle(type), data->GetDisplayCommuMissProb(type),
                        data->GetCurrentParam(), data->GetShowCommuEffectParam(type));
  view->partnerCharacter->Show(data->GetPartnerShowInfo(type));
  OnShowPartner();
}

void IkuseiPresenter::OnClickExecCommuButton(ParamType type) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  ExecCommand([&] { return Flow().Lesson(type); });
}

void IkuseiPresenter::OnClickCommuBackButton() {
  if (!IsChoosing()) return;
  view->HideCommuSelect();
  ShowActionButtons();
}

// ---- Rest, see and items ----

void IkuseiPresenter::OnClickRestButton() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  ExecCommand([&] { return Flow().Rest(); });
}

// Only opens a view of the current state. It makes no choice, and so does not ask whether one is
// open.
void IkuseiPresenter::OnClickSeeButton() {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCommand);
  const MissionCharaId form = data->GetCurrentKakuseiId();
  view->see->Open(form, data->GetCurrentParam());
  view->miniChara->Show(form);
}

bool IkuseiPresenter::CanUseItem() const {
  return choice.Takes(TurnChoice::Kind::Item) && data->IsItemUseAvailable();
}

void IkuseiPresenter::UseItem(int key) {
  view->menu->CloseItemUseWindow();
  // Asked again at the moment of use, since the choice may have closed while the item window was
  // open.
  if (!CanUseItem()) return;
  MakeChoice(TurnChoice::Kind::Item, [&] { return Flow().UseItem(key); });
  // The rule has already run inside `MakeChoice`, so the new number is there before the item's
  // display plays.
  view->SetUnUseItemNum(data->GetUnUseItemNum());
}

// ---- Auto play and skipping ----

Task IkuseiPresenter::ProcessAuto() {
  // Asks the buttons and not the rules, so that what a place has disabled counts as well.
  const auto is_offered = [this](CommandType command) {
    return view->actionButtons->ButtonOf(command)->IsEnabled();
  };
  co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
  const ParamType lesson = data->AutoSelectParmaType();
  const bool is_safe = data->GetDisplayCommuMissProb(lesson) < data->AutoRestProb();
  // With a rest limit of 30, a miss chance of 20 leads to the lesson and one of 30 to a rest. If
  // rest is not offered, the lesson is taken whatever its risk.
  if (is_offered(CommandType::Commu) && (is_safe || !is_offered(CommandType::Rest))) {
    OnClickCommuButton();
    co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
    OnClickCommuDetailButton(lesson);
    co_await Seconds(IkuseiUtil::ClickWaitTimeInAuto);
    OnClickExecCommuButton(lesson);
  } else if (is_offered(CommandType::Rest)) {
    OnClickRestButton();
  } else {
    // Neither command is offered, so the choice goes back to the player.
    SetAuto(false);
  }
}

void IkuseiPresenter::SetAuto(bool isAuto) {
  data->SetAuto(isAuto);
  view->systemButtons->SetAuto(isAuto);
  view->charaMessage->ShowMessageObject();
  ShowAutoState();
  // A message that is already waiting for a tap gets one, or the text would stand still until the
  // player touched it.
  if (data->IsTextAuto()) view->touch->OnClickScreen();
  choice.StopAutoPlay();
  // Only from the commands or the lessons does auto play begin at once. From the lessons it first
  // goes back to the commands, where `ShowActionButtons` starts it.
  const bool offers = view->BottomArea() == BottomAreaType::ActionButtons ||
                      view->BottomArea() == BottomAreaType::CommuButtons;
  if (data->IsIkuseiAuto() && IsChoosing() && offers) {
    view->HideCommuSelect();
    ShowActionButtons();
  }
}

void IkuseiPresenter::ShowAutoState() {
  view->SetAutoInProgress(data->InProgressScenarioAuto(), data->InProgressIkuseiAuto());
  // The screen is kept awake only when both training and text run by themselves; with one alone
  // the player still has to tap.
  Service<Device>().KeepAwake(data->IsIkuseiAuto() && data->IsTextAuto());
}

void IkuseiPresenter::SetSkip(bool isSkip) {
  data->SetSkip(isSkip);
  view->systemButtons->SetSkip(isSkip);
  // As with automatic text, a tap releases the line that is waiting now.
  if (data->IsSkipCurrentEpisode()) view->touch->OnClickScreen();
}

}  // namespace velumen::Ikusei
