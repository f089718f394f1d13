#pragma once

#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {

class Canvas;
class Image;
class Label;
class QxButton;
class QxWindow;
class Row;
class ScrollView;

/// The message box: it shows one `ErrorWinInfo`, runs the chosen action and destroys itself. `ErrorManager`
/// makes them.
class ErrorWindow : public Component {
 public:
  struct LocalizeKey {
    static constexpr const char* ERROR_CODE_TEXT = "UTIL_ERROR_WINDOW_ERROR_CODE_TEXT";
  };

  /// The one that shows this error number and has not run its actions yet; or none.
  static Ref<ErrorWindow> Showing(const std::string& errorNum);
  /// The oldest first.
  static std::vector<Ref<ErrorWindow>> All();

  void Initialize();
  void SetSortingOrder(int order);
  /// Fills and opens it. If that fails, the window is gone, a fatal dialog is shown, and it throws.
  void SetWindow(const ErrorWinInfo& info);
  const ErrorWinInfo& Info() const { return records.at(0); }
  /// Another request with the same error number: the pressed button runs its action too.
  void Join(const ErrorWinInfo& info) { records.push_back(info); }
  /// Plays the opening again.
  void OpenWindow();

  void Button1() { Press(0); }
  void Button2() { Press(1); }
  void Button3() { Press(2); }
  void BackKey();
  /// A tap on the curtain beside the sheet.
  void OnClickCurtin();
  /// No action runs and no sound plays.
  void StrictClose();

 private:
  void Fill(const ErrorWinInfo& info);
  void DressButton(const ErrorWinInfo& info, int index);
  void SetBackKeyBinding(const ErrorWinInfo& info);
  void Resize();
  void Press(int index);
  void CloseAndRun(CommonSE sound, std::function<void()> actions);

  Link<QxWindow> window{this, "dialog"};
  Link<Canvas> canvas{this, "dialog"};
  Link<Object> body{this, "windowObject"};
  Link<QxButton> curtain{this, "curtain"};
  Link<QxButton> backKeyButton{this, "backKeyButton"};
  Link<Image> title_back_img{this, "titlePlate"};
  Link<Label> title_text{this, "titlePlate/title"};
  Link<ScrollView> text_view{this, "textView"};
  Link<Label> description{this, "description"};
  Link<Label> errCodeText{this, "errCodeText"};
  Link<Object> dotLine{this, "dotLine"};
  Link<Row> buttonGroup{this, "buttonGroup"};
  Links<QxButton> buttons{this, "buttons"};

  /// By `WinButtonColor` and `WinTitleBackColor`.
  PictureList ButtonSprite{this, "buttonSprites"};
  PictureList HeldSprite{this, "heldSprites"};
  PictureList TitleBackSprite{this, "titleSprites"};
  Setting<std::string> maskSprite{this, "maskSprite"};
  /// By `WinButtonTextColor`.
  Setting<std::vector<std::string>> inksOnAmber{this, "inksOnAmber"};
  Setting<std::vector<std::string>> inksOnNight{this, "inksOnNight"};
  Setting<float> narrowButtonWidth{this, "narrowButtonWidth"};

  Operation button1{this, "Button1", &ErrorWindow::Button1};
  Operation button2{this, "Button2", &ErrorWindow::Button2};
  Operation button3{this, "Button3", &ErrorWindow::Button3};
  Operation back_key{this, "BackKey", &ErrorWindow::BackKey};
  Operation click_curtain{this, "OnClickCurtin", &ErrorWindow::OnClickCurtin};

  /// The first is the one it shows.
  std::vector<ErrorWinInfo> records;
  /// Empty once others can no longer join.
  std::string errorNum;
  /// It is closing.
  bool isPush = false;
};

}  // namespace velumen
