#pragma once

#include "game/home/display/SimpleCardListContentLoopVertical.h"

namespace velumen {

class QxTabButton;
enum class ShiboriType : int;

/// The player's cards in a grid, with filter (refine), sort and count. Its owner says which cards, how they
/// are marked and what a click does. The filter is `library_shibori_info`, whose view the owner has set.
class SimpleCardListView : public Component {
 public:
  struct Setup {
    std::vector<ShiboriType> refineType;
    std::vector<SortType> sortType;
    bool isOtherChara = false;  ///< the filter offers the supporting characters too
    std::function<std::vector<IkuseiCardInfo>()> getDisplayCardList;
    std::function<std::string()> getDisplayCardCount;
    SimpleCardListContentLoopVertical::MarksFunc marks;
    Callback<IkuseiCardInfo> click, long_click;
    /// Where the filter's window opens.
    Ref<Object> popup_parent;
  };

  void Init(Setup to);
  /// With `needRefresh` the rows are taken anew and shown from the top; else only their marks are.
  void RefreshInfoList(bool needRefresh);

 private:
  /// At its filters (0) or its sorts (1).
  void OpenRefineAndSortWindow(int tab);
  void ChangeSortJun();
  void FilterChanged();
  void ShowFilter();

  Link<SimpleCardListContentLoopVertical> cardContentLoopVertical{this, "cards"};
  Link<QxTabButton> refineButton{this, "refineButton"};
  Link<Label> sortButtonText{this, "sortButtonText"};
  Link<Image> sortDirectionIcon{this, "sortDirectionButton"};
  PictureList sortSprite{this, "sortSprite"};
  OptionalLink<Label> characterCountText{this, "characterCountText"};
  OptionalLink<Object> noRefinedCharaTextObj{this, "noRefinedCharaTextObj"};
  OptionalLink<Object> noHaveCharaTextObj{this, "noHaveCharaTextObj"};
  Operation open_filter{this, "OpenRefineAndSortWindow", &SimpleCardListView::OpenRefineAndSortWindow};
  Operation turn_round{this, "ChangeSortJun", &SimpleCardListView::ChangeSortJun};

  Setup setup;
};

}  // namespace velumen
