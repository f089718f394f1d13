#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velumen {
enum class GenderId : int;
}

/// How texts from stories, tables and the server speak of the player.
namespace velumen::Util {

inline constexpr char nickname_code[] = "#NN#";
inline constexpr char lastname_code[] = "#LN#";
inline constexpr char firstname_code[] = "#FN#";
inline constexpr char gender_code_start[] = "<gender>";
inline constexpr char gender_code_end[] = "</gender>";

/// Fills in the player's names, for "#NN#" as for "<SelfNickName>", and the right "you".
std::string SelfNameTransForm(std::string_view text);
/// For a text that `GetStringArray` has cut into pieces.
std::vector<std::string> SelfNameTransForm(std::span<const std::string> pieces);

/// Texts are written for a woman, "<gender>妳</gender>"; a man reads 你. Any other span stays as it is.
std::string ConvertGenderWord(std::string_view text);
/// Empty for a number that is neither.
std::string GetGenderString(GenderId gender);

}  // namespace velumen::Util
