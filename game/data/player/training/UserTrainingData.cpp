/*
 * Keeps what the server tells of the player's training. The constructor reads the home answer and
 * goes on to the run's fields only if "status" is not 0; SetIkuseiStartData fills them when a run
 * begins during play. Both ways set `support_card` to a held card or to one built from the
 * friend's data, or leave it null. Disaster tokens are found by part and turn, and taken out by
 * their text.
 */
#include "game/data/player/training/UserTrainingData.h"

#include "engine/device/DeviceTime.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/cards/MyCard.h"
#include "game/data/player/stories/ScenarioSelectInfo.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {
namespace {

// The level is not read from the answer but looked up from the experience and the card's rarity,
// so `card_id` and `exp` must be filled first.
std::shared_ptr<CardCopy> ReadFriendsCard(const Json& data) {
  auto card = std::make_shared<CardCopy>();
  card->card_id = data.Get<CardId>("card_id");
  card->exp = data.Get<int>("exp");
  const Rarity rarity = DataManager::character_card_table().GetInfo(card->card_id).rarity;
  card->level = DataManager::card_level_table().GetInfoByExp(card->exp, ToInt(rarity)).level;
  card->limit_break_count = data.Get<int>("limit_break_count");
  card->commu_bonus_rates = data.Get<std::vector<int>>("commu_bonus_rates");
  return card;
}

}  // namespace

DisasterPool::DisasterPool(const Json& data) {
  for (const Json& entry : DataManager::OptionalItems(data, "disaster_pool")) {
    list.push_back(
        {entry.Get<std::string>("token"), entry.Get<IkuPartId>("part_id"), entry.Get<int>("turn_no")});
  }
}

std::string DisasterPool::GetDisasterToken(IkuPartId part_id, int turn_no) const {
  for (const Info& entry : list) {
    if (entry.part_id == part_id && entry.turn_no == turn_no) return entry.token;
  }
  return {};
}

void DisasterPool::RemoveDisasterToken(std::string_view token) {
  // Takes out one entry at most; a token that is not listed changes nothing.
  const auto entry = std::ranges::find(list, token, &Info::token);
  if (entry != list.end()) list.erase(entry);
}

UserTrainingData::UserTrainingData(const Json& data)
    : status(data.Get<int>("status")),
      scenario_card_row_id(data.Get<int>("user_scenario_card_id")),
      home_card_id(data.Get<int>("home_card_id")),
      lend_card_id(data.Get<int>("lend_card_id")),
      disasterPool(data) {
  UpdateHomeDisplay(data);
  if (status != 0) ReadOpenRun(data);
}

void UserTrainingData::UpdateHomeDisplay(const Json& data) {
  special_illust_id = data.Get("special_illust_id", SpecialIllustId::none);
  home_card_status = data.Get("home_card_status", HomeCardStatus::Live2d);
  // Tells whether the key was there, not what it held: a default value that was sent still counts.
  // A missing key has also just put the value itself back to its default.
  is_parm_special_illust_id = data.Find("special_illust_id") != nullptr;
  is_parm_home_card_status = data.Find("home_card_status") != nullptr;
}

void UserTrainingData::ReadOpenRun(const Json& data) {
  resin_id = data.Get<ResinId>("resin_id");
  party_id = data.Get<int>("party_no");
  scenario_card_params = data.Get<std::vector<int>>("param");
  part_id = data.Get<std::vector<IkuPartId>>("part_id_candidates");
  // One name is taken for each candidate, so the answer must hold at least as many names. They are
  // appended, which needs `part_names` to be empty, as it is in the constructor.
  for (std::size_t i = 0; i < part_id.size(); ++i)
    part_names.push_back(data["part_names"][i].As<std::string>());
  commu_level = data.Get<std::vector<int>>("commu_level");
  part_num = data.Get<int>("part_no");
  // The player's own card comes as a bare row id and is looked up among the held cards, which must
  // be loaded by then; a friend's card comes with its own data.
  if (const Json* own = data.Find("support_card_self")) {
    support_card = DataManager::my_card().GetCardInfo(own->As<int>());
  } else {
    support_isFriend = true;
    if (const Json* borrowed = data.Find("support_card_friend")) support_card = ReadFriendsCard(*borrowed);
  }
  use_items = data.Get("items", std::vector<ItemID>());
  event_item_id = data.Get("event_item_id", event_item_id);
}

// `resin_id`, `use_items` and `event_item_id` are not touched here and keep what they held.
void UserTrainingData::SetIkuseiStartData(const Json& data, int party_num, int self_card_id) {
  status = 1;
  party_id = party_num;
  part_id = {data.Get<IkuPartId>("part_id")};
  part_num = data.Get<int>("part_no");
  part_names = {data.Get<std::string>("part_name")};
  scenario_card_params = data.Get<std::vector<int>>("param");
  commu_level = data.Get<std::vector<int>>("commu_level");
  disasterPool = DisasterPool(data);

  const Json* borrowed = data.Find("friend_card");
  support_isFriend = borrowed != nullptr;
  if (borrowed) {
    support_card = ReadFriendsCard(*borrowed);
    support_card->row_id = 1;  // anything but "no card"
    support_card->max_level = DataManager::character_card_table().GetInfo(support_card->card_id).max_level;
    support_card->get_time = DeviceTime();
  } else {
    support_card =
        self_card_id == CardCopy::kNoRow ? nullptr : DataManager::my_card().GetCardInfo(self_card_id);
  }
}

void UserTrainingData::SetBanKyara(std::vector<CharaId> chara_ids, std::vector<CardId> card_ids) {
  ban_chara_id = std::move(chara_ids);
  ban_card_id = std::move(card_ids);
}

// Either list is enough: a banned character is refused with whatever card, a banned card whatever
// character is asked about.
bool UserTrainingData::CheckBanKyara(CharaId chara_id, CardId card_id) const {
  return std::ranges::count(ban_chara_id, chara_id) > 0 || std::ranges::count(ban_card_id, card_id) > 0;
}

bool UserTrainingData::HasReadEpi(IkuEpiId epi_id) const {
  return DataManager::scenario_select_info().CheckResinEpiRead(ToInt(epi_id));
}

}  // namespace velumen
