#pragma once

#include "game/training/prep/spots/Spots.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Image;
class Label;
class QxButtonSlide;
class QxTabButton;
class QxWebView;

/// All about one training spot: its page, the best runs, the rewards for scores, and how much has been read.
/// Arrows and a swipe go on to the other spots.
class SpotDetailWindow : public QxWindow {
 public:
  enum class SpotDetailWindowTabType : int { SpotInfo, HiScore, Reward, Dokuha };

  /// Opens it; it destroys itself.
  void Init(const Spots::Spot& resinInfo);
  void ClickTab(SpotDetailWindowTabType tab, bool isUserInput);
  void ResinCursor(bool isRight);

  ResinId thisResinId{1};

 private:
  void SetInfo(const Spots::Spot& spot);
  void RankingChildSet();
  void RewardChildSet(const Spots::Spot& spot);
  void OnTab(int tab) { ClickTab(SpotDetailWindowTabType{tab}, true); }
  void OnCursor(int step) { ResinCursor(step > 0); }

  Link<Label> resinName{this, "resinName"};
  Link<Image> spotNameBack{this, "spotNameBack"}, resinImg{this, "resinImg"};
  PictureList spotNameBackSpr{this, "plates"};
  Links<Object> resinCursor{this, "cursor"}, pages{this, "tabPage"};
  Links<QxTabButton> wind_tab{this, "tab"};
  Link<QxButtonSlide> swipeButton{this, "swipeButton"};
  Link<QxWebView> web_view{this, "web_view"};
  Link<CellList> ranking{this, "ranking"}, rewards{this, "rewards"};
  Link<Label> allEpi{this, "allEpi"}, mainEpi{this, "mainEpi"}, subEpi{this, "subEpi"};
  Operation on_tab{this, "Tab", &SpotDetailWindow::OnTab};
  Operation on_cursor{this, "Cursor", &SpotDetailWindow::OnCursor};

  std::vector<ResinId> idList;
  SpotDetailWindowTabType selectedTabType{};
};

}  // namespace velumen
