#pragma once

#include <string>
#include <string_view>

#include "game/ui/dialogs/ErrorWinInfo.h"

namespace velumen {

// The forms of message box that the home scene has.

/// Also for a tap beside the box.
enum class BackKey { DoesNothing, Closes };

/// A quiet button that closes it. `HomeNotice` gives the record, for whoever changes something in it.
ErrorWinInfo HomeNotice(std::string text, WinTitleBackColor title = WinTitleBackColor::blue,
                        BackKey back_key = BackKey::Closes);
/// A lit "OK" that goes on.
ErrorWinInfo HomeGoOn(std::string text, Callback<> ok, BackKey back_key);
void Show(const ErrorWinInfo& dialog);

/// Something is full: cancel, or go where room can be made.
void AskToMakeRoom(std::string_view text_key, std::string_view go_key, Callback<> go, BackKey back_key);

}  // namespace velumen
