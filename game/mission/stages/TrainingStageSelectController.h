#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"
#include "game/data/Ids.h"

namespace velumen {

class Label;
class QxTabButton;

class StageSelectController;

/// The part of the mission area in which the stage of a battle against a rival is chosen: the main stages
/// under tab 1, the special ones under tab 2, each in a ring of pages.
class TrainingStageSelectController : public Component {
 public:
  /// Opens the tab and the page that the return record names. The chance stage is 0 for none.
  void InitTrainingStageSelect(MissionStageId chanceStageId);
  void ResetChanceStage();
  /// Also the return record's place in the mission area.
  void ResetTrainingStage();

 private:
  using Pages = std::vector<Ref<StageSelectController>>;

  void DestroyPages();
  void CreatePages(MissionStageId chanceStageId);
  void ClickTab(int tab);
  void Turn(int by);
  void ShowPage();
  Routine CountDownChance(MissionStageId chanceStageId);
  void OpenTutorial();
  Routine ReviewFirstBattle();
  void AnnounceWhatOpened();

  Links<Object> stageBgImages{this, "backdrop"};
  Links<Object> arrows{this, "pageArrow"};
  Links<QxTabButton> tabButtons{this, "stageTab"};
  Link<Object> selectParentObject{this, "pages"}, specialTabMaskObj{this, "specialMask"},
      chanceStageObject{this, "chance"};
  Link<Label> chanceStageTimeText{this, "chanceTime"};
  Operation click_tab{this, "ClickTab", &TrainingStageSelectController::ClickTab};
  Operation turn{this, "Turn", &TrainingStageSelectController::Turn};

  std::array<Pages, 2> pages;  ///< of each tab
  int initActualTab = 0;       ///< 0 while none is shown
  int centred = 0;
  Running countdown;
};

}  // namespace velumen
