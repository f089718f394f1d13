/*
 * Holds the wizards' clothes and degrees of understanding, and finds out what each answer has
 * added. The constructor fills the dictionary from a list, while later updates bring a single
 * character, whose entry is compared with the held one and then replaces it. New costumes and
 * faces go two ways: to `room_new_reward_info`, which saves them as marks, and to
 * `item_difference_dic`, for the room to announce.
 */
#include "game/data/player/house/RoomCharaInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/house/RoomNewRewardInfo.h"
#include "game/data/player/house/WizardsHouseInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CostumeTable.h"

namespace velumen {
namespace {

RoomCharaInfo::Info ReadChara(const Json& data) {
  return {.chara_id = data.Get("char_id", CharaId{}),
          .wearing_card_id = data.Get("wearing_card_id", 0),
          .wearing_costume_id = data.Get("wearing_costume_id", 0),
          .costume_ids = data.Get("costume_ids", std::vector<int>()),
          .facial_expression_ids = data.Get("facial_expression_ids", std::vector<int>()),
          .understanding_degree = data.Get("understanding_degree", 0),
          .understanding_count = data.Get("understanding_count", 0)};
}

// Gives the ids that are not yet known, in their own order: {1, 5, 6} without {1, 5} is {6}.
std::vector<int> Without(std::vector<int> ids, const std::vector<int>& known) {
  std::erase_if(ids, [&](int id) { return std::ranges::count(known, id) > 0; });
  return ids;
}

}  // namespace

RoomCharaInfo::RoomCharaInfo(const Json& data)
    : understanding_next_reset_time(data.Get("understanding_next_reset_time", DateTime())),
      understanding_count_per_period(data.Get("understanding_count_per_period", 0)) {
  DataManager::wizards_house_info().UpdateUnderstandingResetCount(data);
  for (const Json& entry : DataManager::OptionalItems(data, "room_char_info")) {
    const Info chara = ReadChara(entry);
    // `emplace` leaves an existing entry alone, so the first of two entries for a character wins.
    dict.emplace(chara.chara_id, chara);
  }
}

RoomCharaInfo::Info RoomCharaInfo::GetInfo(CharaId chara_id) const {
  if (!dict.contains(chara_id)) log::Error("存在しないキャラIDです。chara_id:" + NameKey(chara_id));
  return FindOr(dict, chara_id);
}

// Tries the worn card, then the worn costume, then the character's "_main" model. A card without a
// model name, or a grown-up's when that is not wanted, falls through to the costume.
std::string RoomCharaInfo::ModelOf(CharaId chara_id, bool may_be_adult) const {
  const Info worn = FindOr(dict, chara_id);
  if (worn.wearing_card_id != 0) {
    const auto& card = DataManager::character_card_table().GetInfo(CardId{worn.wearing_card_id});
    if (!card.live2d_name.empty() && (may_be_adult || !card.adult_flag)) return card.live2d_name;
  }
  for (const CostumeTable::Info& costume : DataManager::costume_table().GetInfoList(chara_id)) {
    if (ToInt(costume.costume_id) == worn.wearing_costume_id) return costume.live2d_name;
  }
  // Id 0 means that no costume was named, so falling back is normal then and is not logged.
  if (worn.wearing_costume_id != 0)
    log::Warning(Format("API 指定のコスチュームID が CSVにない。API 指定の ID:{0}", worn.wearing_costume_id));
  return NameKey(chara_id) + "_main";
}

void RoomCharaInfo::UpdateRoomCharaInfo(const Json& data) {
  // Must come before the update, which writes the fresh degree of the one character in the answer.
  // With degrees 3 and 4 and an answer that gives the first 5, the result is 5 and 0. An answer
  // without "room_char_info" leaves everybody at 0.
  for (auto chara = dict.begin(); chara != dict.end(); ++chara) chara.value().understanding_degree = 0;
  UpdateCharaInfo(data);
}

void RoomCharaInfo::UpdateCharaInfo(const Json& data) {
  const Json* entry = data.Find("room_char_info");
  if (!entry) return;
  const Info fresh = ReadChara(*entry);
  // Creates an empty entry for an unknown character, so all that he brings counts as new.
  Info& held = dict[fresh.chara_id];
  // Both comparisons need the held lists as they were, so `held` is overwritten only at the end.
  const std::vector<int> costumes = Without(fresh.costume_ids, held.costume_ids);
  const std::vector<int> faces = Without(fresh.facial_expression_ids, held.facial_expression_ids);
  DataManager::room_new_reward_info().AddDictInfo(fresh.chara_id, costumes, faces);
  std::vector<int>& new_costumes = item_difference_dic[RoomRewardType::costume];
  std::vector<int>& new_faces = item_difference_dic[RoomRewardType::face];
  // Costumes and faces are noted together or not at all: while a costume still waits, a new face
  // is not added here either, though its mark has been saved above.
  if (new_costumes.empty() && new_faces.empty()) {
    new_costumes = costumes;
    new_faces = faces;
  }
  held = fresh;
}

}  // namespace velumen
