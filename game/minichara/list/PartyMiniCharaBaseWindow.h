#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Image;
class Label;
class MiniCharaContentLoopVertical;
class QxTabButton;

/// A list of mini characters under its bar: count, filter, sort and direction. It shows the rows of
/// `MiniCharaData()`. The piece `MiniListPanel` is one.
class PartyMiniCharaBaseWindow : public Component {
 public:
  /// The filter's window opens below `screen`.
  void Init(const Ref<Object>& screen, Callback<int> tapped, Callback<int> held);
  /// Filters and sorts anew, and shows that from the top.
  void Rebuild();
  /// The bar and the notes alone.
  void UpdateUI();

  Link<MiniCharaContentLoopVertical> contentLoop{this, "minis"};
  /// The player has chosen another sort; the list is not drawn anew yet.
  Event<> OnSortChanged;

 private:
  void Show();
  void OpenSearchWin(int tab_id);
  void OnOrderButton();

  Link<QxTabButton> filterButton{this, "filterButton"};
  Link<Label> searchButtonText{this, "sortCaption"};
  Link<Label> contentCountText{this, "count"};
  Link<Image> orderButtonImage{this, "orderButton"};
  /// For no mini character at all, and for none that fits.
  Links<Object> notMiniCharaText{this, "nobody"};
  Operation open_search{this, "OpenSearchWin", &PartyMiniCharaBaseWindow::OpenSearchWin};
  Operation turn_round{this, "OnOrderButton", &PartyMiniCharaBaseWindow::OnOrderButton};

  Ref<Object> detailsParent;
};

}  // namespace velumen
