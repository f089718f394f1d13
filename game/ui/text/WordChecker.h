#pragma once

#include <string_view>

#include "engine/objects/Callback.h"

/// What a player may not write into a name, a comment or a password.
namespace velumen::WordChecker {

/// `Hitokoto` is the one-line comment of the profile.
enum class TextType { FirstName, LastName, NickName, Hitokoto, PartyName, Password };

/// Gives true if the text is refused or empty. A dialog says why then, and `callback` comes when it is
/// closed.
bool CheckAlertWords(std::string_view text, TextType type, Callback<> callback = {});

/// Whether it holds a blank or one of the signs that are not allowed.
bool CheckCharacter(std::string_view text);
/// Whether it holds a word of the list of refused ("no good") words, in small or capital letters.
bool CheckNGWords(std::string_view text);

}  // namespace velumen::WordChecker
