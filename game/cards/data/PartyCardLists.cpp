/*
 * Builds the rows of the card lists and answers, for a row id, what the card is doing and whether
 * it can be chosen. Nearly everything turns on actual_view in the shared ShiboriInfo, so the same
 * row id can get different answers once the view changes. CardsOfView picks and orders the cards,
 * ConversionPartyCardInfo makes rows of them, and the membership tests feed the selection tests,
 * which in turn decide the mask.
 */
#include "engine/values/Format.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/SharedIds.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/player/events/EventEffective.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/GlobalInfo.h"

namespace velumen {
namespace {

constexpr int kMostLimitBreaks = 5;

KyaraViewMode ListView() { return DataManager::shibori_info().actual_view; }

bool UsesCardsUp(KyaraViewMode view) {
  return view == KyaraViewMode::wakare || view == KyaraViewMode::kyoka || view == KyaraViewMode::kyoka_select;
}

bool IsAmong(std::span<const int> row_ids, int rowId) { return std::ranges::count(row_ids, rowId) > 0; }

const CharacterCardTable::Info& TableRowOf(const CardCopy& card) {
  return DataManager::character_card_table().GetInfo(card.card_id);
}

/// Takes the cards that pass out of `cards`.
template <class Test>
MyCard::List TakeOut(MyCard::List& cards, Test test) {
  // The partition moves the passing cards to the back and returns that part; both groups keep
  // their order. With 1, 2, 3, 4 and a test for even numbers, 1, 3 stay in the list and 2, 4 are
  // returned. They are copied before the erase, which invalidates them.
  const auto rest = std::ranges::stable_partition(cards, [&](const auto& card) { return !test(*card); });
  MyCard::List taken(rest.begin(), rest.end());
  cards.erase(rest.begin(), rest.end());
  return taken;
}

MyCard::List OneAfterTheOther(std::initializer_list<MyCard::List> lists) {
  MyCard::List all;
  for (const MyCard::List& list : lists) all.insert(all.end(), list.begin(), list.end());
  return all;
}

}  // namespace

std::vector<IkuseiCardInfo> PartyIkuseiDataManager::GetDisplayPartyCard() const {
  std::vector<IkuseiCardInfo> rows;
  // A default row has kRemoveRow as its id, which makes it the cell that empties a place.
  if (ListView() == KyaraViewMode::party) rows.emplace_back();
  for (const auto& card : CardsOfView()) rows.push_back(ConversionPartyCardInfo(*card));
  return rows;
}

MyCard::List PartyIkuseiDataManager::CardsOfView() const {
  const ShiboriInfo& filter = DataManager::shibori_info();
  MyCard::List cards = DataManager::my_card().GetAll();
  const auto take_row = [&](int rowId) {
    return TakeOut(cards, [rowId](const CardCopy& card) { return card.row_id == rowId; });
  };

  switch (filter.actual_view) {
    case KyaraViewMode::party: {
      const RowIds party = OpenParty();
      // A braced list is evaluated from left to right, and this relies on it: each step takes its
      // cards out before SortInfo sees what remains. So a card that is both in the party and the
      // friend card appears once. The cards taken out lead the list and do not pass through
      // SortInfo.
      return OneAfterTheOther(
          {take_row(scenarioCardRowId),
           TakeOut(cards, [&](const CardCopy& card) { return IsAmong(party, card.row_id); }),
           take_row(friendCardInfo->row_id), filter.SortInfo(cards)});
    }
    case KyaraViewMode::party_scenario:
      return OneAfterTheOther({take_row(dummyScenarioCardRowId), filter.SortInfo(cards)});
    case KyaraViewMode::kyoka_select: {
      if (TutorialUtil::NeedKobetsuTutorial(KobetsuType::CardSeichou) &&
          TutorialUtil::status().DoingCardSeichouKobetsuTutorial) {
        return take_row(GetTutorialHighRarityCardRowId());
      }
      // Cards that cannot be chosen go to the end, in the order in which they were held.
      const MyCard::List aside =
          TakeOut(cards, [this](const CardCopy& card) { return GetIsUnTouchable(card.row_id); });
      return OneAfterTheOther({filter.SortInfo(cards), aside});
    }
    case KyaraViewMode::kyoka: {
      const MyCard::List target = take_row(growTargetCardRowId);
      if (target.empty()) return {};
      // Other copies of the target's card come first while it can gain from them: with 3 limit
      // breaks they lead, with 5 this group is empty and they are sorted among the rest. The
      // target itself has already been taken out.
      const MyCard::List copies = TakeOut(cards, [&](const CardCopy& card) {
        return card.card_id == target[0]->card_id && target[0]->limit_break_count != kMostLimitBreaks;
      });
      return OneAfterTheOther({filter.SortInfo(copies), filter.SortInfo(cards)});
    }
    case KyaraViewMode::ichiran:
    case KyaraViewMode::wakare:
      return filter.SortInfo(cards);
    default:
      return {};
  }
}

IkuseiCardInfo PartyIkuseiDataManager::ConversionPartyCardInfo(const CardCopy& card) const {
  const UserTrainingData& training = DataManager::user_training_data();
  const bool isEventCard = DataManager::eventEffective().IsCardEvent(card.card_id);
  // The ban is looked at only with an openResinId other than -1, and HasBanKyara is asked first to
  // spare the table lookup.
  return {.rowId = card.row_id,
          .cardId = card.card_id,
          .isTraining = IsTrainingPartyCard(card.row_id),
          .isPartnerBan = openResinId != -1 && training.HasBanKyara() &&
                          training.CheckBanKyara(TableRowOf(card).chara_id, card.card_id),
          .isEventCard = isEventCard,
          .isLimitBreak = IsShowLimitBreak(isEventCard, card.limit_break_count)};
}

IkuseiCardInfo PartyIkuseiDataManager::ConversionMultiPartyCardInfo(const CardCopy& card,
                                                                    PartnerNo no) const {
  IkuseiCardInfo info = ConversionPartyCardInfo(card);
  info.partnerNo = no;
  return info;
}

bool PartyIkuseiDataManager::IsShowLimitBreak(bool isEventCard, int limitBreakCount) {
  if (limitBreakCount <= 0) return false;
  const bool sorted_by_them = DataManager::shibori_info().type_sort == SortType::limit_count;
  switch (ListView()) {
    case KyaraViewMode::party:
    case KyaraViewMode::party_scenario:
      return sorted_by_them || isEventCard;
    case KyaraViewMode::ichiran:
      return sorted_by_them;
    default:
      return UsesCardsUp(ListView());
  }
}

// ---- Who stands where ----

bool PartyIkuseiDataManager::IsTrainingPartyCard(int rowId) const {
  // In the party view only the scenario card counts, because IsPartnerCard would there test the
  // party being edited and the friend card, not the saved parties.
  return IsTraining() && (IsScenarioCard(rowId) ||
                          (ListView() != KyaraViewMode::party && IsPartnerCard(TrainingPartyNo(), rowId)));
}

bool PartyIkuseiDataManager::IsScenarioCard(int rowId) const {
  // The two editing views compare with the choice held by this manager, the others with the
  // player's training data. The null id is ruled out below, or it would match an empty place.
  const int scenario = ListView() == KyaraViewMode::party_scenario ? dummyScenarioCardRowId
                       : ListView() == KyaraViewMode::party
                           ? scenarioCardRowId
                           : DataManager::user_training_data().scenario_card_row_id;
  return rowId != Util::party_null_card && rowId == scenario;
}

bool PartyIkuseiDataManager::IsPartnerCard(IkuseiPartyNo partyNo, int rowId) const {
  if (rowId == Util::party_null_card || ListView() == KyaraViewMode::party_scenario) return false;
  if (ListView() == KyaraViewMode::party) {
    const RowIds* party = FindOrNull(partyRowIdListDic, partyNo);
    return rowId == friendCardInfo->row_id || (party && IsAmong(*party, rowId));
  }
  const UserTrainingData& run = DataManager::user_training_data();
  // The support card of the running training counts for whatever partyNo is asked, unless it is a
  // friend's.
  if (IsTraining() && run.support_card && !run.support_isFriend && run.support_card->row_id == rowId)
    return true;
  const auto& saved = DataManager::my_card_parties().list;
  const std::size_t at = ToInt(partyNo);
  return at < saved.size() && IsAmong(saved[at].cards_row_ids, rowId);
}

bool PartyIkuseiDataManager::IsPartyMember(int rowId) const {
  if (IsScenarioCard(rowId)) return true;
  if (ListView() == KyaraViewMode::party) return IsPartnerCard(openIkuseiPartyNo, rowId);
  // Outside the party view, membership of one saved party is enough. In party_scenario
  // IsPartnerCard returns false for each, so there the scenario card alone counts.
  for (int party = 0; party < kPartyCount; ++party) {
    if (IsPartnerCard(IkuseiPartyNo{party}, rowId)) return true;
  }
  return false;
}

bool PartyIkuseiDataManager::IsPartyMemberOnSingleSelectView(int rowId) const {
  const bool editing = ListView() == KyaraViewMode::party;
  // Negative ids are refused first, so that the remove row cannot match an empty place.
  if (rowId < 0 || isOpenMultiWin || (!editing && ListView() != KyaraViewMode::party_scenario)) return false;
  if (!editing && dummyScenarioCardRowId > 0) return rowId == dummyScenarioCardRowId;
  switch (editPartnerNo) {
    case PartnerNo::None:
      return rowId == scenarioCardRowId || (editing && rowId == dummyScenarioCardRowId);
    case PartnerNo::Partner_5:
      return rowId == friendCardInfo->row_id;
    default:
      // Partner_1 to Partner_4 have the values 0 to 3 and serve as the index: Partner_3 reads the
      // third entry.
      return rowId == OpenParty().at(ToInt(editPartnerNo));
  }
}

// ---- What can be chosen ----

std::optional<int> PartyIkuseiDataManager::GetMultiSelectState(int rowId) const {
  if (ListView() != KyaraViewMode::kyoka && ListView() != KyaraViewMode::wakare) return {};
  const std::vector<int>& chosen = ListView() == KyaraViewMode::kyoka ? growCardRowIds : wakareCardRowIds;
  const auto found = std::ranges::find(chosen, rowId);
  if (found == chosen.end()) return {};
  // Counted from 1 in the order of choosing: with 40, 12, 7 chosen, row 12 gets 2.
  return static_cast<int>(found - chosen.begin()) + 1;
}

bool PartyIkuseiDataManager::IsSpokenFor(int rowId) const {
  // The card is dereferenced unchecked, so the row id must be that of a held card.
  return CardRules::IsKept(*GetMyCardInfo(rowId)) || IsPartyMember(rowId);
}

bool PartyIkuseiDataManager::GetIsUnTouchable(int rowId) const {
  switch (ListView()) {
    case KyaraViewMode::party:
      return IsTrainingOpenParty() || IsTrainingPartyCard(rowId);
    case KyaraViewMode::wakare:
      // At the limit the unchosen cards close while chosen ones stay clickable. A card that is
      // spoken for is closed even if it is chosen.
      return IsSpokenFor(rowId) ||
             (std::ssize(wakareCardRowIds) >= CardRules::kWakareSelectLimit && !GetMultiSelectState(rowId));
    case KyaraViewMode::kyoka:
      // As in wakare, but an unchosen card must also help the target to grow, and the limit is
      // compared with itemSelectCount.
      return IsSpokenFor(rowId) ||
             (!GetMultiSelectState(rowId) &&
              (itemSelectCount() >= CardRules::kGrowSelectLimit || !HelpsToGrow(rowId)));
    case KyaraViewMode::kyoka_select:
      return IsTrainingPartyCard(rowId) || CardRules::IsFullyGrown(*GetMyCardInfo(rowId));
    default:
      return false;
  }
}

bool PartyIkuseiDataManager::IsMask(const IkuseiCardInfo& info) const {
  if (info.rowId == Util::party_null_card || ListView() == KyaraViewMode::ichiran) return false;
  // Being untouchable dims a card only in the growing and parting views; in the party view it may
  // refuse clicks and still look normal unless it is in training.
  return info.isTraining || (UsesCardsUp(ListView()) && GetIsUnTouchable(info.rowId));
}

bool PartyIkuseiDataManager::IsPhonograph(int rowId) {
  return rowId == DataManager::main_info().phonograph_card_row_id && UsesCardsUp(ListView());
}

int PartyIkuseiDataManager::GetTutorialHighRarityCardRowId() {
  MyCard::List cards = DataManager::my_card().GetAll();
  std::erase_if(cards, [](const auto& card) { return card->IsMaxLevel(); });
  // The maximum of an empty range is undefined, so the case where no card is below its top level
  // must leave here. On equal rarity the first card wins.
  if (cards.empty()) return Util::party_null_card;
  // They are held in the order of their ids.
  return std::ranges::max(cards, {}, [](const auto& card) { return TableRowOf(*card).rarity; })->row_id;
}

// ---- The filter and the count ----

void PartyIkuseiDataManager::SaveShiboriInfo() {
  DataManager::shibori_info().SaveShibori(DataManager::shibori_info());
}

void PartyIkuseiDataManager::ChangeSortDirection() {
  // Exclusive or with true flips the direction on each call.
  DataManager::shibori_info().jun_direction ^= true;
  SaveShiboriInfo();
}

void PartyIkuseiDataManager::DefaultShiboriInfo(KyaraViewMode view) {
  // The value none stands for the view that is open now.
  DataManager::shibori_info().SetDefaultValue(view == KyaraViewMode::none ? ListView() : view);
  SaveShiboriInfo();
}

std::string PartyIkuseiDataManager::GetCharacterCount() {
  if (ListView() == KyaraViewMode::kyoka) return {};
  // With 37 cards held and room for 100 this reads 37/100.
  return Format("{0}/{1}", DataManager::my_card().GetCardCount(),
                DataManager::main_info().max_character_cards);
}

bool PartyIkuseiDataManager::MaxExpandCardCount() {
  // True while the player's limit is still below the global one, despite the name: 150 against 200
  // gives true, 200 against 200 false.
  return DataManager::main_info().max_character_cards < DataManager::global_info().MAX_HasCard;
}

}  // namespace velumen
