#pragma once

#include "game/data/KuniType.h"
#include "game/resources/sound/CommonSounds.h"

namespace velumen {

/// The tune of a country; the central one's for what lies in none.
constexpr CommonBGM MusicOf(KuniType country) {
  switch (country) {
    case KuniType::north:
      return CommonBGM::north;
    case KuniType::east:
      return CommonBGM::east;
    case KuniType::west:
      return CommonBGM::west;
    case KuniType::south:
      return CommonBGM::south;
    default:
      return CommonBGM::central;
  }
}

}  // namespace velumen
