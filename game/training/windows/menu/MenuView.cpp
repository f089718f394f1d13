/*
 * Runs the menu of a training run and the windows that take its place. Opening a window goes
 * through Enter, which notes whether it was called directly and closes the main window; closing it
 * leads to Leave, which brings the main window back unless the call was direct. The one flag
 * is_direct serves all these windows, so it holds for the latest one opened. Initialize passes
 * Leave and the handlers on to the inner windows and must come before any of them is opened.
 */
#include "game/training/windows/menu/MenuView.h"

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "game/core/start/Environment.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/Texts.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/debug/IkuseiDebugWindow.h"
#include "game/training/results/diagrams/CharacteristicShelf.h"
#include "game/training/windows/menu/CharaInfoWindow.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen::Ikusei {
namespace {

const Registered<MenuView> registered;

// Lets callers close a window without knowing whether it is open.
void CloseIfOpen(QxWindow& window) {
  if (window.Node().IsSwitchedOn()) window.Close();
}

}  // namespace

void MenuView::Initialize(const std::string& mainCardName, const ItemTable::Info& eventItemInfo,
                          const std::vector<ItemInfo>& itemInfoList, Handlers given) {
  // Moved first, so everything below reads from handlers and not from the emptied argument.
  handlers = std::move(given);
  const Callback<> leave{this, &MenuView::Leave};
  itemWindow->Initialize(eventItemInfo, itemInfoList, leave, handlers.onClickItemUse);
  partyWindow->Initialize(leave, handlers.onClickPartyDetail);
  // The settings do not close themselves through Leave like the three others; CloseSettingWindow
  // does both steps, and the owner can call it as well.
  settingWindow->Initialize(handlers.setting, {this, &MenuView::CloseSettingWindow});
  charaInfoWindow->Initialize(mainCardName, leave);

  debugButton->SetActive(!Util::IsProduct());
  // In the product the debug window is not even made, and its button stays hidden.
  if (Util::IsProduct()) return;
  const auto debug = Instantiate<IkuseiDebugWindow>(&Node());
  debug->Initialize();
  debugButton->Find<QxButton>()->OnClick.Add(debug, [debug] { debug->Open(); });
}

void MenuView::OpenMainWindow() { window->Open(); }
void MenuView::CloseMainWindow() { CloseIfOpen(*window); }

// Does not pass through Leave, so the main window stays closed too. The item window is no QxWindow
// and checks its own two windows.
void MenuView::CloseAllWindow() {
  for (QxWindow* each : std::initializer_list<QxWindow*>{
           &*window, &*scoreWindow, &*partyWindow, &*settingWindow, &*charaInfoWindow, &*autoWarningWindow}) {
    CloseIfOpen(*each);
  }
  itemWindow->Close();
}

// Also right when the menu was not open, as on a direct call, because CloseMainWindow checks
// first.
void MenuView::Enter(bool direct) {
  is_direct = direct;
  CloseMainWindow();
}

void MenuView::Leave() {
  if (!is_direct) OpenMainWindow();
}

// There is no direct way to this window, so closing it always returns to the menu. Scores of 1000
// and 234 give a total of 1,234.
void MenuView::ShowSocreWindow(int score1, int score2) {
  Enter(false);
  baseScore->SetText(Util::Get3DigitSring(score1));
  characteristicScore->SetText(Util::Get3DigitSring(score2));
  totalScore->SetText(Util::Get3DigitSring(score1 + score2));
  scoreWindow->Open();
}

void MenuView::CloseScoreWindow() {
  scoreWindow->Close();
  Leave();
}

void MenuView::ShowPartyWindow(bool isDirect) {
  Enter(isDirect);
  partyWindow->Show();
}

void MenuView::ShowPartyDetail(const PartyWindow::Gifts& characteristicInfoList) {
  partyWindow->ShowPartyDetailWindow(characteristicInfoList);
}

void MenuView::OpenItemWindow(bool available, const std::vector<ItemStateType>& itemStateList,
                              bool isUsedEventItem, bool isDirect) {
  Enter(isDirect);
  itemWindow->Open(available, itemStateList, isUsedEventItem);
}

// Leave is not called here, so the training screen is free after an item was used.
void MenuView::CloseItemUseWindow(Callback<> onFinish) { itemWindow->Close(std::move(onFinish)); }

void MenuView::SetUnUseItemNum(int num) {
  // At 0 the whole badge disappears, and the number written into it is not seen.
  itemUnUseNumImage->SetActive(num > 0);
  itemUnUseNumImage->FindBelow<Label>()->SetText(std::to_string(num));
}

void MenuView::OpenSettingWindow(const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo,
                                 SettingWindow::TabType tab, bool isDirect) {
  Enter(isDirect);
  settingWindow->Show(info, ikuseiInfo, tab);
}

void MenuView::CloseSettingWindow() {
  settingWindow->Close();
  Leave();
}

// The settings are opened as a direct call, so leaving them does not bring up the menu. The
// warning is opened second, to stand above them.
void MenuView::OpenAutoWarningWindow(const SettingInfo& info, const IkuseiSettingInfo& ikuseiInfo) {
  OpenSettingWindow(info, ikuseiInfo, SettingWindow::TabType::Auto, true);
  autoWarningWindow->Open();
}

void MenuView::OpenCharaInfoWindow(const ParamValue& param) {
  Enter(false);
  charaInfoWindow->Show(param);
}

// Works while the window is closed, so the shelf can be kept up to date during the run.
void MenuView::AddCharacteristic(CharacteristicId id) {
  charaInfoWindow->Characteristics().AddCharacteristic(id);
}
void MenuView::DeleteCharacteristic(CharacteristicId id) {
  charaInfoWindow->Characteristics().DeleteCharacteristic(id);
}

void MenuView::OnClickInterruption() {
  // The voice starts along with the question and does not wait for the answer.
  handlers.playInterruptionVoice();
  Ask("IKUSEI_VIEW_MENU_VIEW_INTERRUPT_GROW", handlers.onInterruption);
}

void MenuView::OnClickDiscontinue() {
  Ask(TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)
          ? "IKUSEI_VIEW_MENU_VIEW_DISCONTINUE_GROW_TUTORIAL"
          : "IKUSEI_VIEW_MENU_VIEW_DISCONTINUE_GROW",
      handlers.onDiscontinue);
}

// The key is a stem for two texts: "IKUSEI_VIEW_MENU_VIEW_INTERRUPT_GROW" leads to one ending in
// "_TEXT" and one in "_TITLE". Cancelling opens the main window again whatever is_direct says, as
// the question can only come from there; after a confirmation the menu stays closed.
void MenuView::Ask(const std::string& key, Callback<> ok) {
  AskOkCancel(Localized(key + "_TEXT"), std::move(ok), {this, &MenuView::OpenMainWindow},
              Localized(key + "_TITLE"));
  CloseMainWindow();
}

}  // namespace velumen::Ikusei
