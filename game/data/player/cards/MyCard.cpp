/*
 * Reads the server's card rows and holds them sorted by card id, so that the copies of one card
 * stand together. Rebuild and AddCard both end in Append, while UpdateCards and UpdateCardFull
 * write into the held copies that screens share. The home and lend cards stand in
 * UserTrainingData; the choice kept here has the row id and the mark of the change, and an answer
 * overrides it once that mark is confirmed or the card is gone.
 */
#include "game/data/player/cards/MyCard.h"

#include <unordered_map>

#include "game/data/player/cards/RemovedCardInfo.h"
#include "game/data/player/cards/UserCharacterCardAlbum.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {
namespace {

constexpr int kLevelsPerLimitBreak = 5;

void ReadGrowth(const Json& data, CardCopy& card) {
  card.exp = data.Get<int>("exp");
  card.level = data.Get<int>("level");
  card.max_level = data.Get<int>("max_level");
  card.limit_break_count = data.Get<int>("limit_break_count");
}

MyCard::List ReadCards(const Json& data) {
  MyCard::List cards;
  for (const Json& entry : data["cards"].Items()) {
    if (entry["row_id"].IsNull()) continue;
    CardCopy& card = *cards.emplace_back(std::make_shared<CardCopy>());
    card.row_id = entry.Get<int>("row_id");
    card.card_id = entry.Get<CardId>("card_id");
    ReadGrowth(entry, card);
    card.commu_bonus_rates = entry.Get<std::vector<int>>("commu_bonus_rates");
    card.lock_ = entry.Get<bool>("lock");
    card.favorite = entry.Get<bool>("favorite");
    card.get_time = entry.Get<DateTime>("get_time");
  }
  return cards;
}

template <class Test>
MyCard::List Where(const MyCard::List& cards, Test test) {
  MyCard::List found;
  for (const auto& card : cards) {
    if (test(*card)) found.push_back(card);
  }
  return found;
}

}  // namespace

// With 30 in the table and one limit break this gives 30 + 5 * 1 = 35.
int CardCopy::MaxLevel() const {
  return DataManager::character_card_table().GetInfo(card_id).max_level +
         kLevelsPerLimitBreak * limit_break_count;
}

void MyCard::Rebuild(const Json& data) {
  List cards = ReadCards(data);
  // This must come before the list is cleared, since the unsent flags are copied from the old
  // copies.
  for (const auto& card : cards) KeepUnsentFlags(*card);
  card_list.clear();
  Append(std::move(cards));
}

void MyCard::AddCard(const Json& data) { Append(ReadCards(data)); }

void MyCard::Append(List cards) {
  for (auto& card : cards) {
    DataManager::removeCardInfo().UpdateRemoveCardInfo(card->card_id);
    card_list.push_back(std::move(card));
  }
  // GetHasCardList searches by halves and needs this order. The sort is stable, so copies of the
  // same card stay in the order in which they were added.
  std::ranges::stable_sort(card_list, {}, &Info::card_id);
}

void MyCard::UpdateCards(const Json& data) {
  for (const Json& flags : data["card_flags"].Items()) UpdateFlags(flags);
}

void MyCard::UpdateCardFull(const Json& data) {
  const std::shared_ptr<Info> card = Find(data.Get<int>("row_id"));
  if (!card) return;
  UpdateFlags(data);
  ReadGrowth(data, *card);
  // The held copy's number of rates decides, so further rates in the data are ignored.
  for (std::size_t i = 0; i < card->commu_bonus_rates.size(); ++i) {
    card->commu_bonus_rates[i] = data["commu_bonus_rates"][i].As<int>();
  }
}

MyCard::List MyCard::GetCharaCardList(CharaId chara_id) const {
  const CharacterCardTable& table = DataManager::character_card_table();
  return Where(card_list, [&](const Info& card) { return table.GetInfo(card.card_id).chara_id == chara_id; });
}

// The first pass finds the lowest row id of each card, the second keeps exactly those objects,
// compared by address, so the given order stays. Rows 3, 12 and 7 of cards 11, 101 and 101 give 3
// and 7. `cards` keeps the copies alive while the plain pointers are in use.
MyCard::List MyCard::GetMyCardList(List cards) {
  std::unordered_map<CardId, const Info*> oldest;
  for (const auto& card : cards) {
    const Info*& known = oldest[card->card_id];
    if (!known || card->row_id < known->row_id) known = card.get();
  }
  return Where(cards, [&](const Info& card) { return oldest[card.card_id] == &card; });
}

MyCard::List MyCard::GetHasCardList(CardId card_id) const {
  const auto copies = std::ranges::equal_range(card_list, card_id, {}, &Info::card_id);
  return {copies.begin(), copies.end()};
}

std::vector<int> MyCard::GetHasCard(CardId card_id) const {
  std::vector<int> row_ids;
  for (const auto& card : GetHasCardList(card_id)) row_ids.push_back(card->row_id);
  return row_ids;
}

void MyCard::UpdateCardAlbum() const {
  for (const auto& card : card_list) DataManager::user_card_album().InnerAddKyara(card->card_id);
}

// Lists the replaced card as changed, which makes a party update due, and keeps the mark of that
// change so that UpdateHomeAndLend can tell whether the server knows the choice.
void MyCard::SetForFriend(int row_id) {
  const int before = std::exchange(DataManager::user_training_data().lend_card_id, row_id);
  lend = {row_id, changed_card_rowids.Add(before)};
}

void MyCard::SetHomeRowId(int row_id) {
  const int before = std::exchange(DataManager::user_training_data().home_card_id, row_id);
  home = {row_id, changed_card_rowids.Add(before)};
}

void MyCard::UpdateHomeAndLend(const Json& data) {
  UserTrainingData& training = DataManager::user_training_data();
  training.home_card_id = UnlessChosenHere(home, data.Get("home_card_id", training.home_card_id));
  training.lend_card_id = UnlessChosenHere(lend, data.Get("lend_card_id", training.lend_card_id));
  // A choice is listed under the card that it replaced, which may just have been sold. The update is still
  // due.
  if (changed_card_rowids.empty() && !changed_card_rowids.IsConfirmed(std::max(home.at, lend.at))) {
    changed_card_rowids.Add(CardCopy::kNoRow);
  }
}

// An emptied choice has mark 0, which counts as confirmed from the start, so the next answer
// decides. A choice made after `mark` stays.
void MyCard::ConfirmHomeCard(ChangedRows::Mark mark) {
  if (home.at <= mark) home = {};
}

// A choice made at mark 3 holds while only 2 is confirmed and its card is still held. Once 3 is
// confirmed, or the card is sold, the server's row id is taken.
int MyCard::UnlessChosenHere(const Choice& choice, int servers_row_id) const {
  return !changed_card_rowids.IsConfirmed(choice.at) && Find(choice.row_id) ? choice.row_id : servers_row_id;
}

}  // namespace velumen
