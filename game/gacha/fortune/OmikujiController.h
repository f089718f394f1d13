#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/shops/GachaInfo.h"

namespace velumen {

class Image;
class Sprite;

/// The fortune slip (omikuji) that some draws bring: a chest stirs and opens, the slip rises from it, and a
/// window tells its presents.
class OmikujiController : public Component {
 public:
  /// Does nothing if the last draw brought none.
  void Init();

 private:
  Task Show(GachaInfo::LotteryReward reward);
  Tween PlayParticle(Object& effect, const Sprite& piece, int grade);

  Link<Object> curtain{this, "curtain"};
  TemplateLink effect_template{this, "effect"};
  PictureList chest_pictures{this, "chestPictures"};
};

}  // namespace velumen
