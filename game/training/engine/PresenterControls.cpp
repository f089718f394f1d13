/*
 * Connects the buttons and windows of the training screen to the presenter, and carries out the
 * settings, disaster and leaving actions they call for. One function binds the controls seen
 * during a turn, the other hands each window its callbacks. Handlers fetch their data from the run
 * when they are called, so a window opens with the state of that moment. Settings are stored in
 * the run first and then pushed from there to the message windows. The ways out of a run end in
 * one function that marks the presenter as over and loads the home scene.
 */
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/data/player/stories/StoryToReadInfo.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/training/engine/IkuseiPresenter.h"
#include "game/training/episodes/EpisodeImageView.h"
#include "game/training/episodes/MessageViews.h"
#include "game/training/model/saving/SavedRun.h"
#include "game/training/results/KakuseiHintWindow.h"
#include "game/training/results/MiniCharaView.h"
#include "game/training/results/PartResultView.h"
#include "game/training/results/ScenarioResultView.h"
#include "game/training/windows/DisasterAppearView.h"
#include "game/training/windows/IkuseiWebView.h"
#include "game/training/windows/LogView.h"
#include "game/training/windows/SeeView.h"
#include "game/training/windows/TokusyuHintView.h"
#include "game/training/windows/menu/MenuView.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen::Ikusei {

namespace {

using SettingTab = SettingWindow::TabType;

/// True only the first time on this device.
bool IsFirstPress(PPKeys::Key key) {
  // Asking uses the answer up: the key is written in the same call, so a second call with the same
  // key returns false. Ask once per press, and where the answer is acted on.
  if (Util::LoadInt(key) != 0) return false;
  Util::SaveInt(key, 1);
  Util::Save();
  return true;
}

}  // namespace

// ---- Which control does what ----

void IkuseiPresenter::BindTurnControls() {
  // Takes a member function or a lambda alike, and registers it with this presenter as the owner.
  const auto on_click = [this](const Ref<QxButton>& button, auto deed) { button->OnClick.Add(this, deed); };
  // Whoever opens a window wants to read it in peace.
  const auto pausing = [this](auto deed) {
    // The deed is copied into the returned handler, because that handler runs long after this
    // function has returned. Auto play goes off before the deed, so the window opens with it
    // stopped.
    return [this, deed] {
      SetAuto(false);
      deed();
    };
  };
  // Makes a handler rather than opening anything now. The inner lambda copies the tab; the outer
  // capture by reference is used only while the controls are being bound.
  const auto settings = [&](SettingTab tab) {
    return pausing([this, tab] { OpenSettings(ToInt(tab), true); });
  };
  view->OnChangeBottomArea.Add(this, &IkuseiPresenter::OnChangeBottomArea);
  view->episodeImage->Initialize(view->live2dCharacter);

  const ActionButtonsView& commands = *view->actionButtons;
  on_click(commands.commuButton, &IkuseiPresenter::OnClickCommuButton);
  on_click(commands.restButton, &IkuseiPresenter::OnClickRestButton);
  on_click(commands.seeButton, &IkuseiPresenter::OnClickSeeButton);
  // The slide names are asked for on each click, since what applies can change while the run goes
  // on.
  on_click(commands.specialInfoButton,
           [this] { view->tokusyuHint->Open(data->GetTokusyuHintSlideNameList()); });
  on_click(commands.disasterAppearingButton, [] { DataManager::GoToYakusaiEvent(); });
  on_click(commands.disasterCancelSettingButton, settings(SettingTab::Disaster));
  on_click(commands.itemDirectButton, [this] { OpenItems(true); });
  on_click(commands.backKeyButton, &IkuseiPresenter::AskToInterrupt);
  // Decided here at binding: the shortcut shows if the run has at least one item, or if there is
  // an event item, where the id 0 stands for none. With an empty item list and event item 7 it is
  // visible; with an empty list and id 0 it is hidden.
  commands.itemDirectButton->Node().SetActive(!data->GetItemInfoList().empty() ||
                                              data->EventItemInfo().id != ItemID{0});

  view->commuButtons->OnDetail.Add(this, &IkuseiPresenter::OnClickCommuDetailButton);
  view->commuButtons->OnExec.Add(this, &IkuseiPresenter::OnClickExecCommuButton);
  on_click(view->commuButtons->backButton, &IkuseiPresenter::OnClickCommuBackButton);
  on_click(view->partnerCharacter->baseImage, [this] { view->menu->ShowPartyWindow(true); });

  on_click(view->basicInfo->conditionButton,
           [this] { view->basicInfo->ToggleConditionDesc(data->Condition()); });
  on_click(view->basicInfo->helpButton, pausing([] { Util::OpenHelpWindow(Util::HelpType::Ikusei); }));

  const SystemButtonsView& system = *view->systemButtons;
  on_click(system.menuButton, pausing([this] { view->menu->OpenMainWindow(); }));
  // Opening marks the button as on. The mark is taken off by the callback that BindWindows gives
  // the log window, so the two have to stay a pair.
  on_click(system.logButton, pausing([this] {
             view->log->Show(data->Log().GetLogs());
             view->systemButtons->SetLog(true);
           }));
  on_click(system.autoButton, &IkuseiPresenter::OnClickAutoButton);
  on_click(system.skipButton, &IkuseiPresenter::OnClickSkipButton);
  // A long press leads to the settings tab of the same feature, while a plain click on the same
  // button toggles it.
  system.autoButton->OnLongClick.Add(this, settings(SettingTab::Auto));
  system.skipButton->OnLongClick.Add(this, settings(SettingTab::Skip));
}

// The views are copied into local references so that the lambdas can hold them by value; a lambda
// that referred to these locals would dangle as soon as the function returned.
void IkuseiPresenter::BindWindows() {
  const Ref<MenuView> menu = view->menu;
  const Ref<MiniCharaView> mini = view->miniChara;
  const Callback<> interruption_voice(this, &IkuseiPresenter::PlayInterruptionVoice);
  const Callback<> hide_mini(mini, &MiniCharaView::Hide);
  // Storing comes first because ApplyTextSettings takes no arguments and reads the settings back
  // from the run. Called earlier, it would apply the old ones.
  const auto fix_settings = [this, menu](const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo) {
    data->SetSetting(info);
    data->SetIkuseiSetting(ikuseiInfo);
    ApplyTextSettings();
    menu->CloseSettingWindow();
  };
  // Cancelling passes the stored settings through SetSetting once more and applies them to the
  // messages. The transparency slider acts directly on the message window without storing, so this
  // is what takes a previewed value back. The training settings are left alone.
  const auto drop_settings = [this, menu] {
    data->SetSetting(data->GetSetting());
    ApplyTextSettings();
    menu->CloseSettingWindow();
  };
  // The two data-filled windows behind the score and party buttons get their figures inside the
  // callbacks, not here, so they don't go stale. Only the card name, event item and item list are
  // passed once.
  menu->Initialize(
      data->GetMainCardName(), data->EventItemInfo(), data->GetItemInfoList(),
      {.onClickScoreButton = {this,
                              [=, this] {
                                menu->ShowSocreWindow(data->GetEachScore().first,
                                                      data->GetEachScore().second);
                              }},
       .onClickItemButton = {this, [this] { OpenItems(false); }},
       .onClickSettingButton = {this, [this] { OpenSettings(ToInt(SettingTab::System), false); }},
       .onClickCharaInfo = {this, [=, this] { menu->OpenCharaInfoWindow(data->GetCurrentParam()); }},
       .onClickPartyDetail = {this,
                              [=, this] { menu->ShowPartyDetail(data->GetPartnerCharacteristicInfoList()); }},
       .playInterruptionVoice = interruption_voice,
       .onInterruption = {this, &IkuseiPresenter::GoToHome},
       .onDiscontinue = {this, &IkuseiPresenter::OnDiscontinue},
       .onClickItemUse = {this, &IkuseiPresenter::UseItem},
       .setting = {.onFixed = {this, fix_settings},
                   .onCancel = {this, drop_settings},
                   .getLowestParamType = [this] { return data->GetLowestParamType(); },
                   .onChangeTransparency = {view->charaMessage, &CharaMessageView::SetTransparency}}});

  view->log->Initialize({this, [this] { view->systemButtons->SetLog(false); }});
  mini->Initialize(data->MiniCharaTexture());
  view->see->Initialize(data->MiniCharaTexture(), {hide_mini,
                                                   {this, &IkuseiPresenter::OnClickSeeWindowStatusTabButton},
                                                   {this, &IkuseiPresenter::OnClickSeeWindowCloseCallback}});
  view->tokusyuHint->Initialize(
      {this, [this] { view->webView->OpenSpecialCommandInfo(data->GetSpecialCommandId()); }});
  // Postponing just hides the window. Discontinuing leaves it open until the answer to the request
  // arrives, and the third choice leaves for the same event as the disaster button of the turn
  // controls.
  view->disasterAppear->Initialize(
      {.onClickPostpone = {this, [this] { view->disasterAppear->Hide(false); }},
       .onClickDiscontinue = {this, &IkuseiPresenter::OnClickDisasterDiscontinueButton},
       .onClickSubjugation = {this, [] { DataManager::GoToYakusaiEvent(); }}});

  // The list is built anew each time the part result asks for it, and moved into the hint window.
  const auto show_hints = [this] {
    std::vector<KakuseiHintWindow::HintInfo> hints;
    for (const auto& hint : data->GetKakuseiHintInfo())
      hints.push_back({hint.id, hint.param, hint.characteristic});
    view->kakuseiHint->Show(std::move(hints));
  };
  // The small character is one shared view: this window shows and hides it, the window behind the
  // see button hides it, and the scenario result plays motions on it.
  view->kakuseiHint->Initialize(data->MiniCharaTexture(), {mini, &MiniCharaView::Show}, hide_mini);
  view->partResult->Initialize(
      data->MainCharacterName(),
      {{this, show_hints}, interruption_voice, {this, &IkuseiPresenter::OnClickPartResultOffButton}});
  // ShowTips is a task, and a plain callback can't await it. Start sets it running on its own, so
  // the callback returns before the tips are over.
  view->scenarioResult->Initialize(
      {.onMiniCharaMotion = {mini, &MiniCharaView::PlayMotion},
       .onShownKakuseiCharaWindow = {this, [this] { Start(ShowTips(TipMoment::Awakening)); }},
       .onFinishedInfoAnimation = {this, &IkuseiPresenter::OnFinishedScenarioResultInfoAnimation},
       .onClickOKButton = {this, &IkuseiPresenter::OnClickScenarioResultOKButton}});
}

// ---- Settings and items ----

void IkuseiPresenter::OnClickAutoButton() {
  // The very first press does not switch auto play. It loads the saved settings and opens the
  // warning instead; from the second press on, the click toggles.
  if (IsFirstPress(PPKeys::HAS_CLICKED_IKUSEI_AUTO)) {
    data->SetSetting(SettingInfo::Load());
    return view->menu->OpenAutoWarningWindow(data->GetSetting(), data->IkuseiSetting());
  }
  SetAuto(!data->IsAuto);
}

// The toggle happens on every press, the first included. With skipping off, the first press turns
// it on, opens the skip tab and stops auto play; the second press merely turns skipping off again.
void IkuseiPresenter::OnClickSkipButton() {
  SetSkip(!data->IsSkip);
  if (!IsFirstPress(PPKeys::HAS_CLICKED_IKUSEI_SKIP)) return;
  OpenSettings(ToInt(SettingTab::Skip), true);
  SetAuto(false);
}

// The tab travels as a plain number and is turned back into the enum below, so callers must pass
// ToInt of a real tab.
void IkuseiPresenter::OpenSettings(int tab, bool isDirect) {
  // A tap beside the window leaves the volumes as they were last heard.
  data->SetSetting(SettingInfo::Load());
  view->menu->OpenSettingWindow(data->GetSetting(), data->IkuseiSetting(), SettingTab{tab}, isDirect);
}

// Text speed goes to both message windows, transparency to the character's window alone. Reads
// what the run has stored, so store new settings before calling.
void IkuseiPresenter::ApplyTextSettings() {
  view->charaMessage->SetTextSpeed(data->GetSetting().textSpeedValue);
  view->systemMessage->SetTextSpeed(data->GetSetting().textSpeedValue);
  view->charaMessage->SetTransparency(data->GetSetting().transparencyValue);
}

// Serves both the menu and the direct button, which differ only in the flag. Whether items may be
// used is worked out at each opening.
void IkuseiPresenter::OpenItems(bool isDirect) {
  view->menu->OpenItemWindow(CanUseItem(), data->GetItemStateList(), data->IsUsedEventItem(), isDirect);
}

// ---- Disasters ----

void IkuseiPresenter::OnClickDisasterDiscontinueButton() {
  // The window is hidden from the first callback only. The second keeps it open and makes it
  // accept taps again, so the player isn't left with a window that doesn't respond.
  data->CallDisasterStopAPI({this, [this] { view->disasterAppear->Hide(true); }},
                            {this, [this] { view->disasterAppear->SetCanTap(true); }});
}

// ---- Leaving ----

void IkuseiPresenter::PlayInterruptionVoice() {
  view->live2dCharacter->PlayVoiceMainCharacter(data->GetInterruptionSerif());
}

// Automatic choosing is stopped first, so that no command is picked while the question is open.
// The bottom area is emptied for the dialog, which is why cancelling has to show the action
// buttons again.
void IkuseiPresenter::AskToInterrupt() {
  choice.StopAutoPlay();
  PlayInterruptionVoice();
  view->ClearBottomArea();
  AskOkCancel(Localized("IKUSEI_VIEW_ACTION_BUTTON_VIEW_INTERUPT_TEXT"), {this, &IkuseiPresenter::GoToHome},
              {this, &IkuseiPresenter::ShowActionButtons},
              Localized("IKUSEI_VIEW_ACTION_BUTTON_VIEW_INTERUPT_TITLE"));
}

// Nothing local is touched until the request has gone through. Then the sink is emptied before the
// file is deleted; the other way round, a step that is still running could write the file anew.
void IkuseiPresenter::OnDiscontinue() {
  Post(TrainingStopApi(), {this, [this] {
                             data->save_sink = [](ComebackTimingType) {};  // notices may still be under way
                             IkuseiUtil::DeleteSaveFile();
                             GoToHome();
                           }});
}

// Deletes no save itself, so an interrupted run can be taken up again; OnDiscontinue removes the
// file before it comes here. The flag is set before anything is closed or loaded.
void IkuseiPresenter::GoToHome() {
  isOver = true;
  choice.Close();
  SceneManager::Instance()->LoadScene("Home");
}

}  // namespace velumen::Ikusei
