/*
 * Declares the owner of the whole game flow, which holds the views for character, level and result
 * all the time but makes the battle view anew for each battle.
 */
#pragma once

#include "game/aprilfool/kit/AfCharaChooser.h"
#include "game/aprilfool/kit/AfMiniGameControllerBase.h"
#include "game/aprilfool/kit/AfResultSheet.h"
#include "game/aprilfool/kit/AfStageChooser.h"
#include "game/aprilfool/pirates/Af2023MainView.h"

namespace velumen {

/// The sea fight of 2023: character, level, battle, result.
class Af2023MiniGameController : public AfMiniGameControllerBase {
 public:
  void OpenStageSelectWindow(CharaId chosen);
  void OpenMiniGameWindow(AfStage stage);
  // Takes milliseconds, as the battle reports them.
  void ResultWindow(int clear_time);

 private:
  void InitController() override { Start(Prepare()); }
  Task Prepare();
  void OpenTitleWindow();
  void ShowStage(AfStage stage);
  Task ToMiniGameWindow(AfStage stage);
  Task ShowMiniGameClear(int clear_time);
  Task ToRetryGame();
  void OpenRecords();

  Link<Object> scenery{this, "scenery"};
  Link<Image> sky{this, "sky"};
  Link<Image> isles{this, "isles"};
  Link<AfCharaChooser> topView{this, "topView"};
  Link<AfStageChooser> stageSelectView{this, "stageSelectView"};
  Link<Image> captain{this, "captain"};
  Link<Label> hint{this, "hint"};
  Link<AfResultSheet> resultWindow{this, "resultWindow"};
  Link<Image> grade_image{this, "grade"};
  Link<Image> wreck{this, "wreck"};
  Link<Label> played_stage{this, "playedStage"};
  Link<AfDigits> clear_digits{this, "clearTime"};
  Operation open_records{this, "OpenRecords", &Af2023MiniGameController::OpenRecords};

  // Kept after a battle, so the first view opens again with the last choice.
  CharaId charaId = CharaId::none;
  // The level of the battle under way or just won, not the one the chooser has in front.
  AfStage stageId = AfStage::Easy;
  // Set only by OpenMiniGameWindow; it refers to a view that is gone after the battle.
  Ref<Af2023MainView> mainView;
};

}  // namespace velumen
