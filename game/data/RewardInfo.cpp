/*
 * Turns a reward into the name to display, with `type` choosing the table in which `id` is looked
 * up. The same number names different things under different types, so an id means nothing by
 * itself. Experience and the stamina limit take a localized text, whatever their id is.
 */
#include "game/data/RewardInfo.h"

#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/home/BackgroundTable.h"
#include "game/data/tables/home/BgmTable.h"
#include "game/data/tables/home/SpecialIllustTable.h"
#include "game/data/tables/house/PhonographTables.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/rewards/ItemTable.h"
#include "game/data/tables/rewards/ShouguoTable.h"
#include "game/resources/language/Localized.h"

namespace velumen {

std::string RewardInfo::GetName() const {
  using namespace DataManager;
  // A new type needs a case here, or it ends in the default without a name.
  switch (type) {
    case RewardType::item:
      return item_table().GetInfo(ItemID{id}).name;
    case RewardType::partnerKyara:
      return character_card_table().GetInfo(CardId{id}).name;
    case RewardType::missionKyara:
      return mission_character_table().GetInfo(MissionCharaId{id}).name;
    case RewardType::exp:
      return Localized("ITEM_EXP");
    case RewardType::stamina_limit_up:
      return Localized("ITEM_STAMINA_LIMIT_UP");
    case RewardType::background:
      return background_table().GetInfo(BackgroundId{id}).background_name;
    case RewardType::title:
      return shougou_table().GetInfo(ShougouId{id}).name;
    case RewardType::phonograph_voice:
      return phonographVoiceTable().GetInfo(PhonographId{id}).name;
    case RewardType::bgm:
      return bgm_table().GetInfo(BgmId{id}, false).bgm_name;
    case RewardType::special_illust:
      return special_illust_table().GetInfo(SpecialIllustId{id}).special_illust_name;
    // Reached by `none`, the type of a default `RewardInfo`, and by numbers that the enum leaves
    // out, such as 4.
    default:
      return {};
  }
}

}  // namespace velumen
