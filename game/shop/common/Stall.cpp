/*
 * Draws the parts that shop screens share: the list with its notice for when it is empty, the
 * purse and the shop banners. A screen calls ClearedList, adds its rows to the returned content,
 * and calls ShowNotItemText last, because that counts the rows present. The purse and the banners
 * are filled by their owners and keep no link to the shop's data.
 */
#include "game/shop/common/Stall.h"

#include <optional>

#include "engine/draw/Image.h"
#include "engine/objects/Component.h"
#include "engine/text/Label.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/RewardDisplay.h"
#include "game/data/player/shops/Stones.h"
#include "game/resources/content/ShowPicture.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<Purse> registered_purse;
const Registered<StallBanner> registered_banner;

}  // namespace

Ref<Object> Stall::ClearedList() {
  const Ref<Object> content = list->Child("viewport/content");
  for (const Ref<Object>& row : content->Children()) row->Destroy();
  return content;
}

void Stall::ShowNotItemText() { noItemText->SetActive(list->Child("viewport/content")->ChildCount() == 0); }

void Purse::Show(const std::string& text, const std::vector<ItemID>& currencies) {
  caption->Node().SetActive(!text.empty());
  caption->SetText(text);
  // The old coins go first, so that showing the purse again after a purchase doesn't add a second
  // set.
  for (const Ref<Object>& old : std::exchange(coins, {})) old->Destroy();
  for (const ItemID item : currencies) {
    const Ref<Object> made = coins.emplace_back(coin.Make(&Node()));
    ShowPicture(made->FindBelow<Image>(), DataManager::GetItemSpriteFileName(item));
    // For mana_ishi_paid the number is what can be spent of mana_ishi, though the picture above is
    // that of the item itself.
    made->FindBelow<Label>()->SetText(
        Util::Get3DigitSring(Spendable(item == Util::mana_ishi_paid ? Util::mana_ishi : item)));
  }
}

void StallBanner::Init(const std::string& sheet, const std::string& picture, bool is_sold_out,
                       Callback<> tapped) {
  ShowPictureFromSheet(button->TargetImage(), sheet, picture);
  button->OnClick.Add(this, [tapped] { tapped(); });
  button->SetEnabled(!is_sold_out);
  curtain->SetActive(is_sold_out);
}

void StallBanner::ShowNote(const std::string& text, std::optional<Color> outline) {
  // The label's parent is the plate, so an empty text hides both.
  note->Node().Parent()->SetActive(!text.empty());
  note->SetText(text);
  if (outline) note->SetOutline({*outline, 2});
}

// Call it after Init, which sets the curtain by `is_sold_out` and would lift it again. The button
// is left as Init set it.
void StallBanner::Lock() {
  curtain->SetActive(true);
  stamp->SetActive(false);
}

}  // namespace velumen
