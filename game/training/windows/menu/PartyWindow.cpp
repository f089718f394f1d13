/*
 * Shows the party of the open run: a cell for each card, the party's name and the summed bonuses.
 * The first Show collects the cards, and ShowPartyDetailWindow hands on that same list, which is
 * empty until then.
 */
#include "game/training/windows/menu/PartyWindow.h"

#include <algorithm>

#include "engine/objects/Object.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/cards/cells/PartnerKyaraImg.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/training/prep/abilities/PartyNouryokuCheckWin.h"

namespace velumen::Ikusei {
namespace {

const Registered<PartyWindow> registered;

}  // namespace

void PartyWindow::Initialize(Callback<> closed, Callback<> detail_pressed) {
  onClose = std::move(closed);
  onClickPartyDetail = std::move(detail_pressed);
}

void PartyWindow::Show() {
  // The old value comes back, so Fill runs on the first Show only. A second run would append the
  // same cards and make their cells again.
  if (!std::exchange(initializedPartyWindow, true)) Fill();
  Open();
}

void PartyWindow::Fill() {
  const UserTrainingData& training = DataManager::user_training_data();
  const MyCardParties::Info party = DataManager::my_card_parties().GetCardInfo(training.party_id);
  for (const int row_id : party.cards_row_ids) {
    if (row_id != MyCardParties::kEmptyPlace) cards.push_back(DataManager::my_card().GetCardInfo(row_id));
  }
  if (training.support_card) cards.push_back(training.support_card);

  std::vector<int> sums(partyCommuBonus.size());
  for (const auto& card : cards) {
    card_cell.Make(cardParent)
        ->FindBelow<PartnerKyaraImg>()
        ->Init(card->card_id, card->level, false, false, 0, false);
    // The shorter list sets the limit: rates without a label are left out, and missing ones add
    // nothing. Two cards with 10 and 5 in the first place show "15%" there.
    for (std::size_t k = 0; k < std::min(sums.size(), card->commu_bonus_rates.size()); ++k)
      sums[k] += card->commu_bonus_rates[k];
  }
  for (std::size_t k = 0; k < sums.size(); ++k) partyCommuBonus[k]->SetText(Format("{0}%", sums[k]));
  partyName->SetText(party.name);
  noPartyText->SetActive(cards.empty());
}

void PartyWindow::ShowPartyDetailWindow(const Gifts& characteristicInfoList) {
  Instantiate<PartyNouryokuCheckWin>(&Node())->InitIkusei(cards, characteristicInfoList);
}

void PartyWindow::OnClickClose() {
  Close();
  onClose();
}

}  // namespace velumen::Ikusei
