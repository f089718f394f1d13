/*
 * Declares the catch game's view and the buttons that steer it. The buttons know nothing of the
 * game and just fire events, which the view turns into calls on its run.
 */
#pragma once

#include <optional>

#include "game/aprilfool/catching/CatchRun.h"
#include "game/aprilfool/kit/AfProps.h"

namespace velumen {

/// One half of the screen: while it is held the character runs that way.
class Aprilfool2020MoveButton : public Component, public PressHandler {
 public:
  Event<> OnDown, OnUp;
  void OnPointerDown(const PointerEvent&) override { OnDown.Fire(); }
  void OnPointerUp(const PointerEvent&) override { OnUp.Fire(); }
};

/// Shows a `CatchRun`.
class Aprilfool2020Main : public Component {
 public:
  Event<CatchRun::Score> OnEnd;
  Event<> OnGiveUp;
  // Empty until `Show`, which replaces any earlier run.
  std::optional<CatchRun> run;

  void Build() override;
  void OnStep() override;
  void Show(CharaId id);

 private:
  Routine Play(CharaId id);
  void Draw();
  void React(CatchRun::Kind kind);
  void ShowArrows(CatchRun::Direction held);
  void Pause();

  Link<AfSpriteLayer> items{this, "items"};
  Link<Object> catcher{this, "catcher"};
  Link<Object> basket{this, "basket"};
  Link<Object> dizzy{this, "dizzy"};
  Link<AfPuppet> puppet{this, "puppet"};
  Link<AfDigits> time{this, "time"};
  Link<AfDigits> score{this, "score"};
  Link<AfBanner> banner{this, "banner"};
  // Indexed by the number of a `Direction`, so the order of these objects matters.
  Links<Aprilfool2020MoveButton> moves{this, "move"};
  // Left first, then right.
  Links<Image> arrows{this, "arrow"};
  Operation pause{this, "Pause", &Aprilfool2020Main::Pause};

  // Set from the beginning, so that `OnStep` does not touch `run` before there is one.
  bool isPause = true;
};

}  // namespace velumen
