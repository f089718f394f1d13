#pragma once

#include "game/data/RewardInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;
class QxTabButton;
class ScrollView;

class PresentItem;

/// What the league's classes give: once for reaching them (tab 1), and at the end of each week (tab 2).
class LeagueItemWindow : public QxWindow {
 public:
  /// Also opens it.
  void CreateRankingItems();

 private:
  void OnTabButton(int tab);

  Link<ScrollView> scrollRect{this, "list"};
  Link<Object> attentionTextObj{this, "note"}, weeklyNote{this, "weeklyNote"};
  Links<QxTabButton> tabButtons{this, "leagueTab"};
  TemplateLink rankingItemObject{this, "row"};
  Operation choose_tab{this, "OnTabButton", &LeagueItemWindow::OnTabButton};
  int saveTabId = -1;
};

/// One class and its prizes.
class LeagueRewardItemsController : public Component {
 public:
  void CreateRankingItem(const RewardGroup& group, int sage_class, bool received);

 private:
  Link<Image> sageClassImage{this, "crown"};
  Link<Label> titleRankText{this, "classText"};
  Link<Object> itemParent{this, "prizes"};
  TemplateLink rewardItemController{this, "prize"};
};

class MissionRewardItemController : public Component {
 public:
  void Init(const RewardInfo& reward, bool received);

 private:
  Link<PresentItem> item{this, "item"};
  Link<Label> itemNameText{this, "itemName"};
  Link<Object> stampObj{this, "stamp"};
};

}  // namespace velumen
