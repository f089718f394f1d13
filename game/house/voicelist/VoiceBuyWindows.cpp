/*
 * Sells voices for tickets, singly or as a pack. Each Init looks up the price, compares it with
 * the tickets held and sets up the window to match; OK sends the request, and success leads to a
 * BuyWin dialog. The two differ in timing: the single window reports the purchase at once and
 * stays until the dialog closes, while the pack window goes at once and leaves the report to the
 * dialog.
 */
#include "game/house/voicelist/VoiceBuyWindows.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/endpoints/ShopEndpoints.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/words/ResourceNames.h"
#include "game/core/words/SharedIds.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/data/tables/rewards/RewardGroupTable.h"
#include "game/house/voicelist/PhonographContent.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/deals/BuyWin.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/items/PresentItem.h"
#include "game/ui/lists/CellList.h"

namespace velumen {
namespace {

const Registered<VoiceBuyWindow, PackVoiceBuyWindow> registered;

int HeldTickets() { return DataManager::my_item().GetitemCount(Util::phonograph_ticket); }

void ShowTickets(ChangeLine& line, int price) {
  // The amount left stops at 0: 3 tickets against a price of 5 show 3 and 0, not -2.
  line.Show(Localized("HOUSE_HELD"), Util::phonograph_ticket, HeldTickets(),
            std::max(0, HeldTickets() - price));
}

}  // namespace

void VoiceBuyWindow::Init(PhonographId voice, Callback<> bought) {
  id = voice;
  callback = std::move(bought);
  const int price = DataManager::phonographVoiceTable().GetInfo(voice).ticket_count;
  // Exactly enough is enough. This one flag picks between two layouts: the ticket change with OK
  // and cancel, or the number held with a close button alone, so that a player with too few has no
  // OK to tap.
  const bool can_pay = HeldTickets() >= price;
  title->SetKey(can_pay ? "HOUSE_BUY_VOICE" : "HOUSE_TOO_FEW_TICKETS");
  itemIcon->Show({RewardType::item, ToInt(Util::phonograph_ticket), price});
  confirmText->SetText(Localized(can_pay
                                     ? "HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_BUY_VOICE_BY_TICKET_CONFIRM_MESSAGE"
                                     : "HOME_GAME_MAGIC_HOUSE_PHONOGRAPH_BUY_VOICE_BY_TICKET_NOT_ENOUGH",
                                 Util::Get3DigitSring(price)));
  ShowTickets(*tickets, price);
  notBuyPrice->SetText(Localized("WIZARD_ROOM_DROPLET_COUNT_TEXT", Util::Get3DigitSring(HeldTickets())));
  tickets->Node().SetActive(can_pay);
  okButton->SetActive(can_pay);
  cancelButton->SetActive(can_pay);
  notBuyPrice->Node().SetActive(!can_pay);
  closeButton->SetActive(!can_pay);
  Present();
}

void VoiceBuyWindow::OnOkButto() {
  Post(phonographUnlockVoice(id), {this, [this] {
                                     BuyWin::OpenBuyWin({this, [this] { Dismiss(); }});
                                     // Does not wait for the dialog, so the voice list behind it
                                     // is already up to date when both are gone.
                                     callback();
                                   }});
}

std::vector<PhonographId> PackVoiceBuyWindow::GetPackContentList(PhonographId voice) {
  std::vector<PhonographId> voices;
  for (const RewardInfo& reward : DataManager::reward_group_table().GetPhonographReward(voice).info) {
    // A reward group may hold other things; only its voices are kept, in the group's order.
    if (reward.type == RewardType::phonograph_voice) voices.push_back(PhonographId{reward.id});
  }
  return voices;
}

void PackVoiceBuyWindow::Init(PhonographId voice, bool from_item_shop, Callback<> bought, Callback<> closed) {
  isItemShop = from_item_shop;
  apiCallback = std::move(bought);
  const RewardGroupId group =
      RewardGroupTable::GetRewardGroupId(DataManager::reward_group_table().GetPhonographReward(voice));
  // Without a group, the set keeps its default with no cost item, and that is what marks the pack
  // as not sold, here and in OnOkButto.
  if (group != RewardGroupId::none) set = DataManager::item_shop_table().GetInfo(group);
  const bool is_sold = !set.cost_item.empty();

  titleText->SetText(is_sold ? set.name : Localized("HOUSE_PACK_NOT_SOLD"));
  priceText->SetText("×" + Util::Get3DigitSring(set.price));
  ShowTickets(*tickets, set.price);
  if (is_sold) ShowPictureFromSheet(itemIcon, "item_shop_set_icon", Util::Named(Util::item_set_icon, set.id));
  LightButton(okButton, is_sold && HeldTickets() >= set.price);
  contentLoop->Show<PhonographPackContent>(GetPackContentList(voice));
  Present(std::move(closed));
}

void PackVoiceBuyWindow::OnOkButto() {
  // The request takes the first cost item, and front() on an empty list is undefined.
  if (set.cost_item.empty()) return;
  Post(ItemBuyApi(set.id, 1, set.cost_item.front(), set.price),
       {this, [this] {
          // The way to the voice player is tied to ApiManager and not to this window, which is
          // dismissed just below while the dialog is still open.
          isItemShop ? BuyWin::OpenBuyWinGoToPhonograph(
                           apiCallback, {ApiManager::Instance(), [] { BuyWin::GoToPhonograph(); }})
                     : BuyWin::OpenBuyWin(apiCallback);
          Dismiss();
        }});
}

}  // namespace velumen
