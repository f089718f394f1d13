#pragma once

#include "game/minichara/cells/MiniIcon.h"

namespace velumen {

class Particles;
class QxMiniKyara;

/// Where a mini character stands and moves, by its feet, in the sparks of its medal.
class MiniStand : public Component {
 public:
  /// The latest call wins, and one that changes nothing does nothing. `shown` comes also without a model.
  void Show(MissionCharaId id, MedalId medal = MedalId::none, Callback<> shown = {});
  /// None while it is empty.
  Ref<QxMiniKyara> Kyara() const { return kyara; }

 private:
  void ShowMedal(MedalId medal);

  Link<Object> feet{this, "feet"};
  Link<Object> shadow{this, "shadow"};
  Link<Particles> sparks{this, "sparks"};
  Setting<float> figure_scale{this, "figureScale", 12};
  /// A rival's medal has sparks of another colour.
  Setting<bool> rival{this, "rival", false};

  Ref<QxMiniKyara> kyara;
  MissionCharaId wanted = MissionCharaId::none;
  MedalId wanted_medal = MedalId::none;
};

}  // namespace velumen
