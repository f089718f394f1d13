#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/CookingKinds.h"

namespace velumen {

class Image;

/// One of the three mini games. Its template is the stage before the cookware's background.
class CookingGame : public Component {
 public:
  /// The caption and what is played with; until then there is only the cookware.
  void ShowControls();
  /// From the moment that the player may act until `rank` is known.
  virtual Task Play() = 0;

  CookResult rank = CookResult::None;
  /// The sparks that fly while it is played.
  Link<Object> lightEffect{this, "lightEffect"};
  Link<Object> controls{this, "controls"};

 protected:
  /// The game is over: the caption goes, the fire flares and the food hops.
  void Finish();

 private:
  Link<Object> caption{this, "caption"}, fire{this, "fire"}, food{this, "food"};
};

/// Frying pan and soup pot: a needle runs along a bar or round a dial, and a touch stops it.
class NeedleGame : public CookingGame {
 public:
  Task Play() override;

  Link<Object> tapScreenObj{this, "tapScreen"};

 private:
  void TapScreen();

  Link<Object> needle{this, "needle"};
  Setting<bool> has_dial{this, "hasDial"};
  Operation tap_screen{this, "TapScreen", &NeedleGame::TapScreen};

  Tween sweep;
};

}  // namespace velumen
