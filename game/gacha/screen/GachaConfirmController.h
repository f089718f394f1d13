#pragma once

#include "game/gacha/rules/DrawCost.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class Image;
class Label;

/// Asks before a draw: its price, what the player has and will have. Short of stones, it leads to their shop.
class GachaConfirmController : public QxWindow {
 public:
  void Init(GachaId gacha, GachaButtonId button);

 private:
  void Arrange(const GachaTable::Info& gacha);
  void GachaOK();
  void OnTransactionButton();

  Link<Object> winRect{this, "windowObject"};
  Link<Image> titleBackImage{this, "titlePlate"};
  Link<Label> titleText{this, "title"};
  Link<Label> descriptionText{this, "description"};
  Link<Object> descriptionRed{this, "freeFirst"};
  Link<Object> stock{this, "stock"};
  Link<Object> held_line{this, "held"};
  Link<Object> after_line{this, "after"};
  Link<Object> offerPeriodnRect{this, "period"};
  Link<Label> offerPeriodnText{this, "periodText"};
  Link<Label> OKButtonText{this, "okButton/label"};
  Operation ok{this, "GachaOK", &GachaConfirmController::GachaOK};
  Operation law{this, "OnTransactionButton", &GachaConfirmController::OnTransactionButton};

  GachaId gacha_id{};
  GachaButtonId button_id{};
  DrawCost cost;
  /// As the window says. Stones that arrive while it is open must not turn its way to the shop into a draw.
  bool items_are_enough = false;
};

}  // namespace velumen
