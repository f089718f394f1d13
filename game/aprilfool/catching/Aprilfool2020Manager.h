/*
 * Declares the component that steers one minigame from screen to screen, with its views linked by
 * name. StartMiniGame and EndMainGame are the two turns into and out of a run.
 */
#pragma once

#include "game/aprilfool/catching/Aprilfool2020Main.h"
#include "game/aprilfool/kit/AfCharaChooser.h"
#include "game/aprilfool/kit/AfMiniGameControllerBase.h"
#include "game/aprilfool/kit/AfResultSheet.h"

namespace velumen {

/// The catch game of 2020: choose, run, result.
class Aprilfool2020Manager : public AfMiniGameControllerBase {
 public:
  void StartMiniGame(CharaId chosen);
  void EndMainGame(CatchRun::Score score);

 private:
  void InitController() override;
  void ShowTop();
  Task Report(int score);
  void GoTitle();

  Link<AfCharaChooser> top{this, "top"};
  Link<Aprilfool2020Main> main{this, "main"};
  Link<AfResultSheet> result{this, "result"};
  Link<Image> stamp{this, "stamp"};
  Links<Object> lines{this, "line"};
  Link<AfDigits> total{this, "total"};

  // Set by StartMiniGame, and needed by EndMainGame and Report.
  CharaId id{};
};

}  // namespace velumen
