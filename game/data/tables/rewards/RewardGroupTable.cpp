#include "game/data/tables/rewards/RewardGroupTable.h"

#include "game/data/tables/home/BgmTable.h"
#include "game/data/tables/rewards/ItemTable.h"

namespace velumen {
namespace {

const RegisterTable<RewardGroupTable> registered;

}  // namespace

void RewardGroupTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return RewardInfo{
        .type = row[3],
        .id = row[GetIdColumnIndex(row[3])],
        .count = row[9],
        .phonograph_id = row[10].MayBeEmpty(),
    };
  });
}

RewardGroup RewardGroupTable::GetInfo(RewardGroupId id) const {
  const std::span<const RewardInfo> rewards = rows.Get(id);
  if (rewards.empty()) return {};
  return {.info = {rewards.begin(), rewards.end()}, .table_id = id};
}

RewardGroup RewardGroupTable::GetPhonographReward(PhonographId id) const {
  for (const RewardGroupId group : rows.Keys()) {
    for (const RewardInfo& reward : rows.Get(group)) {
      if (reward.type != RewardType::phonograph_voice) break;
      if (reward.id == ToInt(id)) return GetInfo(group);
    }
  }
  return {};
}

RewardIconNames RewardGroupTable::GetRewardIconFileName(const RewardInfo& reward) {
  const std::string id = std::to_string(reward.id);
  switch (reward.type) {
    case RewardType::item:
      return {"item_icon-" + id,
              "item_icon-frame_" + NameKey(DataManager::item_table().GetInfo(ItemID{reward.id}).rarity)};
    case RewardType::partnerKyara:
      return {"card_icon_" + id};
    case RewardType::exp:
      return {"item_icon_exp"};
    case RewardType::stamina_limit_up:
      return {"item_icon_tplimitup"};
    case RewardType::background:
      return {"home_bg_icon_s_" + id};
    case RewardType::title:
      return {"syougou_icon_" + id};
    case RewardType::bgm:
      return {DataManager::bgm_table().GetInfo(BgmId{reward.id}, false).image_name};
    case RewardType::special_illust:
      return {"special_illust_icon_small_" + id};
    default:
      return {};
  }
}

int RewardGroupTable::GetIdColumnIndex(RewardType type) {
  switch (type) {
    case RewardType::item:
      return 4;
    case RewardType::partnerKyara:
      return 5;
    case RewardType::background:
      return 7;
    case RewardType::title:
      return 8;
    case RewardType::phonograph_voice:
      return 10;
    case RewardType::special_illust:
      return 11;
    case RewardType::bgm:
      return 12;
    default:
      return 0;
  }
}

}  // namespace velumen
