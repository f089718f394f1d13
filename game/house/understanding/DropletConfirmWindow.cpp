/*
 * Asks whether to use a droplet on a wizard, in a window with two faces. `Init` chooses by the
 * number held: with at least one it asks and offers the OK button, with none it says so and offers
 * the shop. `OnOkButton` posts the use and dismisses the window from the post's callback, handing
 * on the one kept from `Init`.
 */
#include "game/house/understanding/DropletConfirmWindow.h"

#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<DropletConfirmWindow> registered;

constexpr int kShopWithDroplets = 2;

}  // namespace

void DropletConfirmWindow::Init(CharaId chara, Callback<> used) {
  charaId = chara;
  callback = std::move(used);
  const int held = DataManager::my_item().GetitemCount(Util::droplet_item);
  itemIcon->Show({RewardType::item, ToInt(Util::droplet_item), 1});
  detailText->SetText(held > 0 ? Localized("HOME_GAME_MAGIC_HOUSE_DROPLET_USE_CONFIRM_MESSAGE",
                                           DataManager::chara_info_table().GetCharaInfo(chara).chara_name)
                               : Localized("HOUSE_NO_DROPLET"));
  heldLine->Node().SetActive(held > 0);
  // With 3 held the line goes from 3 to 2. With none it would go from 0 to -1, but then it is
  // hidden.
  heldLine->Show(Localized("HOUSE_HELD"), Util::droplet_item, held, held - 1);
  okButton->SetActive(held > 0);
  shopButton->SetActive(held <= 0);
  Present();
}

void DropletConfirmWindow::OnOkButton() {
  Post(UpUnderstandingWithItemAPI(charaId, Util::droplet_item), {this, [this] { Dismiss(callback); }});
}

void DropletConfirmWindow::OnShop() { LeadTo::Shop(kShopWithDroplets); }

}  // namespace velumen
