/*
 * Turns a reward into the names of its pictures and its texts. The reward's type picks the branch,
 * and its id is then read as the id of an item, card, tune or other thing of that type. For items,
 * the table row's type and rarity lead to an icon number, which becomes a sprite name. Types
 * without a branch get no pictures, and only a name as text.
 */
#include "game/data/RewardDisplay.h"

#include "game/core/words/ResourceNames.h"
#include "game/data/tables/home/BgmTable.h"
#include "game/data/tables/rewards/ItemEffectTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/resources/language/Localized.h"

namespace velumen::DataManager {
namespace {

// Not a number that goes into a sprite name: `GetItemSpriteFileName` turns it into an empty name.
constexpr int kNoIcon = -1;
constexpr int kSmallTpPotion = 6, kSmallMpPotion = 9;

/// The larger potions have the two numbers below.
int PotionIcon(int smallest, Rarity rarity) {
  // Counts down as rarity rises: from 6, `n` gives 6, `r` 5 and `sr` 4. `none` and `ssr` have no
  // icon.
  return rarity >= Rarity::n && rarity <= Rarity::sr ? smallest - (ToInt(rarity) - ToInt(Rarity::n))
                                                     : kNoIcon;
}

int BeastItemIcon(ItemID id) {
  constexpr int kRestoresPoints = 501, kResetsSatiety = 502;
  // Only the first effect counts. An item with no effects gets 0, matches neither case and keeps
  // its own id as the icon number.
  const auto effects = item_effect_table().GetInfo(id);
  const int effect = effects.empty() ? 0 : effects.front().effect_type;
  return effect == kResetsSatiety ? 14003 : effect == kRestoresPoints ? 14004 : ToInt(id);
}

int IconNumber(const ItemTable::Info& item) {
  switch (item.type) {
    case ItemType::tp_recover:
      return PotionIcon(kSmallTpPotion, item.rarity);
    case ItemType::mp_recover:
      return PotionIcon(kSmallMpPotion, item.rarity);
    case ItemType::vote:
      return 11000;
    case ItemType::box_gacha:
      return 12000;
    case ItemType::bingo:
      return 13000;
    case ItemType::dungeon_item:
      return 14000;
    case ItemType::rovora_key:
      return 14002;
    case ItemType::premium_stone:
      return 20000;
    case ItemType::contact_point_recover_item:
      return BeastItemIcon(item.id);
    default:
      // Kinds without a shared picture use the item's id, so each such item needs an icon of its
      // own.
      return ToInt(item.id);
  }
}

}  // namespace

std::string GetItemSpriteFileName(ItemID id) {
  const int number = IconNumber(item_table().GetInfo(id));
  return number == kNoIcon ? "" : Util::Named(Util::item_icon, number);
}

RewardSpriteNames GetRewardInfoSpriteNames(const RewardInfo& reward) {
  using Util::Named;
  switch (reward.type) {
    case RewardType::item: {
      // The rarity chooses both frames, while the icon may depend on the type as well.
      const Rarity rarity = item_table().GetInfo(ItemID(reward.id)).rarity;
      return {GetItemSpriteFileName(ItemID(reward.id)), Named(Util::item_frame, rarity),
              Named(Util::item_frame_count, rarity)};
    }
    case RewardType::partnerKyara:
      return {Named(Util::card_icon, reward.id)};
    case RewardType::missionKyara:
      return {.icon = Named(Util::mission_chara_icon, reward.id), .sheet = "kakusei_chara_icon"};
    case RewardType::exp:
      return {Util::exp_icon};
    case RewardType::stamina_limit_up:
      return {Util::stamina_limit_icon};
    case RewardType::background:
      return {Named(Util::bg_icon_small, reward.id)};
    case RewardType::title:
      return {Util::shougou_item_icon};
    case RewardType::phonograph_voice:
      return {Util::item_icon_rewardvoice};
    case RewardType::bgm:
      return {.icon = bgm_table().GetInfo(BgmId(reward.id), false).image_name, .sheet = Util::bgm_icon_sheet};
    case RewardType::special_illust:
      return {.icon = Named(Util::special_illust_icon_small, reward.id),
              .sheet = "special_illust_icon_small"};
    default:
      return {};
  }
}

RewardTexts GetRewardInfoNameDesc(const RewardInfo& reward) {
  // Looked up by the type's number before the switch, since several branches use them; items
  // replace both with the texts of their table row.
  const std::string name = LocalizedGroup("DATA_MANAGER_REWARD_INFO_NAME_{0}", ToInt(reward.type));
  const std::string description =
      LocalizedGroup("DATA_MANAGER_REWARD_INFO_DESCRIPTION_{0}", ToInt(reward.type));
  switch (reward.type) {
    case RewardType::item: {
      const ItemTable::Info& item = item_table().GetInfo(ItemID(reward.id));
      return {item.name, item.description};
    }
    case RewardType::exp:
    case RewardType::stamina_limit_up:
    case RewardType::title:
      return {name, description};
    case RewardType::background:
    case RewardType::missionKyara:
      return {reward.GetName(), description};
    case RewardType::partnerKyara:
    case RewardType::phonograph_voice:
    case RewardType::bgm:
    case RewardType::special_illust:
      // The reward's own name also serves as its description here.
      return {reward.GetName(), reward.GetName()};
    default:
      return {name};
  }
}

}  // namespace velumen::DataManager
