#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "game/data/SharedWindows.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Dropdown;
class Label;
class ManaShopTabBase;
class QxTabButton;

/// The shop of mana stones, passes and packs: all that costs money. `OpenStoneShop` opens it, in the
/// `Overlay`; there is one at most.
class ManaShopController : public SingletonComponent<ManaShopController> {
 public:
  /// Asks for the birthday first, if the server does not know it.
  void ManaShopInit(ManaShopTabType tab);
  /// Fills the tab anew, with the stones' counts.
  void SetTab(ManaShopTabType tab);

  void OnPause(bool paused) override;

 private:
  void OpenProductList(ManaShopTabType tab);
  void Refill() { SetTab(ManaShopTabType::NotChange); }
  void ProductListCloseButton();
  void VariousTermsButton();
  void PurchaseHistoryButton();
  void RefreshButton();

  Link<QxWindow> ProductList{this, "ProductList"};
  Link<Label> YushoManaText{this, "paidStones"}, MushoManaText{this, "freeStones"};
  Links<QxTabButton> tabButton{this, "tab"};
  Links<ManaShopTabBase> pages{this, "page"};
  Operation set_tab{this, "SetTab", &ManaShopController::SetTab};
  Operation close{this, "CloseShop", &ManaShopController::ProductListCloseButton};
  Operation terms{this, "Terms", &ManaShopController::VariousTermsButton};
  Operation history{this, "History", &ManaShopController::PurchaseHistoryButton};
  Operation refresh{this, "Refresh", &ManaShopController::RefreshButton};
  ManaShopTabType currentTabType = ManaShopTabType::Normal;
};

/// The birthday, from which the server works out how much the player may spend.
class AgeVerification : public ShopDialog {
 public:
  void Init(Callback<> verified, Callback<> closed);

 private:
  void ChangeDayWithMonth();
  void AgeVerificationOKButton();

  Link<Dropdown> yearDropdown{this, "year"}, monthDropdown{this, "month"}, dayDropdown{this, "day"};
  Operation ok{this, "Ok", &AgeVerification::AgeVerificationOKButton};
  Callback<> on_verified;
};

/// What the player has bought for money, as the server lists it.
class PurchaseHistory : public QxWindow {
 public:
  void OpenAndAsk();

 private:
  Link<CellList> list{this, "list"};
};

}  // namespace velumen
