/*
 * Builds one message box from a record and carries out the player's answer. SetWindow stores the
 * record, enters the window in the shared list of open dialogs, lets Fill dress the texts,
 * buttons, back key and size, and then opens it. The buttons, the back key and the curtain all end
 * in CloseAndRun, which lets one answer through, closes the window, runs the actions and destroys
 * the object. Records that join meanwhile are answered by the same press.
 */
#include "game/ui/dialogs/ErrorWindow.h"

#include <algorithm>

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/layout/Groups.h"
#include "engine/lists/ScrollView.h"
#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/core/requests/ErrorManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/BackKeyManager.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {
namespace {

const Registered<ErrorWindow> registered;

constexpr const char* kSetUpFailed = "23984";

constexpr float kHeightNormal = 350;
constexpr int kLinesNormal = 2;
constexpr float kLineHeight = 48;
constexpr float kErrorPlusHeight = 50;
// Beyond this the sheet stops growing and its text scrolls.
constexpr float kHeightLimit = 1040;
constexpr float kTextRise = 10;  // into the room of a missing title, or away from the dividing line
constexpr float kTwoLineLabelY = 1.6f;

constexpr float kThreeButtonsSpacing = 15.5f;
constexpr float kThreeButtonsScale = 0.86f;
constexpr float kThreeButtonsWidth = 700;

// One list shared by all dialogs, in the order in which they were set up.
struct OpenDialogs {
  std::vector<Ref<ErrorWindow>> all;
};

/// What a record says of one of its buttons.
struct ButtonInfo {
  const Callback<>& func;
  const std::string& text;
  WinButtonTextColor text_color;
  WinButtonColor color;
  CommonSE sound;
  bool masked;
};

// The result holds references into the record, so it must not outlive it. Any index other than 0
// and 1 gives the third button.
ButtonInfo ButtonOf(const ErrorWinInfo& info, int index) {
  if (index == 0)
    return {info.func1,        info.Button1Text, info.Button1TextColor,
            info.Button1Color, info.Button1SE,   info.showButton1Mask};
  if (index == 1)
    return {info.func2,        info.Button2Text, info.Button2TextColor,
            info.Button2Color, info.Button2SE,   info.showButton2Mask};
  return {info.func3,        info.Button3Text, info.Button3TextColor,
          info.Button3Color, info.Button3SE,   info.showButton3Mask};
}

// A sound named in the record wins; otherwise the color decides, so a pink button without one
// plays `enter`.
CommonSE SoundOf(const ButtonInfo& button) {
  if (button.sound != CommonSE::none) return button.sound;
  if (button.color == WinButtonColor::pink) return CommonSE::enter;
  return button.color == WinButtonColor::orange ? CommonSE::tap : CommonSE::cancel;
}

bool NamesAButton(int number) { return number >= 1 && number <= 3; }

/// The paper of a button decides which ink can be read on it, not the text.
std::string WithoutColors(std::string text) {
  for (const char* tag : {"<color=", "</color"}) {
    for (std::size_t at; (at = text.find(tag)) != text.npos;) {
      // "<color=red>Hi</color>" becomes "Hi". A tag without its ">" takes the rest of the text
      // with it: the count is then one too large, which erase cuts to the end.
      text.erase(at, std::min(text.find('>', at), text.size()) - at + 1);
    }
  }
  return text;
}

}  // namespace

std::vector<Ref<ErrorWindow>> ErrorWindow::All() {
  std::vector<Ref<ErrorWindow>>& all = Service<OpenDialogs>().all;
  // Destroyed windows leave empty references behind, which go here. The caller gets a copy, so it
  // may close dialogs while walking it.
  std::erase(all, Ref<ErrorWindow>());
  return all;
}

Ref<ErrorWindow> ErrorWindow::Showing(const std::string& errorNum) {
  for (const Ref<ErrorWindow>& dialog : All()) {
    // Dialogs without a number never match, and so don't swallow each other.
    if (!errorNum.empty() && dialog->errorNum == errorNum) return dialog;
  }
  return nullptr;
}

void ErrorWindow::Initialize() { Node().place.SetLocal({}); }
void ErrorWindow::SetSortingOrder(int order) { canvas->SetOrderNumber(order); }
void ErrorWindow::OpenWindow() {
  if (!isPush) window->Open();
}

void ErrorWindow::SetWindow(const ErrorWinInfo& info) {
  records = {info};
  // Must be set before Fill, which takes the code line and the extra height from it.
  errorNum = info.errorNum;
  Service<OpenDialogs>().all.emplace_back(this);
  try {
    Fill(info);
    OpenWindow();
  } catch (...) {
    ReportException("a dialog");
    Node().Destroy();
    // A failure of the fatal dialog itself must not ask for another one, or this would go on
    // without end.
    if (info.errorNum != kSetUpFailed) ErrorManager::Instance()->FatalError(kSetUpFailed);
    throw;
  }
}

void ErrorWindow::Fill(const ErrorWinInfo& info) {
  description->SetText(info.wintext);
  errCodeText->Node().SetActive(!errorNum.empty());
  if (!errorNum.empty()) errCodeText->SetText(Localized(LocalizeKey::ERROR_CODE_TEXT, errorNum));

  title_back_img->SetSprite(TitleBackSprite.at(static_cast<int>(info.WinTitleColor)));
  title_back_img->Node().SetActive(!info.titleText.empty());
  title_text->SetText(info.titleText);
  Place& text = text_view->Node().place;
  // The shift adds to the present position, so Fill may run only once for a window. A missing
  // title and a dotted line together still raise the text by 10, not 20.
  if (info.titleText.empty() || info.isDotLine) text.SetAnchoredY(text.Anchored().y + kTextRise);

  for (int index = 0; index < 3; ++index) DressButton(info, index);
  // Follows the buttons because it asks which of them are switched on; Resize needs that too, and
  // the final text for its line count.
  SetBackKeyBinding(info);
  dotLine->SetActive(info.isDotLine);
  dotLine->place.SetLocalY(info.dotLineY);
  Resize();
}

void ErrorWindow::DressButton(const ErrorWinInfo& info, int index) {
  const ButtonInfo wanted = ButtonOf(info, index);
  QxButton& button = *buttons.at(index);
  button.Node().SetActive(!wanted.text.empty());
  // Leaving here keeps the colors of an absent button from being looked up, where one out of range
  // would throw.
  if (wanted.text.empty()) return;

  const int color = static_cast<int>(wanted.color);
  button.TargetImage()->SetSprite(wanted.masked ? *maskSprite : ButtonSprite.at(color));
  button.on_click_spr = HeldSprite.at(color);

  const auto& inks = wanted.color == WinButtonColor::pink ? *inksOnAmber : *inksOnNight;
  Label& label = *button.Node().FindBelow<Label>();
  label.SetText(WithoutColors(wanted.text));
  label.SetColor(StyleColor(wanted.masked ? "inkOff" : inks.at(static_cast<int>(wanted.text_color))));
  if (index == 0 && wanted.text.find('\n') != std::string::npos)
    label.Node().place.SetAnchoredY(kTwoLineLabelY);
}

void ErrorWindow::SetBackKeyBinding(const ErrorWinInfo& info) {
  backKeyButton->Node().SetActive(info.IsCloseBackKey);
  const bool presses = NamesAButton(info.closeFuncNo);
  // Numbers count from 1 and the list from 0: 2 binds the second button. A number that names none,
  // such as 0 or 4, falls back to the first button, but its binding is made idle below.
  Ref<QxButton> bound = info.IsCloseBackKey ? backKeyButton : buttons.at(presses ? info.closeFuncNo - 1 : 0);
  const bool is_seen = bound != backKeyButton && bound->Node().IsSwitchedOn();
  // Without that button the key must still stop here; it then does what a tap on the curtain does.
  if (!is_seen && !info.IsCloseBackKey) bound = curtain;

  const Ref<BackKeyBinding> binding = bound->Node().Add<BackKeyBinding>();
  binding->SetType(is_seen ? BackKeyManager::PosType::OverScene
                           : BackKeyManager::PosType::OverSceneAndOutside);
  // The binding still takes the key, so nothing behind the dialog reacts to it.
  if (!presses && !info.IsCloseBackKey) binding->SetNotingHappens();
}

void ErrorWindow::Resize() {
  // Three full buttons don't fit the normal sheet, so it grows wider while they get smaller and
  // move together.
  if (std::ranges::all_of(buttons,
                          [](const Ref<QxButton>& button) { return button->Node().IsSwitchedOn(); })) {
    buttonGroup->SetSpacing(kThreeButtonsSpacing);
    buttonGroup->Node().place.SetScale(kThreeButtonsScale);
    body->place.SetWidth(kThreeButtonsWidth);
    for (const Ref<QxButton>& button : buttons) button->Node().place.SetWidth(narrowButtonWidth);
  }

  // Lines that the label breaks by itself need their room as well.
  const int added_lines = std::max(0, description->LineCount() - kLinesNormal);
  // Five lines with an error number give 350 + 3 * 48 + 50 = 544. Thirty lines without one would
  // give 1694, which is cut to 1040.
  const float height = kHeightNormal + kLineHeight * static_cast<float>(added_lines) +
                       (errorNum.empty() ? 0 : kErrorPlusHeight);
  body->place.SetHeight(std::min(height, kHeightLimit));

  // The text stands in the middle of its room; one that is too long for the largest sheet scrolls.
  text_view->Content().Find<Column>()->SetLeast({0, text_view->ViewSize().y});
  text_view->SetOffset({});
  // Compares the height before the cut, as the sheet itself never passes the limit.
  text_view->SetEnabled(height > kHeightLimit);
}

void ErrorWindow::Press(int index) {
  if (records.empty()) return;
  CloseAndRun(SoundOf(ButtonOf(records.front(), index)), [this, index] {
    // The list is walked when the window has closed, so a record that joins during the closing is
    // answered too. The number is cleared before that, so Showing no longer finds this window and
    // the list doesn't grow under the loop.
    for (const ErrorWinInfo& record : records) ButtonOf(record, index).func();
  });
}

void ErrorWindow::BackKey() {
  if (!records.empty()) CloseAndRun(records.front().BackKeySE, [this] { records.front().funcBackKey(); });
}

void ErrorWindow::OnClickCurtin() {
  if (records.empty()) return;
  if (records.front().IsCloseBackKey) return BackKey();
  if (NamesAButton(records.front().closeFuncNo)) Press(records.front().closeFuncNo - 1);
}

void ErrorWindow::StrictClose() {
  // Cleared at once rather than after the closing, so that a new request with this number gets its
  // own dialog.
  errorNum.clear();
  CloseAndRun(CommonSE::none, [] {});
}

void ErrorWindow::CloseAndRun(CommonSE sound, std::function<void()> actions) {
  // A second tap, or the back key during the closing, ends here, and the actions run once.
  if (std::exchange(isPush, true)) return;
  AudioManager::Instance()->PlaySe(sound);
  // Destroying comes last because the actions read the records of this window.
  window->Close({this, [this, actions = std::move(actions)] {
                   errorNum.clear();  // an action may fail again with the same number
                   actions();
                   Node().Destroy();
                 }});
}

}  // namespace velumen
