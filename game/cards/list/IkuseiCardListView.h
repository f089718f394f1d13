#pragma once

#include <string>

#include "game/cards/data/IkuseiCardInfo.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CardListBar;
class CellList;
class IkuseiCardContent;

/// A full-screen window with the cards that `IkuData()` lists in the current view. The window that shows them
/// is made of it, sets the view first, and says what a tap does:
///
///     <IkuseiCardListView with="PartnerWakareWindow" title="KEY" listMargin="0 160 0 120"> …
///     </IkuseiCardListView>
class IkuseiCardListView : public Component {
 public:
  using CardAction = Callback<IkuseiCardInfo>;

  /// The back button runs `closeCallback` and destroys the window, or with the last flag only runs it.
  void Init(CardAction cardClick, CardAction longClickCard, Callback<> closeCallback,
            bool showCharacterCountText = true, Callback<> redrawSortCallback = {},
            bool doCloseCallbackWithoutCloseWin = false);
  void Open(Callback<> callback = {});
  /// With `needRefresh` the rows are taken anew, else only their marks are. The list keeps its place.
  void RedrawContentLoop(bool needRefresh);
  /// Runs the `closeCallback` first.
  void Close(Callback<> callback = {}, bool isDestroy = true);

  /// Scrolls to it if need be. None if the card is not listed.
  Ref<IkuseiCardContent> BringIntoView(int rowId);

  static void OpenCancelScenarioExitWin();
  static void OpenScenarioBanCardWin(const std::string& name);

  /// List and bar, for a window that has other pages too.
  Link<Object> cardPage{this, "cardPage"};

 private:
  void Back();
  void RedrawBar();
  void ShowRows(bool keep_place);
  Ref<QxWindow> Window() const { return Node().Find<QxWindow>(); }

  Link<CellList> cards{this, "cards"};
  Link<CardListBar> bar{this, "listBar"};
  Link<Object> noHaveCharaTextObj{this, "noCards"};
  Link<Object> noRefinedCharaTextObj{this, "noMatch"};
  Operation back{this, "Back", &IkuseiCardListView::Back};

  std::vector<CardAction> cardButtonAction;
  Callback<> on_close;
  bool shows_count = true;
  bool only_reports_back = false;
};

}  // namespace velumen
