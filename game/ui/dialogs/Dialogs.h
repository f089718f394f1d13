#pragma once

#include <string>

#include "engine/objects/Callback.h"

namespace velumen {

struct ErrorWinInfo;

// The commonest message boxes. Texts are shown as they are given; an empty title is the usual one. For
// anything else fill an `ErrorWinInfo`.

/// One button that closes it, as the back key and a tap beside it do.
void ShowNotice(std::string text, Callback<> closed = {}, std::string title = {});

/// The same with a lit "OK".
void ShowOkNotice(std::string text, Callback<> closed = {});

/// Records to start from: that one, and one with the quiet plate and "close".
ErrorWinInfo OkNotice(std::string text, Callback<> closed = {});
ErrorWinInfo QuietNotice(std::string title, std::string text, Callback<> closed = {});

/// Cancel and OK. The back key and a tap beside it cancel.
void AskOkCancel(std::string text, Callback<> ok, Callback<> cancelled = {}, std::string title = {});

}  // namespace velumen
