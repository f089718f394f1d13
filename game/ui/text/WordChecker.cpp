/*
 * Decides whether a text that a player typed may be used, and shows the reason if not.
 * `CheckAlertWords` asks the two narrower checks in turn, first for signs, then for refused words,
 * and last whether the text is empty. The first reason found is the one shown.
 */
#include "game/ui/text/WordChecker.h"

#include <unicode/uchar.h>

#include "engine/Engine.h"
#include "engine/assets/BuiltIn.h"
#include "engine/values/Strings.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"

namespace velumen::WordChecker {
namespace {

// The blank, the quote and the backslash near the end belong to the set. All are single bytes in
// UTF-8, so searching byte by byte cannot hit the middle of a longer character.
constexpr std::string_view cantUseLetters = R"(()#$%&!?/.,-;:_][}{@" \)";

// Goes by whole characters and not by bytes, so letters beyond ASCII are made small too.
std::string InSmallLetters(std::string_view text) {
  std::string small;
  for (const char32_t character : ToCharacters(text)) AppendCharacter(small, u_tolower(character));
  return small;
}

const char* PromptKey(TextType type) {
  switch (type) {
    case TextType::FirstName:
    case TextType::LastName:
      return "UTIL_WORD_CHECKER_ENTER_NAME_TEXT";
    case TextType::NickName:
      return "UTIL_WORD_CHECKER_ENTER_NICKNAME_TEXT";
    case TextType::Hitokoto:
      return "UTIL_WORD_CHECKER_ENTER_MESSAGE_TEXT";
    case TextType::PartyName:
      return "UTIL_WORD_CHECKER_ENTER_PARTY_NAME_TEXT";
    case TextType::Password:
      return "UTIL_WORD_CHECKER_ENTER_PASSWORD_TEXT";
  }
  // Reached only by a value outside the enum; every named type returns above.
  return "UTIL_WORD_CHECKER_EMPTY_SLOT_ATTENTION";
}

}  // namespace

bool CheckCharacter(std::string_view text) { return text.find_first_of(cantUseLetters) != text.npos; }

bool CheckNGWords(std::string_view text) {
  const std::string small = InSmallLetters(text);
  // Without the list no word is refused.
  const Bytes list = Service<BuiltIn>().file("Other/ngword_name").value_or("");
  for (const std::string_view line : Split(list, '\n')) {
    // A line such as `abc,` with a carriage return behind it becomes `abc`. The word is found
    // inside longer ones too, and as only the player's text is made small, it has to stand in
    // small letters in the list.
    const std::string word = ReplaceAll(ReplaceAll(line, ",", ""), "\r", "");
    if (!word.empty() && Contains(small, word)) return true;  // an empty one is in every text
  }
  return false;
}

bool CheckAlertWords(std::string_view text, TextType type, Callback<> callback) {
  const char* reason = CheckCharacter(text) ? "UTIL_WORD_CHECKER_ALERT_WORD_ATTENTION"
                       : CheckNGWords(text) ? "UTIL_WORD_CHECKER_NG_WORD_ATTENTION"
                       : text.empty()       ? PromptKey(type)
                                            : nullptr;
  // With no reason there is no dialog, and `callback` is not called; the caller goes on by the
  // result.
  if (reason) ShowOkNotice(Localized(reason), std::move(callback));
  return reason;
}

}  // namespace velumen::WordChecker
