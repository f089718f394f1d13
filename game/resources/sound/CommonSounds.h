#pragma once

#include <string>

namespace velumen {

/// The effects that many screens share. Templates name them as they are written here.
enum class CommonSE {
  none = 0,
  home_menu = 1,
  ikusei_kaishi = 2,  ///< a training run starts
  tap = 3,
  news_popup = 4,
  enter = 5,
  cancel = 6,
  tab_change = 7,
  gacha_enter = 8,
  item_get = 9,
  window_popup = 10,
  birthday_open = 11,
  global_menu = 12,
  af2022_tap_se = 13,
  af2022_enter_se = 14,
  af2022_cancel_se = 15,
  anniv3rd_logbo_tap_se = 16,
  af2023_cancel_se = 17,
  af2023_tap_se = 18,
  af2023_enter_se = 19,
};

/// The music that many screens share.
enum class CommonBGM {
  title,
  home,
  gacha,
  mission,
  kunren,   ///< sparring
  yakusai,  ///< the Disaster
  result,
  ikuseistart,  ///< setting out on a training run
  central,
  north,
  east,
  west,
  south,
  cook,
  heion,  ///< calm
  dungeon,
};

/// Empty for `CommonSE::none`.
std::string FileName(CommonSE effect);
std::string FileName(CommonBGM music);

/// "tab_change" gives `CommonSE::tab_change`. Throws if there is no such effect.
CommonSE CommonSENamed(std::string_view name);

}  // namespace velumen
