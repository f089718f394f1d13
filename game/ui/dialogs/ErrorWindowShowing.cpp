/*
 * Declares sample message boxes by name, each put on a given stage. The opener that Dialog returns
 * starts from the standard record with two buttons, lets the sample change it and calls SetWindow
 * directly, without ErrorManager.
 */
#include "engine/templates/Showing.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/ErrorWindow.h"

namespace velumen {
namespace {

// Takes a plain function pointer, so the lambdas below can't capture anything.
Showing::Open Dialog(void (*change)(ErrorWinInfo&)) {
  return [change](Object& stage) {
    ErrorWinInfo info = ErrorWinInfo::Standard();
    info.Button1Text = Localized("CANCEL_BUTTON");
    info.Button2Text = "OK";
    change(info);
    Instantiate<ErrorWindow>(&stage)->SetWindow(info);
  };
}

const Showing error("ErrorWindow", Dialog([](ErrorWinInfo& info) { info.errorNum = "1008"; }));

const Showing question("Question", Dialog([](ErrorWinInfo& info) {
                         info.titleText = Localized("CONFIRM_TITLE");
                         info.wintext = Localized("UTIL_BACKKEY_QUIT_WIN_TEXT");
                       }));

const Showing untitled("UntitledNotice", Dialog([](ErrorWinInfo& info) {
                         // An empty text hides its button, and an empty title its plate.
                         info.titleText = info.Button2Text = "";
                         info.Button1Text = Localized("CLOSE_BUTTON");
                       }));

const Showing three("ThreeButtons", Dialog([](ErrorWinInfo& info) {
                      info.WinTitleColor = WinTitleBackColor::blue;
                      info.titleText = Localized("POPUP_MANAGER_EPILOGUE_RELEASE_TITLE");
                      // The line break makes this a two-line label, which gets its own height on
                      // the first button.
                      info.Button1Text = Localized("CANCEL_BUTTON") + "\n" + Localized("CLOSE_BUTTON");
                      info.Button3Text = Localized("BUY_BUTTON");
                      info.showButton3Mask = info.isDotLine = true;
                    }));

const Showing longest("LongDialog", Dialog([](ErrorWinInfo& info) {
                        // With the error number, 16 lines already scroll: 350 + 14 * 48 + 50 =
                        // 1072, above 1040.
                        for (int i = 0; i < 30; ++i)
                          info.wintext += Localized("UTIL_BACKKEY_QUIT_WIN_TEXT") + Localized("ERROR_TITLE");
                        info.errorNum = "503";
                      }));

}  // namespace
}  // namespace velumen
