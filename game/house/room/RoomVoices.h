#pragma once

#include <string>
#include <vector>

#include "game/data/CharaId.h"

namespace velumen {

/// What a wizard answers to in his room. "Nade" is a stroke; `NoTap5m` comes after one minute.
enum class AccessType {
  TapOtherFoot = 1,
  TapFoot,
  Flick,
  NadeHead,
  NadeHand,
  NadeOtherFoot,
  NadeFoot,
  MaxZoom,
  NoTap5m,
  OverTap
};

struct RoomVoice {
  std::string name;
  bool isRikaidoUp = false;  ///< it raises understanding (rikaido)
};

/// His possible answers; one that fits two of the accesses stands there twice. Only the twins have a grown
/// form, and only the wizards have rooms: for all others there is none.
std::vector<RoomVoice> RoomVoicesFor(CharaId chara, bool adult, const std::vector<AccessType>& accesses);

}  // namespace velumen
