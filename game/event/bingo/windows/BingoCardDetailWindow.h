/*
 * Lets the player page through bingo cards under two tabs and confirm a change to one of them. The
 * tab, arrow and confirm handlers are bound by name through `Operation` members. They share one
 * state, the card list of the chosen tab and an index into it.
 */
#pragma once

#include <vector>

#include "game/event/bingo/rules/BingoTables.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class BingoSizeMark;
class Label;
class PageDots;
class PresentItem;
class QxTabButton;

/// The cards that can be played next, of this stage and of the next. Once the main reward is won the player
/// can change to one of them.
class BingoCardDetailWindow : public QxWindow {
 public:
  void Init(Callback<> onChangeCardSelectInfo, DateTime accessTime);

 private:
  // Numbered from 1, so a zero value matches neither tab.
  enum class TabStatus { nowTab = 1, nextTab = 2 };
  using Card = EventBingoCardTable::Info;

  // Static, so the list depends on the tab and on shared game data, not on what the window shows.
  static std::vector<Card> GetBingoStageCardList(TabStatus tab);
  void SetMode(bool can_change);
  void OnClickStageTab(TabStatus tab);
  void OnClickCursor(int step);
  void RefreshBingoStage();
  void ShowField(const Card& card);
  void OnClickConfirm();
  void PostApi();

  Link<Object> windowRect{this, "windowObject"}, bingWindowRect{this, "bingWindowRect"},
      field{this, "cardField"};
  Link<QxTabButton> nowStageTab{this, "nowStageTab"}, nextStageTab{this, "nextStageTab"};
  Link<Object> leftArrow{this, "leftArrow"}, rightArrow{this, "rightArrow"};
  Link<Label> windowTitleText{this, "title"}, bingoTitleText{this, "bingoTitleText"};
  Link<Label> playCountText{this, "playCountText"}, infoText{this, "infoText"};
  Link<BingoSizeMark> bingoImage{this, "bingoImage"};
  Link<Object> mainRewardObj{this, "mainRewardObj"}, okButton{this, "okButton"};
  Link<PresentItem> mainReward{this, "mainReward"};
  Link<PageDots> carcelObj{this, "carcelObj"};
  TemplateLink contentImage{this, "contentImage"};
  Operation on_tab{this, "OnClickStageTab", &BingoCardDetailWindow::OnClickStageTab};
  Operation on_cursor{this, "OnClickCursor", &BingoCardDetailWindow::OnClickCursor};
  Operation on_confirm{this, "OnClickConfirm", &BingoCardDetailWindow::OnClickConfirm};

  Callback<> onChanged;
  std::vector<Card> cards;  // of the chosen tab
  // Position in `cards`, counted from 0. It has a meaning only for the list now held, and with an
  // empty list even 0 points at nothing.
  int nowCardIndex = 0;
};

}  // namespace velumen
