#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "game/rovora/tables/RovoraIds.h"

namespace velumen {

class QxMiniKyara;

/// Where a beast stands on its shadow, with its head over the middle. The template is `BeastStand`.
class BeastStand : public Component {
 public:
  /// Its figure must be loaded: `BeastFigureFile`.
  void Show(BeastId id);
  void Clear();
  /// None while it is empty, or if the figure is missing.
  Ref<QxMiniKyara> Beast() const { return beast; }

  /// What hops and bobs; the shadow stays on the ground.
  Link<Object> body{this, "body"};

 private:
  Link<Object> shadow{this, "shadow"};
  Setting<float> figure_scale{this, "figureScale", 10};
  Ref<QxMiniKyara> beast;
};

}  // namespace velumen
