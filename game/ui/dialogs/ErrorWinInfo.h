#pragma once

#include <string>

#include "engine/objects/Callback.h"
#include "game/resources/sound/CommonSounds.h"

namespace velumen {

/// Pink is the lit main button; the others are night paper. Each has its own sound.
enum class WinButtonColor { blue, pink, orange, white };
/// Each has one shade for lit paper and one for night paper, so that it can be read on every button.
enum class WinButtonTextColor { white, black, brown };
/// Pink is the wine plate, blue the quiet one.
enum class WinTitleBackColor { pink, blue };

/// What one message box shows and does; `ErrorManager::InstanceWindow` opens it. Not for errors alone: every
/// question and notice is one. `Dialogs.h` has the two commonest as one-line calls.
///
/// A plain record is empty, with all buttons blue; `Standard` is the one that errors start from.
struct ErrorWinInfo {
  struct LocalizeKey {
    static constexpr const char* ERROR_TEXT = "ERROR_MANAGER_ERROR_INFO_TEXT";
  };

  /// The error title and text; buttons blue, pink and orange.
  static ErrorWinInfo Standard();

  /// They run after the dialog has closed.
  Callback<> func1, func2, func3;
  /// A button without a text is hidden.
  std::string Button1Text, Button2Text, Button3Text;
  WinButtonTextColor Button1TextColor{}, Button2TextColor{}, Button3TextColor{};
  WinButtonColor Button1Color{}, Button2Color{}, Button3Color{};
  /// `none`: the sound of the button's colour.
  CommonSE Button1SE{}, Button2SE{}, Button3SE{};
  /// The button looks grey. It can be pressed: its action says why it leads nowhere yet.
  bool showButton1Mask = false, showButton2Mask = false, showButton3Mask = false;

  WinTitleBackColor WinTitleColor{};
  std::string wintext;
  /// Shown below the text. Records with one number share one dialog, and its button acts for them all.
  std::string errorNum;
  /// Empty: no title plate.
  std::string titleText;

  /// The button (1 to 3) that the back key and a tap beside the dialog press. 0: they do nothing.
  int closeFuncNo = 0;
  /// They close the dialog without any of its buttons instead, with this action and sound.
  bool IsCloseBackKey = false;
  Callback<> funcBackKey;
  CommonSE BackKeySE{};

  /// A dividing line between text and buttons, or this far above that.
  bool isDotLine = false;
  float dotLineY = 0;
};

}  // namespace velumen
