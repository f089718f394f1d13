/*
 * Fills the record that errors start from; button texts and actions stay empty, and the caller
 * adds those it needs.
 */
#include "game/ui/dialogs/ErrorWinInfo.h"

#include "game/resources/language/Localized.h"

namespace velumen {

ErrorWinInfo ErrorWinInfo::Standard() {
  return {.Button1Color = WinButtonColor::blue,
          .Button2Color = WinButtonColor::pink,
          .Button3Color = WinButtonColor::orange,
          .wintext = Localized(LocalizeKey::ERROR_TEXT),
          .titleText = Localized("ERROR_TITLE")};
}

}  // namespace velumen
