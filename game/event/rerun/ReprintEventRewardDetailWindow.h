/*
 * Declares a window with two tabs, one for a list of rewards and one for a web page. Init has to
 * run before the tabs are used, because it stores the event from which the page's address is made.
 */
#pragma once

#include "game/data/Ids.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Image;
class Label;
class QxTabButton;
class QxWebView;

/// What an old event gives when it is played again, and whom it favours.
class ReprintEventRewardDetailWindow : public QxWindow {
 public:
  void Init(EventId replayed_event);

 private:
  // `point` lights the first tab button and `slayer` the second.
  enum class Tab { point, slayer };
  void ShowTab(Tab tab);

  // ShowTab uses indexes 0 and 1, so the layout needs two of them.
  Links<QxTabButton> tabButton{this, "detailTab"};
  Link<CellList> pointRewardList{this, "pointRewardList"};
  Link<Object> specialCardDetailWindow{this, "specialCardDetailWindow"};
  Link<QxWebView> specialCardWebView{this, "specialCardWebView"};
  Link<Image> logoImage{this, "logoImage"};
  Link<Object> reprintEventCount{this, "reprintEventCount"};
  Link<Label> reprintEventCountText{this, "reprintEventCountText"};
  Operation show_tab{this, "ShowTab", &ReprintEventRewardDetailWindow::ShowTab};
  // Kept after Init because the page is opened later, if at all.
  EventId replayedEeventId{};
};

}  // namespace velumen
