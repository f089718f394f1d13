#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class BoxGachaResultWindow;
class CellList;
class Label;
class PresentItem;
class StallButton;
struct BoxContents;

/// The stall of the boxes: pieces are spent on draws from a stock that only shrinks.
class EventBoxGachaController : public Component {
 public:
  /// Shows the box as it stands now.
  void InitEventBoxGacha();
  /// Asks, draws, and shows the prizes: in the result window if that is open.
  void OpenConfirmWindow(int count);

  /// Of the current box, with the pieces that the player holds.
  static int PossibleDraws();

 private:
  void SetItem(const BoxContents& box);
  void ShowLids(const BoxContents& box);
  void OpenResultWindow(int count);
  void OnOneGachaButton() { OpenConfirmWindow(1); }
  void OnMultiGachaButton() { OpenConfirmWindow(PossibleDraws()); }
  void OnConfirmationButton();
  void OnResetButton();
  void ResetBoxGacha();
  void OnBackButton();

  Link<CellList> itemList{this, "itemList"};
  Link<Label> pieceNameText{this, "pieceNameText"}, piecePossessionText{this, "piecePossessionText"};
  Link<Label> limitTimeText{this, "limitTimeText"};
  Link<Label> BoxTitleText{this, "BoxTitleText"}, remainingCountText{this, "remainingCountText"};
  Link<PresentItem> bestPrize{this, "bestPrize"};
  Link<Object> lids{this, "lids"};
  TemplateLink lid{this, "lid"};
  Link<StallButton> oneButton{this, "oneGachaButton"}, multiButton{this, "multiGachaButton"};
  Link<StallButton> resetButton{this, "resetButton"};
  Operation on_one{this, "OnOneGachaButton", &EventBoxGachaController::OnOneGachaButton};
  Operation on_multi{this, "OnMultiGachaButton", &EventBoxGachaController::OnMultiGachaButton};
  Operation on_contents{this, "OnConfirmationButton", &EventBoxGachaController::OnConfirmationButton};
  Operation on_reset{this, "OnResetButton", &EventBoxGachaController::OnResetButton};
  Operation on_back{this, "OnBackButton", &EventBoxGachaController::OnBackButton};
  Ref<BoxGachaResultWindow> resultWindow;
};

}  // namespace velumen
