#pragma once

#include "engine/time/Routine.h"
#include "game/data/CookingKinds.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CookingGame;
class Image;

/// The window of the mini games: the cut-in, the first time's help, the cookware's game, and its stars.
class CookingAnimationController : public QxWindow {
 public:
  /// It is hidden from then on, until it is opened.
  Task Prepare(Cooktool tool);
  /// A `forced` rank takes the place of the game's own.
  Task Play(CookResult forced);
  CookResult Rank() const { return rank; }

 private:
  Task ShowResult();
  void OpenTutorial1();

  Link<Image> bgImage{this, "bgImage"};
  Link<Object> stage{this, "stage"};
  TemplateLink cutIn{this, "cutIn"}, resultEffect{this, "resultEffect"};

  Ref<CookingGame> game;
  Cooktool use_cooktool = Cooktool::All;
  CookResult rank = CookResult::None;
};

}  // namespace velumen
