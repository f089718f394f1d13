/*
 * Declares the view that shows one hunt and tells how it went: OnEnd when the run is over,
 * OnGiveUp when it is left from a pause. GameStart has to come first, as it creates the run that
 * the drawing reads.
 */
#pragma once

#include <optional>

#include "game/aprilfool/ghosts/GhostRun.h"
#include "game/aprilfool/kit/AfProps.h"

namespace velumen {

/// Shows a `GhostRun`. All that it has under way ends when it is hidden.
class Af2022MiniGameMainGameView : public Component {
 public:
  /// With whether the stage was cleared.
  Event<bool> OnEnd;
  Event<> OnGiveUp;
  // Empty until the first GameStart.
  std::optional<Aprilfool2022::GhostRun> run;

  void OnStep() override;
  void GameStart(CharaId id, AfStage stage);

 private:
  Routine Play();
  Routine CountDown();
  Routine ShowOutcome();
  void Draw();
  void DrawEnemy(const Aprilfool2022::EnemyInfo& enemy);
  void DrawHud();
  void React(const Aprilfool2022::GhostRun::Happening& happening);
  void OpenPauseWindow();

  Link<AfSpriteLayer> field{this, "field"};
  Link<AfSpriteLayer> hud{this, "hud"};
  Link<AfSpriteLayer> gauge{this, "gauge"};
  Link<Object> player{this, "player"};
  Link<Object> aura{this, "aura"};
  Link<Object> effects{this, "effects"};
  Link<Object> cut_in{this, "cutIn"};
  Link<AfPuppet> puppet{this, "puppet"};
  Link<AfPuppet> cut_in_puppet{this, "cutInPuppet"};
  Link<AfDragPad> pad{this, "pad"};
  Link<AfDigits> remaining{this, "remaining"};
  Link<AfBanner> banner{this, "banner"};
  Operation pause{this, "Pause", &Af2022MiniGameMainGameView::OpenPauseWindow};

  CharaId charaId{};
  // Starts on, which keeps OnStep away from `run` while there is none.
  bool pauseFlag = true;
  // Set by React when the boss goes down, and read by ShowOutcome.
  Vec2 boss_fell_at;
};

}  // namespace velumen
