/*
 * Shows the chosen cards and the sugar they bring, then posts the sale and fills the result.
 * Question and result are two panels of one window, and Sell swaps them only after its posts have
 * succeeded, so a refusal leaves the question standing.
 */
#include "game/cards/farewell/PartnerWakareCheckWin.h"

#include "engine/templates/Style.h"
#include "engine/text/Label.h"
#include "game/cards/farewell/SugarRow.h"
#include "game/cards/farewell/UsedUpCards.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Conversions.h"
#include "game/core/words/Texts.h"
#include "game/data/player/MyItem.h"
#include "game/ui/buttons/QxButton.h"
#include "game/ui/buttons/TouchBlock.h"

namespace velumen {
namespace {

const Registered<PartnerWakareCheckWin> registered;

// One count for each country, in the order of `kSugarItems`; the result's stocks are filled by the
// same index.
CardRules::Sugar HeldSugar() {
  CardRules::Sugar held;
  std::ranges::transform(CardRules::kSugarItems, held.begin(),
                         [](ItemID id) { return DataManager::my_item().GetitemCount(id); });
  return held;
}

}  // namespace

void PartnerWakareCheckWin::Init(std::vector<int> selected_row_ids,
                                 Callback<const std::vector<int>&> after_api_cb) {
  row_ids = std::move(selected_row_ids);
  // Empty ids must go before the rows are shown, priced and posted.
  Util::RemoveNullId(row_ids);
  result_call_back = std::move(after_api_cb);
  // Also takes charge of the OK button, which waits for a tick if a rare card is among the rows.
  cards->Show(row_ids, {}, CardRules::kWakareSelectLimit, OkButton);
  sugar->Show(CardRules::SugarFor(row_ids));
  Present();
}

Routine PartnerWakareCheckWin::Sell() {
  const TouchBlock block;
  // Must be taken before the sale, as the held counts are read again afterwards for comparison.
  const CardRules::Sugar before = HeldSugar();
  // The server must know of a lock that was taken off.
  if (!DataManager::my_card().changed_card_rowids.empty() && !co_await Posted(TrainingPartyUpdateApi()))
    co_return;
  if (!co_await Posted(TrainingCardSellApi(row_ids, result_call_back))) co_return;

  const CardRules::Sugar after = HeldSugar();
  for (std::size_t i = 0; i < after.size(); ++i) {
    stocks.at(i)->Child("numbers/before")->Find<Label>()->SetText(Util::Get3DigitSring(before[i]));
    const Ref<Label> now = stocks[i]->Child("numbers/after")->Find<Label>();
    now->SetText(Util::Get3DigitSring(after[i]));
    // A stock that went from 320 to 332 turns coral; one still at 210 stays in ink.
    now->SetColor(StyleColor(after[i] != before[i] ? "coral" : "ink"));
  }
  check_win->Close();
  result_win->Open();
}

}  // namespace velumen
