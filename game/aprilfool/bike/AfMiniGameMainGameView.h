#pragma once

#include <optional>

#include "game/aprilfool/bike/BikeRun.h"
#include "game/aprilfool/kit/AfProps.h"

namespace velumen {

/// Shows a `BikeRun`. All that it has under way ends when it is hidden.
class AfMiniGameMainGameView : public Component {
 public:
  Event<int> OnEnd;
  Event<> OnGiveUp;
  std::optional<BikeRun> run;

  void OnStep() override;
  void Open(CharaId id, int best);

 private:
  Routine Play(CharaId id);
  /// With the character's call, unless that is `none`.
  Routine CountDown(CharaId caller);
  void SetStopped(bool on);
  void Draw();
  void DrawObstacle(const BikeRun::Obstacle& obstacle);
  void React(ObstacleType type);
  void Pause();

  Links<Object> scenery{this, "scenery"};
  Link<AfSpriteLayer> obstacles{this, "obstacles"};
  Link<AfSpriteLayer> birds{this, "birds"};
  Link<Object> player{this, "player"};
  Link<Object> effects{this, "effects"};
  Link<AfPuppet> puppet{this, "puppet"};
  Link<AfDragPad> pad{this, "pad"};
  Link<Image> hpImage{this, "fill"};
  Link<AfDigits> score{this, "score"};
  Link<AfDigits> high_score{this, "highScore"};
  Link<AfBanner> banner{this, "banner"};
  Operation pause{this, "Pause", &AfMiniGameMainGameView::Pause};

  bool stopFlag = true;
};

}  // namespace velumen
