#pragma once

#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/values/DateTime.h"
#include "game/data/player/shops/ManaShopPackInfo.h"
#include "game/data/tables/shops/ManaShopTables.h"

namespace velumen {

class Image;
class Label;
class QxButton;

/// What the wide cells of the stone shop have in common: a banner with a name, two lines, a price, a time.
class OfferBanner : public Component {
 protected:
  void ShowOffer(const std::string& banner, const std::string& product_name, const std::string& price_text);
  /// An empty one is not seen.
  void ShowTime(const std::string& text);
  /// It is dimmed, stamped, and takes no tap.
  void ShowEnded(bool sold_out);
  /// It only tells: it takes no tap, and its price is no button.
  void ShowHeld();
  virtual void Buy() = 0;
  virtual void Detail() = 0;

  Link<Label> firstLine{this, "firstLine"}, secondLine{this, "secondLine"};
  Link<Image> picture{this, "picture"};
  Link<QxButton> mainButton{this, "mainButton"};
  Link<Object> detailButton{this, "detailButton"};

 private:
  Link<Label> productName{this, "productName"}, price{this, "price"}, time{this, "time"};
  Link<Image> priceTag{this, "priceTag"}, stamp{this, "stamp"};
  Operation buy{this, "Buy", &OfferBanner::Buy};
  Operation detail{this, "Detail", &OfferBanner::Detail};
};

/// Stones with a limit or an end.
class ManaStoneSetWide : public OfferBanner {
 public:
  void Init(const ManaShopTable::Info& product);

 private:
  void Buy() override;
  void Detail() override;
  ManaShopTable::Info info;
};

/// Stones that are always there.
class ManaStoneSet : public Component {
 public:
  void Init(const ManaShopTable::Info& product);

 private:
  void ManaStoneButton();

  Link<Image> manaStoneKyara{this, "picture"};
  Link<Label> numText{this, "num"}, detailNumText{this, "detailNum"}, price{this, "price"};
  Operation buy{this, "Buy", &ManaStoneSet::ManaStoneButton};
  ManaShopTable::Info info;
};

/// A pass on sale, a pass that is held, or a special product.
class ManaShopPasses : public OfferBanner {
 public:
  void InitSalePassItem(const ManaShopTable::Info& product);
  void InitPurchasedPassItem(const ManaShopTable::Info& product);
  void InitSpecialItem(const ManaShopTable::Info& product);

 private:
  void ShowPass(const ManaShopTable::Info& product, bool shows_price);
  bool CanBuy() const;
  void Buy() override;
  void Detail() override;
  ManaShopTable::Info info;
};

/// A pack on offer, with the time that is left.
class ManaShopPackContent : public OfferBanner {
 public:
  void Init(const ManaShopPackInfo::Info& offer);

 private:
  Task CountDown(DateTime end);
  void Buy() override;
  void Detail() override;
  int manaShopId = 0;
};

/// Says after how many more days of play the next archive pack comes.
class NextPackContent : public Component {
 public:
  void Init(const NextPackInfo::ArchiveInfo& next);

 private:
  Link<Label> nextProductNameText{this, "productName"}, loginDaysText{this, "days"};
};

}  // namespace velumen
