#pragma once

namespace velumen {

enum class RewardType : int {
  none = 0,
  item = 1,
  partnerKyara = 2,  ///< a partner card
  missionKyara = 3,  ///< a mini character
  exp = 5,
  stamina_limit_up = 6,
  background = 7,
  title = 8,
  phonograph_voice = 9,
  bgm = 10,
  special_illust = 11,
};

}  // namespace velumen
