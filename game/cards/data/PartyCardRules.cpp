/*
 * Works out formations, bans, event bonuses and the conditions of a start from the working copy in
 * PartyIkuseiDataManager and the tables and records of DataManager. Partners gathers the open
 * party and the support card, Company puts the scenario card in front, and the ban names, lesson
 * sums and bonus totals run over these lists. The automatic formations rank the player's cards and
 * pass them to FillOpenParty, which places them through SetPartyPartnerCard, so the same swaps
 * happen as for a choice by hand. Bans of a spot are read from user_training_data, so SetResinId
 * has to come before a formation.
 */
#include <algorithm>

#include "engine/values/Random.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/rules/CardRules.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/shops/ValidPassesInfo.h"
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/events/RovoraGlobalTable.h"

namespace velumen {
namespace {

const CharacterCardTable::Info& RowOfCard(const CardCopy& card) {
  return DataManager::character_card_table().GetInfo(card.card_id);
}

// Asks by character and by card. openResinId plays no part here, so a change of the spot has to go
// through SetResinId, which sets both.
bool IsBannedAtSpot(const CardCopy& card) {
  return DataManager::user_training_data().CheckBanKyara(RowOfCard(card).chara_id, card.card_id);
}

}  // namespace

// ---- Automatic formation ----

void PartyIkuseiDataManager::AutoEditParty(AutoEditTerm term) {
  if (term.param == SortBonus::none) return;
  // Compared field by field: event bonus, chosen bonus, rarity, level. Without isEventBonus the
  // first field is 0 for every card and decides nothing; with it, a card with an event bonus of 10
  // beats one of 0 whatever their rarities.
  const auto worth = [term](const std::shared_ptr<CardCopy>& card) {
    return std::tuple(term.isEventBonus ? GetTokkouValue(*card, true) : 0,
                      CardRules::BonusOf(*card, term.param), RowOfCard(*card).rarity, card->level);
  };
  MyCard::List cards = DataManager::my_card().GetAll();
  // Done before the list is cut to size, so that neither the scenario card nor a banned one uses
  // up a place.
  std::erase_if(
      cards, [this](const auto& card) { return card->row_id == scenarioCardRowId || IsBannedAtSpot(*card); });
  Service<Random>().Shuffle(cards);  // among equals, chance decides who comes along
  std::ranges::stable_sort(cards, std::greater(), worth);
  cards.resize(std::min(cards.size(), OpenParty().size()));
  // Chance may pick among equals but not order them. Sorting by card id and then stably by worth
  // gives a fixed order: cards 30 and 12 of equal worth end as 12, 30, whatever the shuffle did.
  std::ranges::sort(cards, {}, &CardCopy::card_id);
  std::ranges::stable_sort(cards, std::greater(), worth);
  FillOpenParty(cards);
}

void PartyIkuseiDataManager::TutorialAutoHensei() {
  // A copy, so the sorting set here does not replace the one the player has chosen for the lists.
  ShiboriInfo rarest_first = DataManager::shibori_info();
  rarest_first.type_sort = SortType::rearity;
  rarest_first.shibori_check = false;
  rarest_first.jun_direction = true;
  MyCard::List cards = rarest_first.SortInfo(DataManager::my_card().GetAll());
  std::erase_if(cards, [this](const auto& card) { return card->row_id == scenarioCardRowId; });
  FillOpenParty(cards);
}

void PartyIkuseiDataManager::FillOpenParty(const MyCard::List& cards) {
  // With fewer cards than places, the later places are not emptied. Cards already in the party
  // change places: 7, 8, 9 given the cards 9, 7 becomes 9, 8, 7 and then 9, 7, 8.
  for (int slot = 0; slot < std::min(std::ssize(cards), std::ssize(OpenParty())); ++slot)
    SetPartyPartnerCard(openIkuseiPartyNo, PartnerNo{slot}, cards[slot]->row_id);
}

// ---- Bans ----

bool PartyIkuseiDataManager::IsBanCard(int rowId) const {
  const auto card = GetMyCardInfo(rowId);
  // The scenario card answers to its own flag, whatever the spot; partners answer to the bans of
  // the spot, and with no spot chosen none of them is banned.
  if (IsScenarioCard(rowId)) return RowOfCard(*card).ban_scenario_card_flag;
  return IsPartnerCard(openIkuseiPartyNo, rowId) && openResinId != -1 && IsBannedAtSpot(*card);
}

bool PartyIkuseiDataManager::NeedCheckWindowBanCard(int rowId) const {
  // Looks at the card before it is chosen, so it does not ask where the card stands. Negative ids,
  // an empty place or a friend's card, are not banned.
  return rowId >= 0 && RowOfCard(*GetMyCardInfo(rowId)).ban_scenario_card_flag;
}

std::vector<std::string> PartyIkuseiDataManager::GetBanCardNamesOpenParty() const {
  std::vector<std::string> names;
  for (const auto& card : Company()) {
    if (IsBanCard(card->row_id)) names.push_back(RowOfCard(*card).name);
  }
  return names;
}

// ---- Who comes along, and what they bring ----

MyCard::List PartyIkuseiDataManager::Partners() const {
  MyCard::List cards;
  for (const int rowId : OpenParty()) cards.push_back(GetMyCardInfo(rowId));
  cards.push_back(friendCardInfo);
  // Empty places come as cards without a row, and so does an empty support place. They go out
  // here, so callers can read each card's table row without a check.
  std::erase_if(cards, [](const auto& card) { return card->row_id == CardCopy::kNoRow; });
  return cards;
}

MyCard::List PartyIkuseiDataManager::Company() const {
  MyCard::List cards = Partners();
  if (scenarioCardRowId != CardCopy::kNoRow) cards.insert(cards.begin(), GetMyCardInfo(scenarioCardRowId));
  return cards;
}

std::array<int, 5> PartyIkuseiDataManager::GetCurrentParamValue() const {
  std::array<int, 5> sums{};
  // The scenario card is left out, hence Partners and not Company.
  for (const auto& card : Partners()) {
    // Takes the shorter length: a card with three rates adds to the first three sums and leaves
    // the other two alone.
    for (std::size_t i = 0; i < std::min(sums.size(), card->commu_bonus_rates.size()); ++i)
      sums[i] += card->commu_bonus_rates[i];
  }
  return sums;
}

// ---- Event bonuses ----

bool PartyIkuseiDataManager::IsRovoraTypeEvent() {
  return IsRovoraType(DataManager::event_info_list().GetEventType());
}

float PartyIkuseiDataManager::GetTokkouValue(const CardCopy& card, bool isAuto) {
  const EventEffective& rules = DataManager::eventEffective();
  if (card.row_id == CardCopy::kNoRow) return 0;
  // A friend's card has row id -2, below the -1 of an empty place.
  const bool is_friends = card.row_id < CardCopy::kNoRow;
  const float bonus = isAuto
                          ? rules.GetCardBonusEventStarted(card.card_id, card.limit_break_count, is_friends)
                          : rules.GetCardBonus(card.card_id, card.limit_break_count, is_friends);
  // The limit for lent cards holds in Rovora-type events: if it were 20, a friend's card worth 30
  // would count 20, while the player's own card keeps its 30.
  if (!is_friends || !IsRovoraTypeEvent()) return bonus;
  return std::min<float>(bonus, DataManager::rovora_global_table().GetRovoraFriendTokkouLimit());
}

bool PartyIkuseiDataManager::IsActiveEventEffect(int rowId) const {
  constexpr int nomal_limit_tokkou_value = 60, pas_limit_tokkou_value = 90;
  const int cap = IsRovoraTypeEvent() ? DataManager::rovora_global_table().GetRovoraTokkouLimit()
                  : DataManager::valid_passes_info().IsEventLimitedPass() ? pas_limit_tokkou_value
                                                                          : nomal_limit_tokkou_value;
  const auto bonus = [](const std::shared_ptr<CardCopy>& card) { return GetTokkouValue(*card, false); };
  const auto is_prepared = [](const CardCopy& card) {
    return DataManager::eventEffective().IsCardEventPreparation(card.card_id);
  };
  MyCard::List cards = Company();
  // Stable, so among equal bonuses the order of Company decides: the scenario card first, the
  // support card last.
  std::ranges::stable_sort(cards, std::greater(), bonus);
  float sums[2] = {};  // of running events and of those in preparation, which are capped apart
  for (const auto& card : cards) {
    float& sum = sums[is_prepared(*card)];
    // The sum holds what the cards before this one bring. With a cap of 60 and bonuses of 40, 30
    // and 20, the second is active (40 < 60) though it passes the cap, and the third is not (70).
    // A card without a bonus loses nothing to the cap and counts as active.
    if (card->row_id == rowId) return bonus(card) <= 0 || sum < cap;
    sum += bonus(card);
  }
  return true;
}

float PartyIkuseiDataManager::GetRovoraTotalTokkouValue() const {
  constexpr double kParts = 10'000;  // summed as whole numbers, so that 10.1 and 20.2 make 30.3
  double sum = 0;
  // Rounded card by card, since the error is already in each float: 10.1 is held as about
  // 10.1000004. Four decimal places survive.
  for (const auto& card : Company()) sum += std::round(GetTokkouValue(*card, false) * kParts);
  const auto total = static_cast<float>(sum / kParts);
  if (!DataManager::event_info_list().IsRovoraEvent()) return total;
  return std::min<float>(total, DataManager::rovora_global_table().GetRovoraTokkouLimit());
}

// ---- The start ----

int PartyIkuseiDataManager::ResinTpCost() const {
  return DataManager::ikusei_select_info().TpCost(ResinId{openResinId});
}

// Exactly the cost is enough: 30 TP for a cost of 30 gives false.
bool PartyIkuseiDataManager::NotEnoughTp() const { return DataManager::main_info().tp < ResinTpCost(); }

std::vector<MissionCharaId> PartyIkuseiDataManager::GetTutorialScenarioMissionCharacters() const {
  constexpr int kSecond[] = {6,   16,  26,  36,  47,  57,  67,  77,  87,  98, 108,
                             118, 128, 140, 150, 160, 170, 179, 189, 199, 209};
  // Goes by the previewed card, not by the confirmed scenario card.
  const int chara = ToInt(RowOfCard(*GetMyCardInfo(dummyScenarioCardRowId)).chara_id);
  if (chara < 1 || chara > std::ssize(kSecond)) return {};
  // The first id follows from the character's number, the second comes from the table because its
  // distance from the first varies: character 1 gives 5 and 6, character 5 gives 45 and 47,
  // character 21 gives 205 and 209.
  return {MissionCharaId{10 * chara - 5}, MissionCharaId{kSecond[chara - 1]}};
}

}  // namespace velumen
