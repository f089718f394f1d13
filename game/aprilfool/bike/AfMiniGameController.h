/*
 * Declares the controller that owns the flow between the chooser, the ride and the result, and
 * holds what must outlast a single ride.
 */
#pragma once

#include "game/aprilfool/bike/AfMiniGameMainGameView.h"
#include "game/aprilfool/kit/AfCharaChooser.h"
#include "game/aprilfool/kit/AfMiniGameControllerBase.h"
#include "game/aprilfool/kit/AfResultSheet.h"

namespace velumen {

/// The air-bike run of 2021: choose, ride, result.
class AfMiniGameController : public AfMiniGameControllerBase {
 public:
  void Init() override;
  void GoMainGame(CharaId chosen);
  void GoResult(int score) { Start(Report(score)); }

 private:
  Task FetchHighScore();
  void InitController() override;
  void GoTitle();
  Task Report(int score);
  Task Retry();

  Link<AfCharaChooser> titleView{this, "titleView"};
  Link<AfMiniGameMainGameView> mainGameView{this, "mainGameView"};
  Link<AfResultSheet> resultView{this, "resultView"};
  Link<Image> rankImage{this, "rank"};
  Link<AfDigits> total{this, "total"};

  // From the server at the start, then raised by `Report` when the server confirms a record.
  int highScore = 0;
  // Set by `GoMainGame`; `Report` and `GoTitle` rely on it later.
  CharaId id = CharaId::none;
};

}  // namespace velumen
