/*
 * Replaces placeholders in texts with the player's names and the fitting form of address.
 * SelfNameTransForm fills in the names first and calls ConvertGenderWord only if the result holds
 * a gender tag; names and gender come from the player's main info.
 */
#include "game/core/words/PlayerWords.h"

#include "engine/values/Strings.h"
#include "game/core/words/LocalizeKey.h"
#include "game/core/words/Texts.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/resources/language/Localized.h"

namespace velumen::Util {

std::string SelfNameTransForm(std::string_view text) {
  const PlayerMainInfo& player = DataManager::main_info();
  const struct {
    std::string_view short_code, long_code, name;
  } names[] = {{lastname_code, "<SelfLastName>", player.LastName},
               {firstname_code, "<SelfFirstName>", player.FirstName},
               {nickname_code, "<SelfNickName>", player.NickName}};

  // All short codes first, so that one inside a name stays as the player wrote it.
  std::string filled(text);
  for (const auto& each : names) filled = ReplaceAll(filled, each.short_code, each.long_code);
  for (const auto& each : names) filled = ReplaceAll(filled, each.long_code, each.name);
  return Contains(filled, gender_code_start) ? ConvertGenderWord(filled) : filled;
}

std::vector<std::string> SelfNameTransForm(std::span<const std::string> pieces) {
  // The pieces are joined first because a code may be cut in two between them, and the filled text
  // is then cut again.
  return GetStringArray(SelfNameTransForm(Join(pieces, "")));
}

std::string ConvertGenderWord(std::string_view text) {
  const std::string you_woman = Localized(LocalizeKey::TEXT_YOU_WOMAN);
  const bool is_man = DataManager::main_info().gender_id == GenderId::man;
  // Matches the whole span, tags included, around the woman's "you" in the current language. The
  // tags go for either gender; only the word differs.
  return ReplaceAll(text, gender_code_start + you_woman + gender_code_end,
                    is_man ? Localized(LocalizeKey::TEXT_YOU_MAN) : you_woman);
}

std::string GetGenderString(GenderId gender) {
  if (gender == GenderId::man) return Localized(LocalizeKey::TEXT_MAN);
  return gender == GenderId::women ? Localized(LocalizeKey::TEXT_WOMAN) : "";
}

}  // namespace velumen::Util
