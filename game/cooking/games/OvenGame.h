#pragma once

#include <optional>

#include "engine/draw/Texture.h"
#include "game/cooking/games/CookingGame.h"
#include "game/cooking/rules/Tracing.h"

namespace velumen {

class Label;

/// The oven: ten seconds to trace a ring and one of three figures on the pie.
class OvenGame : public CookingGame {
 public:
  void Build() override;
  void OnFrame() override;
  Task Play() override;

 private:
  /// The drawing's own units are the sheet's pixels.
  Link<Image> drawing{this, "drawing"};
  Link<Image> figure{this, "figure"}, countDownImg{this, "countDownImg"},
      countDownRing{this, "countDownRing"};
  Link<Object> countDown{this, "countDown"};
  Link<Label> debugText{this, "debugText"};
  Setting<Color> lineColor{this, "lineColor"};

  std::optional<Tracing> tracing;
  SharedTexture mTexture;
  bool is_open = false;
};

}  // namespace velumen
