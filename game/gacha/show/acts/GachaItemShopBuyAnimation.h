#pragma once

#include "game/gacha/show/stage/GachaStage.h"

namespace velumen {

/// In place of the lift, before an SSR that was bought or won: a star crosses the night and bursts.
class GachaItemShopBuyAnimation : public GachaAct {
 public:
  Routine Play();

 private:
  Link<Object> star{this, "star"};
  Link<Object> rays{this, "rays"};
  TemplateLink burst{this, "burst"};
};

}  // namespace velumen
