/*
 * Gathers what a run started with, from the stored run and the player's cards: main card, items,
 * parameters, lesson levels and partners.
 */
#include "game/training/model/IkuseiDataInitialValue.h"

#include "game/data/player/cards/MyCard.h"
#include "game/data/player/cards/MyCardParties.h"
#include "game/data/player/training/UserTrainingData.h"

namespace velumen::Ikusei {

namespace {

IkuseiDataInitialValue::Partner AsPartner(const CardCopy& card) {
  std::vector<int> rates = card.commu_bonus_rates;
  // Brings the list to exactly five rates, one for each parameter; missing ones become 0.
  rates.resize(IkuseiDefine::ParamTypeNum);  // a card that the player no longer holds has none
  return {card.card_id, card.level, ParamValue::Of(rates)};
}

}  // namespace

IkuseiDataInitialValue IkuseiDataInitialValue::OfOpenRun() {
  const UserTrainingData& run = DataManager::user_training_data();
  const auto main_card = DataManager::my_card().GetCardInfo(run.scenario_card_row_id);
  IkuseiDataInitialValue start{
      .resinId = run.resin_id,
      .startPartId = run.part_id.empty() ? IkuPartId{} : run.part_id.front(),
      .cardId = main_card->card_id,
      .cardLevel = main_card->level,
      .itemId = run.use_items,
      .params = run.scenario_card_params,
      .commuLevels = run.commu_level,
  };
  const MyCardParties::Info party = DataManager::my_card_parties().GetCardInfo(run.party_id);
  // Empty places are skipped rather than kept, so the partners close up: a card, an empty place
  // and a card fill slots 1 and 2.
  for (const int row_id : party.cards_row_ids) {
    if (row_id != MyCardParties::kEmptyPlace)
      start.partners.push_back(AsPartner(*DataManager::my_card().GetCardInfo(row_id)));
  }
  // Has to come after the party, since slots follow the order of this list and the support card
  // takes the last.
  if (run.support_card) start.partners.push_back(AsPartner(*run.support_card));
  return start;
}

}  // namespace velumen::Ikusei
