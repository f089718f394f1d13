/*
 * Turns the shared effects and tunes into file names, and an effect's written name back into its
 * value. Both directions use the position in a table as the number of the enumerator, so a row put
 * in the middle of only one of the two shifts every sound after it.
 */
#include "game/resources/sound/CommonSounds.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace velumen {
namespace {

struct Effect {
  std::string_view name;
  std::string_view file;
};

// Both in the order of their enumeration.
constexpr auto kEffects = std::to_array<Effect>({
    {"none", ""},
    {"home_menu", "global_menu_se"},
    {"ikusei_kaishi", "ikusei_start_tap_se"},
    {"tap", "tap_se"},
    {"news_popup", "news_popup_se"},
    {"enter", "enter_se"},
    {"cancel", "cancel_se"},
    {"tab_change", "tab_change_se"},
    {"gacha_enter", "gacha_enter_se"},
    {"item_get", "item_get_se"},
    {"window_popup", "window_popup_se"},
    {"birthday_open", "loginbonus_birthday_se"},
    {"global_menu", "global_menu_se"},
    {"af2022_tap_se", "af_minigame_3rd_tap_se"},
    {"af2022_enter_se", "af_minigame_3rd_enter_se"},
    {"af2022_cancel_se", "af_minigame_3rd_cancel_se"},
    {"anniv3rd_logbo_tap_se", "3rdanniv_start_se"},
    {"af2023_cancel_se", "af_minigame_4th_cancel_se"},
    {"af2023_tap_se", "af_minigame_4th_tap_se"},
    {"af2023_enter_se", "af_minigame_4th_enter_se"},
});
constexpr std::array kMusic = {"title",  "home",        "gacha",   "mission", "kunren", "yakusai",
                               "result", "ikuseistart", "central", "north",   "east",   "west",
                               "south",  "cook",        "heion",   "dungeon"};

}  // namespace

// `tap` is 3 and row 3 holds "tap_se". A value beyond the table makes `at` throw.
std::string FileName(CommonSE effect) { return std::string(kEffects.at(static_cast<int>(effect)).file); }

// `home` is 1, which gives "home" and so "home_bgm".
std::string FileName(CommonBGM music) { return kMusic.at(static_cast<int>(music)) + std::string("_bgm"); }

CommonSE CommonSENamed(std::string_view name) {
  const auto found = std::ranges::find(kEffects, name, &Effect::name);
  if (found == kEffects.end()) throw std::invalid_argument("there is no effect '" + std::string(name) + "'");
  // The distance from the start is the enumerator: "tab_change" stands in row 7, and
  // `CommonSE::tab_change` is 7.
  return static_cast<CommonSE>(found - kEffects.begin());
}

}  // namespace velumen
