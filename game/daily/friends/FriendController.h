#pragma once

#include "game/daily/CoveringWindow.h"
#include "game/daily/friends/FollowSort.h"

namespace velumen {

class CellList;
class FriendSearch;
class Label;
class QxTabButton;

/// The players whom this one follows, and the search for more. Taps on the rows wait in `FriendInfo`, and go
/// to the server when a tab is chosen or the window closes.
class FriendController : public CoveringWindow {
 private:
  enum class FriendTab { Follow, Search };

  void Init() override;
  void Opened() override;
  void InnerClose() override;
  void OpenTutorial();

  void TabButton(FriendTab tab);
  void FollowListCreate();
  void SortButton();
  void OrderButton();
  void ShowSorted();
  void SetFollowCount();

  Links<QxTabButton> tabs{this, "tab"};
  Link<Object> follow_page{this, "followPage"};
  Link<CellList> follow_list{this, "follows"};
  Link<Label> sortButtontext{this, "sortButton/label"};
  Link<Object> order_arrow{this, "orderArrow"};
  Link<FriendSearch> search_page{this, "searchPage"};
  Link<Label> follow_count_text{this, "followCount"};
  Operation tab_button{this, "TabButton", &FriendController::TabButton};
  Operation sort_button{this, "SortButton", &FriendController::SortButton};
  Operation order_button{this, "OrderButton", &FriendController::OrderButton};

  /// As they were when the page came up: one who is unfollowed stays in view, and can be followed again.
  FriendInfo::List followed;
  FollowSort CurrentSort = FollowSort::LastLogin;
  bool is_descending = false;
};

}  // namespace velumen
