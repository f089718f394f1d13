#pragma once

#include <optional>
#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/data/Ids.h"
#include "game/data/RewardInfo.h"
#include "game/data/tables/shops/ManaShopTables.h"
#include "game/shop/purchase/SaleWindow.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/dialogs/QxWindow.h"

namespace velumen {

class CellList;
class Image;
class Label;
class PresentItem;
class QxTabButton;
class QxWebView;

/// Where the stone shop's windows open, so that they go with it.
Ref<Object> ShopWindows();
/// False, and the player is told, if a sale with this end is over within a second. It may have none.
bool CheckItemDate(DateTime end);
bool HasEnded(DateTime sale_end);
void OpenProductOutLimitWindow();

/// The last look before the store takes over: what it is, what is in it, until when, and the price.
class PaidConfirmation : public ShopDialog {
 protected:
  /// Empty texts, no rewards and no period are left out.
  void Confirm(const ManaShopTable::Info& product, const std::string& stones, RewardGroupId rewards,
               std::optional<SaleWindow> period);
  virtual void Buy() = 0;
  enum class AfterFailure { Close, Stay };
  /// Hands over to the store. `delivered` comes when the player has read that the goods have come.
  void Purchase(AfterFailure after_failure, Callback<> delivered = {});

  Link<Image> picture{this, "picture"};
  Link<Object> detailButton{this, "detailButton"};
  ManaShopTable::Info info;

 private:
  void OtherDatailButton();
  void OnTransactionButton();

  Link<Label> productName{this, "productName"}, stonesText{this, "stones"}, price{this, "price"};
  Link<Label> periodText{this, "period"};
  Link<CellList> contents{this, "contents"};
  Operation buy{this, "Buy", &PaidConfirmation::Buy};
  Operation detail{this, "Detail", &PaidConfirmation::OtherDatailButton};
  Operation law{this, "Law", &PaidConfirmation::OnTransactionButton};
};

/// For stones.
class PurchaseCheck : public PaidConfirmation {
 public:
  void Init(const ManaShopTable::Info& product, const std::string& picture_name);

 private:
  void Buy() override;
};

class ManaShopPassesConfirmationWindow : public PaidConfirmation {
 public:
  void Init(const ManaShopTable::Info& pass);

 private:
  void Buy() override;
};

/// For packs and special products. It stays open when the purchase fails.
class RankPackConfirmationWindow : public PaidConfirmation {
 public:
  void Init(int id);
  void InitSpecial(int id);

 private:
  void Buy() override;
  DateTime sale_end;
};

/// One of the things that come with a product.
class ManaBonusItem : public Component {
 public:
  void Show(const RewardInfo& reward);

 private:
  Link<PresentItem> icon{this, "icon"};
  Link<Label> itemName{this, "itemName"}, itemDescription{this, "itemDescription"};
};

class ManaBonusList : public ShopDialog {
 public:
  void Initialize(RewardGroupId group);

 private:
  Link<CellList> contents{this, "contents"};
};

/// What is in a pack, and its page.
class RankPackDetail : public QxWindow {
 public:
  void Init(int id);

 private:
  void ShowPage(int page);

  Links<QxTabButton> tabs{this, "packTab"};
  Link<CellList> contents{this, "contents"};
  Link<QxWebView> webView{this, "webView"};
  Operation show_page{this, "ShowPage", &RankPackDetail::ShowPage};
  std::string html_name;
};

}  // namespace velumen
