/*
 * Shows one costume as an icon and works out whether the player may choose it yet. The reward
 * table gives the understanding that the costume needs, the room data gives what the player has
 * reached, and the two static methods compare them for `Show` without needing a component.
 */
#include "game/cards/picker/PartyPartnerCostume.h"

#include <algorithm>

#include "engine/draw/Image.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/tables/house/RoomRewardTables.h"
#include "game/resources/content/ShowPicture.h"

namespace velumen {
namespace {

const Registered<PartyPartnerCostume> registered;

constexpr Color kLockedTint{0.7f, 0.7f, 0.7f, 1};

/// Empty until the rooms have been visited.
RoomCharaInfo::Info RoomOf(CharaId id) { return FindOr(DataManager::room_chara_info().dict, id); }

}  // namespace

// The first matching rule wins. With none the need is 0, so a count of 0 is already enough for
// `IsReleased`.
int PartyPartnerCostume::NeedUnderstandCount(const CostumeTable::Info& info) {
  for (const RoomRewardTable::Info& rule : DataManager::room_reward_table().GetInfoList(info.chara_id)) {
    if (rule.reward_type == RoomRewardType::costume && rule.reward_value == ToInt(info.costume_id))
      return rule.value;
  }
  return 0;
}

bool PartyPartnerCostume::IsReleased(const CostumeTable::Info& info) {
  return RoomOf(info.chara_id).understanding_count >= NeedUnderstandCount(info);
}

void PartyPartnerCostume::Show(const CostumeTable::Info& info) {
  const bool isReleased = IsReleased(info);
  // The last stands for all that the program does not know.
  ShowPicture(image,
              localizedIconSprs.at(std::min<std::size_t>(info.icon_id - 1, localizedIconSprs.size() - 1)));
  // Both branches set a colour, so a component shown again for another costume loses the old tint.
  image->SetColor(isReleased ? Color{} : kLockedTint);
  lock->SetActive(!isReleased);
  kisekae_select_icon->SetActive(RoomOf(info.chara_id).wearing_costume_id == ToInt(info.costume_id));
}

}  // namespace velumen
