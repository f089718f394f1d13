/*
 * Declares the stage dialog, whose whole view follows from two values: the stage being shown and
 * the access time. `Init` must set both before the first refresh, and paging afterwards changes
 * only the stage.
 */
#pragma once

#include "engine/values/DateTime.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class BingoSizeMark;
class CellList;
class Image;
class Label;
class PageDots;

/// Stage by stage: its cards, what opens it, and how far the player has come.
class BingoStageDetailWindow : public QxWindow {
 public:
  void Init(DateTime accessTime);

 private:
  void OnClickCursor(int step);
  void RefreshContent();
  void ShowStage();
  void ShowLastStage();
  /// Empty once the shown stage is open.
  std::string WhatOpensIt(bool is_last) const;

  Link<Label> titleText{this, "stageTitle"}, conditionsText{this, "conditionsText"};
  Link<Label> lastStageText{this, "lastStageText"};
  Link<Object> stageUiObj{this, "stageUi"}, lastStageUiObj{this, "lastStageUi"};
  Link<CellList> cardList{this, "cardList"};
  Link<Object> stageClearMaskObj{this, "stageClearMask"}, conditionsMaskObj{this, "conditionsMask"};
  Link<Image> clearStampImage{this, "clearStampImage"}, bingoStatusImage{this, "bingoStatusImage"};
  Link<BingoSizeMark> bingoImage{this, "bingoImage"};
  Link<Object> leftArrow{this, "leftArrow"}, rightArrow{this, "rightArrow"};
  Link<PageDots> carcelObj{this, "carcelObj"};
  Operation on_cursor{this, "OnClickCursor", &BingoStageDetailWindow::OnClickCursor};

  // Kept from `Init`, so that opening dates are judged against the same moment however long the
  // player pages about.
  DateTime accessTime;
  // A stage id, not a position in the list of stages. The 0 is only a placeholder until `Init`
  // puts in the player's current stage.
  int nowShowStageId = 0;
};

}  // namespace velumen
