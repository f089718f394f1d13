/*
 * Shows a ware as a row in a list or as a sheet about it, and works out how many the player can
 * pay for. A row derives its look from two facts: whether the ware is owned and whether any are
 * left. A sheet starts with ShowDetail or ShowPurchase; both go through ShowHead, which stores the
 * ware that later steps read. In a purchase, CountChanged recomputes the total and the balances
 * from that ware and the chooser's value.
 */
#include "game/shop/common/Ware.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/CharaId.h"
#include "game/data/RewardType.h"
#include "game/data/player/shops/Stones.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/widgets/CountChooser.h"

namespace velumen {

// With 100 held, a price of 30 and 5 left, 100 / 30 gives 3, so the answer is 3. The test for
// price 0 also prevents a division by zero.
int Ware::MostAffordable() const { return price > 0 ? std::min(left, Spendable(currency) / price) : left; }

DataManager::RewardSpriteNames WareIcon(const std::vector<RewardInfo>& rewards, int set_id) {
  // An empty list gets the set's picture too.
  if (rewards.size() != 1) return {Util::Named(Util::item_set_icon, set_id)};
  if (rewards[0].type != RewardType::phonograph_voice)
    return DataManager::GetRewardInfoSpriteNames(rewards[0]);
  // A voice's icon is named after its speaker, so the character is looked up first.
  const CharaId speaker = DataManager::character_voice_table().GetInfo(PhonographId{rewards[0].id}).id;
  return {Util::Named(Util::item_shop_voice_icon, speaker)};
}

void WareRow::ShowWare(const Ware& ware, bool is_owned) {
  // Owned and sold-out rows are both closed, but the stamp and the missing buy button mark the
  // owned ones alone.
  const bool is_closed = is_owned || ware.left == 0;
  ItemTitle->SetText(ware.name);
  ItemDescription->SetText(ware.mini_description);
  ItemIcon->Init(ware.icon, 0);
  ItemIcon->thisbutton->OnClick.Replace(this, [this] { OnItemIconButton(); });
  ShowPicture(TukaIcon, DataManager::GetItemSpriteFileName(ware.currency));
  ItemValue->SetText(Util::Get3DigitSring(ware.price));
  ItemNum->SetText(ware.IsLimited() && !is_owned ? Localized("SHOP_LEFT", ware.left) : "");

  paper->SetColor(is_closed ? *closed_tint : Color{1, 1, 1, 1});
  byButton->Node().SetActive(!is_owned);
  LightButton(byButton, !is_closed);
  curtain->SetActive(is_closed);
  stamp->SetActive(is_owned);
  Date->Node().SetActive(!is_closed);
  if (is_closed) Node().SetSiblingIndex(-1);
}

void WareSheet::ShowHead(const Ware& shown, bool is_purchase) {
  // The copy must be made first: the lines below, CountChanged and the OK handlers of derived
  // sheets read `ware`, not `shown`.
  ware = shown;
  icon->Init(ware.icon, 0);
  icon->DontTap();
  title->SetText(ware.name);
  left->SetText(ware.IsLimited() ? Localized("SHOP_LEFT", ware.left) : "");
  ShowPicture(currency, DataManager::GetItemSpriteFileName(ware.currency));
  total->SetText(Util::Get3DigitSring(ware.price));
  description->SetText(ware.description);
  description->Node().SetActive(!is_purchase);
  held->Node().SetActive(is_purchase);
  // The split into paid and free stones appears just when the purchase is made with mana_ishi.
  paid->Node().SetActive(is_purchase && ware.currency == Util::mana_ishi);
  free->Node().SetActive(is_purchase && ware.currency == Util::mana_ishi);
}

void WareSheet::ShowDetail(const Ware& shown) {
  ShowHead(shown, false);
  FitToBody();
}

void WareSheet::ShowPurchase(const Ware& shown, int most, bool has_chooser, const char* have_key) {
  ShowHead(shown, true);
  held_caption = Localized(have_key, DataManager::item_table().GetInfo(ware.currency).name);
  chooser->Node().SetActive(has_chooser);
  // Without a chooser the range is 1 to 1, so Count gives 1 whatever `most` is; `most` then merely
  // decides whether the button is lit.
  chooser->SetRange(1, has_chooser ? most : 1);
  // The suffix is the stock, not the affordable number: with 5 left and money for 3 it reads "/5".
  chooser->SetSuffix(ware.IsLimited() ? Format("/{0}", ware.left) : "");
  LightButton(okButton, most >= 1);
  // Fills the total and the balances for the starting count. It is virtual, so whatever a derived
  // sheet updates there must be ready by now.
  CountChanged();
  FitToBody();
}

int WareSheet::Count() const { return chooser->Value(); }

void WareSheet::CountChanged() {
  const int cost = Count() * ware.price, has = Spendable(ware.currency);
  total->SetText(Util::Get3DigitSring(cost));
  // The balance stops at 0: with 100 held and a cost of 120 it shows 0, not -20.
  held->Show(held_caption, ware.currency, has, std::max(0, has - cost));
  const Stones before = Stones::Held(), after = before.After(cost);
  paid->Show(Localized("SHOP_STONES_PAID"), before.paid, after.paid);
  free->Show(Localized("SHOP_STONES_FREE"), before.free, after.free);
}

}  // namespace velumen
