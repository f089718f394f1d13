#pragma once

#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CanvasGroup;
class CellList;
class Image;
class Label;
class PageDots;
class StallButton;

/// The prizes of the last draw jump out of their lids.
class BoxGachaResultWindow : public QxWindow {
 public:
  /// Again for each further draw; `count` is how many were asked for.
  void Init(int count);
  /// The player wants so many more.
  Event<int> OnOneMore;

 private:
  void SetBoxGachaCount(int drawn);
  void PopOut(const Sequence& all, const Ref<Object>& cell, bool is_special, float delay);
  void OnTouchScreen() { sequence.Complete(); }
  void OneMoreButton() { OnOneMore.Fire(gacha_count); }

  Link<Image> bgImage{this, "bgImage"};
  Link<Object> content{this, "prizes"}, touchScreen{this, "touchScreen"};
  Link<Label> myPieceCountText{this, "myPieceCountText"};
  Link<StallButton> oneMoreButton{this, "oneMoreButton"};
  TemplateLink prizeRow{this, "prizeRow"}, prizeCell{this, "prizeCell"};
  TemplateLink normalParticle{this, "normalParticle"}, rareParticle{this, "rareParticle"};
  Operation on_touch{this, "OnTouchScreen", &BoxGachaResultWindow::OnTouchScreen};
  Operation one_more{this, "OneMoreButton", &BoxGachaResultWindow::OneMoreButton};
  Tween sequence;
  int gacha_count = 0;  // of the next draw
};

/// What each box of the event holds.
class BoxGachaContentConfirmationWindow : public QxWindow {
 public:
  void Init();

 private:
  void SetArrow();
  void SetItem(int gacha_id);
  void OnArrowButton(int step);

  Link<CanvasGroup> windowCanvasGroup{this, "page"};
  Link<CellList> itemList{this, "itemList"};
  Link<Image> boxTitleImage{this, "boxTitleImage"};
  Link<Label> allBoxCounttext{this, "allBoxCountText"};
  Link<Label> BoxTitleText{this, "BoxTitleText"}, remainingCountText{this, "remainingCountText"};
  Link<Object> leftArrow{this, "leftArrow"}, rightArrow{this, "rightArrow"};
  Link<PageDots> points{this, "points"};
  Operation on_arrow{this, "OnArrowButton", &BoxGachaContentConfirmationWindow::OnArrowButton};
  int nowBoxCount = 0;
};

}  // namespace velumen
