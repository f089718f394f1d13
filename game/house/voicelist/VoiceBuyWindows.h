#pragma once

#include <vector>

#include "game/data/Ids.h"
#include "game/data/tables/shops/ItemShopTables.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class ChangeLine;
class Image;
class Label;
class PresentItem;
class QxButton;

/// Buys one voice for tickets, or says that they are too few.
class VoiceBuyWindow : public QxWindow {
 public:
  /// Opens it. `bought` comes with the answer.
  void Init(PhonographId voice, Callback<> bought);

 private:
  void OnOkButto();

  Link<PresentItem> itemIcon{this, "item"};
  Link<Label> title{this, "title"}, confirmText{this, "detail"}, notBuyPrice{this, "tooFew"};
  Link<ChangeLine> tickets{this, "held"};
  Link<Object> okButton{this, "okButton"}, cancelButton{this, "cancelButton"},
      closeButton{this, "leaveButton"};
  Operation ok{this, "OnOkButto", &VoiceBuyWindow::OnOkButto};

  PhonographId id{};
  Callback<> callback;
};

/// Buys the pack of voices that one belongs to, from the voice list or the item shop.
class PackVoiceBuyWindow : public QxWindow {
 public:
  /// Opens it. `bought` comes when the player has closed the dialog that says so; the shop's dialog also
  /// leads to the voice player.
  void Init(PhonographId voice, bool from_item_shop, Callback<> bought, Callback<> closed = {});

  static std::vector<PhonographId> GetPackContentList(PhonographId voice);

 private:
  void OnOkButto();

  Link<Image> itemIcon{this, "setIcon"};
  Link<Label> titleText{this, "setName"}, priceText{this, "price"};
  Link<ChangeLine> tickets{this, "held"};
  Link<CellList> contentLoop{this, "packVoices"};
  Link<QxButton> okButton{this, "okButton"};
  Operation ok{this, "OnOkButto", &PackVoiceBuyWindow::OnOkButto};

  ItemShopTable::Info set;
  Callback<> apiCallback;
  bool isItemShop = false;
};

}  // namespace velumen
