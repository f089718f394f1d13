/*
 * Edits the working copy of the training parties and sends it to the server. InitPartyEditView
 * fills it from the player's records; the screens then change places, names, the scenario card,
 * the support card, the spot and the items in memory. CheckPartyChange compares the copy with the
 * records, CallPartyUpdateApi posts the differences, and IkuStartApi lets the start follow that
 * update. Single places are written through SetPartyPartnerCard, which keeps a card from standing
 * twice among a party and the support place. Party numbers count from 0 here and from 1 at the
 * server.
 */
#include "engine/values/Strings.h"
#include "game/cards/data/PartyIkuseiDataManager.h"
#include "game/cards/detail/ShowCardShosai.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/endpoints/TrainingEndpoints.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialRoute.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/core/words/SharedIds.h"
#include "game/data/ServerClock.h"
#include "game/data/filters/ShiboriInfo.h"
#include "game/data/filters/Sorting.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/events/EventTables.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/language/Localized.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/text/WordChecker.h"

namespace velumen {
namespace {

// Counted in UTF-16 units, not in bytes.
constexpr int kLongestName = 15;
constexpr int kMinisForEventItems = 10;
// The places stored in a party; the support card is held apart in friendCardInfo.
constexpr int kSlots = std::tuple_size_v<MyCardParties::RowIds>;

// Numbers 0 to 4 pass; a stored or given number outside them, such as -1 or 5, opens the first
// party.
IkuseiPartyNo PartyOrFirst(int number) {
  return IkuseiPartyNo{number >= 0 && number < PartyIkuseiDataManager::kPartyCount ? number : 0};
}

/// `PartnerNo::None` if the party does not hold it.
PartnerNo SlotOf(const MyCardParties::RowIds& party, int rowId) {
  // Asked for the id of an empty place (-1), it finds the first empty one; several callers use it
  // that way.
  const auto found = std::ranges::find(party, rowId);
  return found == party.end() ? PartnerNo::None : PartnerNo{static_cast<int>(found - party.begin())};
}

ItemType TypeOfItem(ItemID id) { return DataManager::item_table().GetInfo(id).type; }

}  // namespace

// Replaces the whole object, so choices not yet sent are gone, and a reference taken earlier from
// IkuData() does not lead to the new one.
void PartyScreenManager::InitPartyIkuseiScreenData() { ikuData = std::make_shared<PartyIkuseiDataManager>(); }

PartyIkuseiDataManager& IkuData() { return *PartyScreenManager::Instance()->ikuData; }

// ---- Views ----

void PartyIkuseiDataManager::InitPartyEditView() {
  openIkuseiPartyNo = PartyOrFirst(Util::LoadInt(PPKeys::LAST_IKUSEI_PARTY_NO));
  editPartnerNo = PartnerNo::None;
  isOpenMultiWin = false;
  // Goes through the setter so that bans left from an earlier spot are cleared too.
  SetResinId(-1);
  SetFriendCard(Util::party_null_card);
  scenarioCardRowId = DataManager::user_training_data().scenario_card_row_id;
  // Cleared first, so that edits not sent and parties no longer in the records do not linger.
  partyRowIdListDic.clear();
  partyNameDic.clear();
  for (const auto& [name, number, row_ids] : DataManager::my_card_parties().list) {
    // Party 1 of the server becomes Party1, whose value is 0. Both maps get the same keys here,
    // which CheckPartyChange relies on.
    partyRowIdListDic[IkuseiPartyNo{number - 1}] = row_ids;
    partyNameDic[IkuseiPartyNo{number - 1}] = name;
  }
  OpenPartyEditWindow();
}

void PartyIkuseiDataManager::InitTrainingPartyEditView() {
  InitPartyEditView();
  // The plain edit view leaves the chosen items alone; the one before a training starts with none.
  useIkuseiItems.fill(ItemID::none);
  useEventItem = ItemID::none;
}

void PartyIkuseiDataManager::InitPartyIchiran() {
  // Drops the spot and its bans, but does not reload the parties as InitPartyEditView does.
  SetResinId(-1);
  DataManager::shibori_info().SetView(KyaraViewMode::ichiran);
}

void PartyIkuseiDataManager::OpenScenarioSelectWindow() {
  DataManager::shibori_info().SetView(KyaraViewMode::party_scenario);
}

void PartyIkuseiDataManager::OpenPartyEditWindow() {
  DataManager::shibori_info().SetView(KyaraViewMode::party);
}

// ---- The spot and the items ----

void PartyIkuseiDataManager::SetResinId(int resinId) {
  openResinId = resinId;
  // Without a spot the bans are emptied, otherwise those of the former spot would go on ruling out
  // cards.
  if (resinId == -1) return DataManager::user_training_data().SetBanKyara({}, {});
  const ResinTable::Info& spot = DataManager::resin_table().GetInfo(ResinId{resinId});
  DataManager::user_training_data().SetBanKyara(spot.ban_chara, spot.ban_card);
}

bool PartyIkuseiDataManager::IsEventResin(int resinId) {
  return DataManager::event_info_list().IsResinEvent(ResinId{resinId});
}

void PartyIkuseiDataManager::SetItem(std::span<const ItemID> items) {
  // A list of another length is logged and changes nothing, so the former choice stays.
  if (items.size() != useIkuseiItems.size()) return log::Message("@Log 指定しているアイテム数がおかしい");
  std::ranges::copy(items, useIkuseiItems.begin());
}

void PartyIkuseiDataManager::SetEventItem(ItemID id) {
  const ItemType type = TypeOfItem(id);
  // An item of any other type empties the event place instead of leaving the former choice in it.
  const bool fits = type == ItemType::yakusai_appearance_rate || type == ItemType::disaster_fixed_item;
  useEventItem = fits ? id : ItemID::none;
}

bool PartyIkuseiDataManager::IsNeedMaskEventItem() const {
  // One reason is enough to mask it. Nine minis still mask the item, ten do not.
  return !TutorialUtil::TutorialEnd() || !IsEventResin(openResinId) ||
         TutorialUtil::NeedKobetsuTutorial(KobetsuType::PreMission) ||
         DataManager::my_mini().GetCardCount() < kMinisForEventItems;
}

bool PartyIkuseiDataManager::CheckEventItemTime() const {
  const DateTime end = DataManager::event_table().GetEventEnd(DataManager::event_info_list().GetEventId());
  // At the very moment of the end nothing has run out yet. Both the event item and the ordinary
  // items are looked at, as a fitting type can be among either.
  return end < DataManager::GetAcutalServerTime() &&
         (ToInt(useEventItem) > 0 ||
          std::ranges::count(useIkuseiItems, ItemType::super_class_yakusai_appear_up, TypeOfItem) > 0);
}

// ---- Places ----

void PartyIkuseiDataManager::SetIkuseiOpenNo(int openNo) {
  openIkuseiPartyNo = PartyOrFirst(openNo);
  // The support card is shared by the parties, so it may be a member of the one being opened. The
  // member stays and the support place is emptied, or the card would stand twice.
  if (std::ranges::any_of(OpenParty(), [this](int rowId) { return IsOwnSupportCard(rowId); }))
    SetFriendCard(Util::party_null_card);
  Util::SaveInt(PPKeys::LAST_IKUSEI_PARTY_NO, ToInt(openIkuseiPartyNo));
  Util::Save();
}

PartyIkuseiDataManager::RowIds PartyIkuseiDataManager::OpenParty() const {
  // Handed out as a copy: changing the result does not change the party.
  return FindOr(partyRowIdListDic, openIkuseiPartyNo, MyCardParties::Nobody());
}

void PartyIkuseiDataManager::SetPartyPartnerCard(IkuseiPartyNo partyNo, PartnerNo partnerNo, int rowId) {
  RowIds* party = FindOrNull(partyRowIdListDic, partyNo);
  if (!party || partnerNo < PartnerNo::Partner_1 || partnerNo > PartnerNo::Partner_5) return;
  const bool to_support = partnerNo == PartnerNo::Partner_5;
  // A friend's card cannot move into a party, so when it gives way it counts as an empty place.
  const int own_support = useFriendCard ? Util::party_null_card : friendCardInfo->row_id;
  // Read before anything is written, as the card on its way out may be needed to fill the gap. In
  // 7, 8, 9, putting 9 in the first place notes 7, writes it where 9 stood, and ends as 9, 8, 7.
  const int displaced = to_support ? own_support : (*party)[ToInt(partnerNo)];

  // The card wanted is the support card, so the two trade: with support card 5, putting 5 in the
  // place of 8 makes 8 the support card. An empty id must not enter here, or it would match an
  // empty support place.
  if (rowId != Util::party_null_card && rowId == friendCardInfo->row_id) {
    if (to_support || useFriendCard) return;  // a friend's card stands nowhere else
    // Has to come before the place is written below; an empty displaced place empties the support
    // place.
    SetFriendCard(displaced);
  } else if (const PartnerNo from = SlotOf(*party, rowId);
             rowId != Util::party_null_card && from != PartnerNo::None) {
    (*party)[ToInt(from)] = displaced;
  }
  // Also ends the use of a friend's card, as the setter for row ids resets that choice.
  if (to_support) return SetFriendCard(rowId);
  (*party)[ToInt(partnerNo)] = rowId;
}

void PartyIkuseiDataManager::SetPartyPartnerCard(IkuseiPartyNo partyNo, RowIds rowIds) {
  // Each step sees the result of those before it. Giving 8, 7 to a party of 7, 8 swaps them at the
  // first step, and the second changes nothing.
  for (int slot = 0; const int rowId : rowIds) SetPartyPartnerCard(partyNo, PartnerNo{slot++}, rowId);
}

void PartyIkuseiDataManager::SetPartyName(const std::string& partyName, Callback<> callback) {
  // A party that was not loaded has no name to change, and then no callback comes either.
  if (!partyNameDic.contains(openIkuseiPartyNo)) return;
  if (WordChecker::CheckAlertWords(partyName, WordChecker::TextType::PartyName, callback)) return;
  // Keeps the party and the name by value, since the notice may be answered after another party
  // was opened; the name still goes to the one it was typed for.
  const auto store = [=, this, party = openIkuseiPartyNo] {
    partyNameDic[party] = Utf16Prefix(partyName, kLongestName);
    callback();
  };
  // Fifteen units are stored at once. Sixteen bring the notice first and are cut to fifteen after
  // it.
  if (Utf16Length(partyName) <= kLongestName) return store();
  ShowOkNotice(Localized("HOME_GAME_PARTY_IKUSEI_PARTY_NAME_ATTENTION"), {this, store});
}

bool PartyIkuseiDataManager::IsTraining() { return DataManager::user_training_data().status != 0; }

IkuseiPartyNo PartyIkuseiDataManager::TrainingPartyNo() {
  // Meaningful while a training runs, which IsTrainingOpenParty checks first.
  return IkuseiPartyNo{DataManager::user_training_data().party_id - 1};
}

void PartyIkuseiDataManager::SetScenarioCard(int rowId, bool swipeCard) {
  const int previous = std::exchange(scenarioCardRowId, rowId);
  // Taking the scenario card away changes no party. Without this return, SlotOf would find empty
  // places and rewrite them.
  if (rowId == Util::party_null_card) return;
  for (const auto& [number, party] : partyRowIdListDic) {
    // With scenario card 4 and an open party of 7, 8, 9, choosing 8 with swipeCard gives 7, 4, 9.
    // Other parties that held 8 get an empty place there.
    const bool swaps = swipeCard && number == openIkuseiPartyNo && previous > 0 && previous != rowId;
    // For a party without the card SlotOf gives None, which the range check of SetPartyPartnerCard
    // turns away. Values change during this loop but no keys, so going through the map stays
    // valid.
    SetPartyPartnerCard(number, SlotOf(party, rowId), swaps ? previous : Util::party_null_card);
  }
  if (IsOwnSupportCard(rowId)) SetFriendCard(Util::party_null_card);
}

int PartyIkuseiDataManager::GetFillEmptyScenarioCardRowId() {
  MyCard::List cards = DataManager::my_card().GetAll();
  std::erase_if(cards, [](const auto& card) {
    // Compares with the saved parties, not with the working copy, which a static method does not
    // have.
    return std::ranges::any_of(DataManager::my_card_parties().list, [&](const auto& party) {
      return SlotOf(party.cards_row_ids, card->row_id) != PartnerNo::None;
    });
  });
  // If every card stands in a party, all are candidates again. The next check is needed too, since
  // the minimum of an empty list is undefined.
  if (cards.empty()) cards = DataManager::my_card().GetAll();
  if (cards.empty()) return Util::party_null_card;

  const bool weakest = TutorialUtil::IsPreparingFirstRun();
  return std::ranges::min(
             cards, {},
             [weakest](const auto& card) {
               const double rarity = Key(DataManager::character_card_table().GetInfo(card->card_id).rarity);
               // The smallest key wins, so the minus signs turn rarity and level around: rarities
               // 4 and 3 become -4 and -3, and 4 is taken. The row id comes last and settles what
               // is still equal.
               return weakest ? SortKeys{rarity, Key(card->level), Key(card->row_id)}
                              : SortKeys{-rarity, -Key(card->level), Key(card->card_id), Key(card->row_id)};
             })
      ->row_id;
}

bool PartyIkuseiDataManager::NeedCheckWindowSetScenarioCard(int setRowId) const {
  // An empty id is ruled out first, as it would match any empty place.
  return setRowId != Util::party_null_card && std::ranges::any_of(partyRowIdListDic, [&](const auto& party) {
           return party.first != openIkuseiPartyNo && SlotOf(party.second, setRowId) != PartnerNo::None;
         });
}

void PartyIkuseiDataManager::SetFriendCard(int rowId) {
  useFriendId.clear();
  useFriendCard = false;
  // For an empty id the result has to be a card without a row, not a null pointer: friendCardInfo
  // is read without a check throughout.
  friendCardInfo = DataManager::my_card().GetCardInfo(rowId);
}

void PartyIkuseiDataManager::SetFriendCard(const std::string& friendId) {
  if (friendId.empty()) return SetFriendCard(Util::party_null_card);
  useFriendId = friendId;
  useFriendCard = true;
  const auto lender = DataManager::training_friend_info().GetSingleInfo(friendId);
  // A new card built from the lender's values, so the row id set below marks this object and no
  // record of the player.
  friendCardInfo = std::make_shared<CardCopy>(
      CardRules::CardOfValues(lender->card_id, lender->exp, lender->limit_break_count));
  friendCardInfo->row_id = Util::party_friend_card;
}

// ---- The frame of the multi-slot editor ----

void PartyIkuseiDataManager::InitMultiWinSelectFrame() {
  editPartnerNo = SlotOf(OpenParty(), Util::party_null_card);
  // With every place taken the frame is None, the place of the scenario card. That card is not
  // changed during a training, so the first partner is framed instead.
  if (IsTraining() && editPartnerNo == PartnerNo::None) editPartnerNo = PartnerNo::Partner_1;
}

void PartyIkuseiDataManager::UpdateMultiWinSelectFrame() {
  const RowIds party = OpenParty();
  const int from = std::max(ToInt(editPartnerNo), 0);
  for (int step = 0; step < kSlots; ++step) {
    // Begins with the framed place itself and wraps round, so empty places before it are found
    // last. From None it begins at the first place.
    const int slot = (from + step) % kSlots;
    if (party[slot] == Util::party_null_card) return SetEditPartnerNo(PartnerNo{slot});
  }
  // With no empty partner place, the frame moves to a missing scenario card; if that is set as
  // well, the frame stays put.
  if (scenarioCardRowId == Util::party_null_card) editPartnerNo = PartnerNo::None;
}

void PartyIkuseiDataManager::ChangeMultiWinSelectFrame(PartnerNo partnerNo) {
  // During a training the scenario card can't be framed, and in the party that is training nothing
  // can.
  if (IsTraining() && (partnerNo == PartnerNo::None || IsTrainingOpenParty())) return;
  editPartnerNo = partnerNo;
}

// ---- Setting out ----

bool PartyIkuseiDataManager::IsNoNullParty() const {
  return scenarioCardRowId == Util::party_null_card || friendCardInfo->row_id == Util::party_null_card ||
         SlotOf(OpenParty(), Util::party_null_card) != PartnerNo::None;
}

bool PartyIkuseiDataManager::FullCardPartyEdit() const {
  const auto filled = std::ranges::count_if(OpenParty(), [](int rowId) { return rowId >= 0; });
  // One card is taken off for the scenario card: a player with three cards needs two partners. The
  // support card is not counted.
  return scenarioCardRowId != Util::party_null_card &&
         filled == std::min(kSlots, DataManager::my_card().GetCardCount() - 1);
}

bool PartyIkuseiDataManager::CannotStartParty() const {
  // Outside the training tutorial a scenario card is enough, and empty partner places do not stop
  // the start.
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei))
    return scenarioCardRowId == Util::party_null_card;
  // A server without other players has no card to lend.
  return !FullCardPartyEdit() || !(useFriendCard || DataManager::training_friend_info().HasNobody());
}

PartyIkuseiDataManager::PartyChange PartyIkuseiDataManager::CheckPartyChange() const {
  PartyChange change;
  if (partyRowIdListDic.empty()) return change;  // a view that does not edit parties
  for (const auto& [number, row_ids] : partyRowIdListDic) {
    // All loaded parties go in, changed or not, in the server's numbering.
    change.parties.list.push_back({partyNameDic.at(number), ToInt(number) + 1, row_ids});
  }
  for (const auto& saved : DataManager::my_card_parties().list) {
    // A saved party without an equal in the working copy is reported by its number, so a new name
    // counts as a change just as new cards do.
    if (std::ranges::count(change.parties.list, saved) == 0) change.changedParties.push_back(saved.party_num);
  }
  change.scenarioChanged = scenarioCardRowId != DataManager::user_training_data().scenario_card_row_id;
  change.changed = change.scenarioChanged || !change.changedParties.empty();
  return change;
}

bool PartyIkuseiDataManager::CallPartyUpdateApi(Callback<> callback, Callback<> failed) const {
  const PartyChange change = CheckPartyChange();
  // Changed cards are a reason to send by themselves, even if parties and scenario card are as
  // before.
  if (!change.changed && DataManager::my_card().changed_card_rowids.empty()) return false;
  log::Message("party changed");
  Post(TrainingPartyUpdateApi(change.parties, scenarioCardRowId, change.changedParties,
                              change.scenarioChanged),
       std::move(callback), std::move(failed));
  return true;
}

void PartyIkuseiDataManager::IkuStartApi(Callback<> apiCallback, Callback<> failed) {
  // Runs at once or after the update has been answered, and reads the members at that moment. The
  // update goes first because the start names the party by number and does not list its partners.
  const auto start = [=, this] {
    // Only the player's own support card is recorded here; a friend's, with row id -2, goes to the
    // server by friend id.
    if (IsOwnSupportCard(friendCardInfo->row_id))
      DataManager::user_training_data().support_card = friendCardInfo;
    Post(TrainingStartApi(ResinId{openResinId}, ToInt(openIkuseiPartyNo) + 1, useFriendCard,
                          friendCardInfo->row_id, useFriendId, {useIkuseiItems.begin(), useIkuseiItems.end()},
                          useEventItem),
         apiCallback, failed);
  };
  if (!CallPartyUpdateApi({this, start}, failed)) start();
}

std::shared_ptr<CardCopy> PartyIkuseiDataManager::GetMyCardInfo(int rowId) const {
  // The player's records know no row -2, so the lent card has to come from here.
  return rowId == Util::party_friend_card ? friendCardInfo : DataManager::my_card().GetCardInfo(rowId);
}

Ref<PartnerKyaraShosaiWin> PartyIkuseiDataManager::ShowShosai(int rowId, Callback<> updateCallback) const {
  if (rowId != Util::party_friend_card) {
    return DataManager::ShowCardShosai(
        {.row_id = rowId, .updated = std::move(updateCallback), .show_story = true});
  }
  // A friend's card is described by its values, as there is no record to look up; updateCallback
  // is passed on for the player's own cards alone.
  return DataManager::ShowCardShosai({.card_id = friendCardInfo->card_id,
                                      .exp = friendCardInfo->exp,
                                      .limit_break_count = friendCardInfo->limit_break_count,
                                      .is_default = true});
}

}  // namespace velumen
