/*
 * Fills the two key dialogs: one shows the key that is lacking, the other how many keys of each
 * sort a gate will take. The dialogs only preview the cost; spending is left to the callback.
 */
#include "game/rovora/continuous/ContinuousBattleKeyWindows.h"

#include "engine/text/Label.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/continuous/ContinuousBattlePreScreenData.h"
#include "game/ui/deals/ShopDialog.h"
#include "game/ui/items/PresentItem.h"

namespace velumen {
namespace {

const Registered<ContinuousBattleNoKeyWindow, ContinuousBattleUseKeyWindow> registered;

}  // namespace

void ContinuousBattleNoKeyWindow::InitOpen() {
  key->Show({RewardType::item, ToInt(ContinuousBattlePreScreenUtil::PaidKey())});
  Present();
}

void ContinuousBattleUseKeyWindow::InitOpen(const ContinuousBattlePreScreenData& data, Callback<> callback) {
  confirmed = std::move(callback);
  const ItemID item = ContinuousBattlePreScreenUtil::PaidKey();
  const int need = data.Dungeon().challenge_item_num;
  const int paid = ContinuousBattlePreScreenUtil::GetKeyPaidCount(), free = data.GetKeyFreeCount();
  descriptionText->SetText(Localized("CONTINUOUS_USE_KEYS", need, data.Dungeon().name));
  key->Show({RewardType::item, ToInt(item), need});
  // Free keys cover the need first: with a need of 5, 3 free and 10 paid, the paid go from 10 to 8
  // and the free from 3 to 0. The caller must have checked that both together suffice.
  paidKeys->Show(Localized("TOWER_CONTINUE_PAID"), item, paid, paid - std::max(0, need - free));
  freeKeys->Show(Localized("TOWER_CONTINUE_FREE"), item, free, std::max(0, free - need));
  buyKeyObject->SetActive(paid > 0);
  Present();
}

void ContinuousBattleUseKeyWindow::Confirm() {
  // The callback runs while the window is still present, before it is dismissed.
  confirmed();
  Dismiss();
}

}  // namespace velumen
