/*
 * Declares the controller that passes the player between the hunt's views. It holds the stage, the
 * character and the outcome from one view to the next, so the views need not know each other.
 */
#pragma once

#include "game/aprilfool/ghosts/Af2022MiniGameMainGameView.h"
#include "game/aprilfool/kit/AfCharaChooser.h"
#include "game/aprilfool/kit/AfMiniGameControllerBase.h"
#include "game/aprilfool/kit/AfResultSheet.h"
#include "game/aprilfool/kit/AfStageChooser.h"

namespace velumen {

/// The ghost hunt of 2022: stage, character, hunt, result. A run is reported when its result is left.
class Af2022MiniGameController : public AfMiniGameControllerBase {
 public:
  void OpenCharaSelect();
  void OpenMiniGameWindow(CharaId chosen);
  void OpenResult(bool cleared);

 private:
  void InitController() override;
  void InitViews();
  void OpenSetageSelect();
  void ShowStage(AfStage shown);
  Task ReportAndLeave(bool again);

  Link<AfStageChooser> stageSelectView{this, "stageSelectView"};
  Link<AfCharaChooser> characterSelectView{this, "characterSelectView"};
  Link<Af2022MiniGameMainGameView> mainGameView{this, "mainGameView"};
  Link<AfResultSheet> resultView{this, "resultView"};
  Link<Image> stairs{this, "stairs"};
  Link<Image> ghost{this, "ghost"};
  Link<Image> brolly{this, "brolly"};
  Link<Image> boss{this, "boss"};
  Link<Image> resultBanner{this, "resultBanner"};
  Link<Label> chosen_stage{this, "chosenStage"};
  Link<Label> played_stage{this, "playedStage"};

  // Follows ShowStage; read when the hunt, its result and the report are made.
  AfStage stage = AfStage::Easy;
  // Stays none until a character has been chosen or the character view has been left.
  CharaId charaId = CharaId::none;
  // Kept from OpenResult until ReportAndLeave sends it.
  bool isGameClear = false;
};

}  // namespace velumen
