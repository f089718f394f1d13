/*
 * Shows what a growth would use up and cost, and posts it once the player agrees. Init takes its
 * own copies of rows and items, so the request sends what was shown. After a success the opener's
 * callback takes over; after a failure the window closes.
 */
#include "game/cards/growth/PartnerKyokaCheckWin.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/text/Label.h"
#include "game/cards/farewell/UsedUpCards.h"
#include "game/cards/grown/CardTutorialController.h"
#include "game/cards/rules/CardRules.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Conversions.h"
#include "game/core/words/Texts.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<PartnerKyokaCheckWin> registered;

}  // namespace

void PartnerKyokaCheckWin::Init(int _kyoka_card_row, std::vector<int> selected_row_ids, Counts<ItemID> _items,
                                int en_cost, Grown after_api_cb) {
  kyoka_card_row = _kyoka_card_row;
  row_ids = std::move(selected_row_ids);
  // Empty places go before the rows are shown or posted.
  Util::RemoveNullId(row_ids);
  items = std::move(_items);
  result_call_back = std::move(after_api_cb);
  materials->Show(row_ids, items, CardRules::kGrowSelectLimit, OkButton);
  MoneyCost->SetText(Util::Get3DigitSring(en_cost));
  Present();
}

void PartnerKyokaCheckWin::ConfirmKyoka() {
  // The flag is never reset, so a second tap posts nothing; another attempt needs a new window.
  if (!std::exchange(isTap, true)) Start(Grow());
}

Routine PartnerKyokaCheckWin::Grow() {
  WindowCanvasGroup()->SetInteractable(false);
  if (const auto tutorial = CardTutorialController::Running()) tutorial->WaitForGrowth();
  if (co_await Posted(TrainingCardPowerUpApi(kyoka_card_row, row_ids, items, result_call_back))) co_return;
  // Looked up anew, because the tutorial may have ended during the wait.
  if (const auto tutorial = CardTutorialController::Running()) tutorial->Leave();
  Dismiss();
}

}  // namespace velumen
