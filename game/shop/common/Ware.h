#pragma once

#include <string>
#include <vector>

#include "engine/draw/Image.h"
#include "engine/templates/Link.h"
#include "engine/text/Label.h"
#include "engine/time/Routine.h"
#include "game/data/Ids.h"
#include "game/data/RewardDisplay.h"
#include "game/data/RewardInfo.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/widgets/CountChooser.h"

namespace velumen {

class ChangeLine;

/// Something that is sold for items, as rows and windows show it.
struct Ware {
  static constexpr int kUnlimited = 99999999;

  std::string name, mini_description, description;
  DataManager::RewardSpriteNames icon;
  ItemID currency{};
  int price = 0;
  int left = kUnlimited;  ///< purchases

  bool IsLimited() const { return left < kUnlimited; }
  /// How many the player may buy and can pay for.
  int MostAffordable() const;
};

/// Several prizes have the picture of the set `set_id`; a single one its own.
DataManager::RewardSpriteNames WareIcon(const std::vector<RewardInfo>& rewards, int set_id);

/// A row of a shop. Its template is `<WareRow with="…">`.
class WareRow : public Component {
 protected:
  /// What is sold out or owned is greyed, takes no taps, and goes to the end of its list.
  void ShowWare(const Ware& ware, bool is_owned);
  virtual void OnItemIconButton() = 0;
  virtual void OnBuyButton() = 0;

  Link<Label> ItemDescription{this, "description"}, Date{this, "date"};

 private:
  Link<Image> paper{this, "paper"}, TukaIcon{this, "currency"};
  Link<PresentItem> ItemIcon{this, "icon"};
  Link<Label> ItemTitle{this, "title"}, ItemValue{this, "price"}, ItemNum{this, "left"};
  Link<QxButton> byButton{this, "buyButton"};
  Link<Object> curtain{this, "curtain"}, stamp{this, "stamp"};
  Setting<Color> closed_tint{this, "closedTint"};
  Operation buy{this, "Buy", &WareRow::OnBuyButton};
};

/// A window about one ware: first its description, or at once how many to buy and what that costs. Its
/// template is `<WareSheet with="…">`.
class WareSheet : public ShopDialog {
 protected:
  void ShowDetail(const Ware& shown);
  /// `most`: how many can be bought; with 0 the button is unlit. `have_key` says what is held.
  void ShowPurchase(const Ware& shown, int most, bool has_chooser, const char* have_key);
  int Count() const;
  virtual void CountChanged();
  virtual void OnOkButton() = 0;

  Link<Object> gains{this, "gains"};
  Link<Label> period{this, "period"};
  Ware ware;

 private:
  void ShowHead(const Ware& shown, bool is_purchase);

  Link<PresentItem> icon{this, "icon"};
  Link<Label> title{this, "wareName"}, description{this, "description"}, left{this, "left"},
      total{this, "total"};
  Link<Image> currency{this, "currency"};
  Link<CountChooser> chooser{this, "chooser"};
  Link<ChangeLine> held{this, "held"}, paid{this, "paid"}, free{this, "free"};
  Link<QxButton> okButton{this, "okButton"};
  Operation count_changed{this, "CountChanged", &WareSheet::CountChanged};
  Operation ok{this, "Ok", &WareSheet::OnOkButton};
  std::string held_caption;
};

}  // namespace velumen
