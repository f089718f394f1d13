/*
 * Walks up the ladder once from the player's points, noting the first prize of the next rung and
 * the nearest SSR partner card, which may lie further up. Finding the card ends the walk; without
 * one, `ssr_card` stays empty.
 */
#include "game/rovora/top/NextPointRewards.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/rewards/RewardGroupTable.h"

namespace velumen {

NextPointRewards::NextPointRewards(const EventTopInfo& ladder, int points) {
  bool is_next = true;
  for (std::size_t rung = 0; rung < ladder.reward.size(); ++rung) {
    // A rung whose points are just met is behind the player.
    if (points >= ladder.reward_point[rung]) continue;
    const std::vector<RewardInfo> prizes =
        DataManager::reward_group_table().GetInfo(ladder.reward[rung]).info;
    if (prizes.empty())
      log::Warning(
          Format("Reward Infoが見つかりませんでした。 rewardGroupId : {0}", ToInt(ladder.reward[rung])));
    // True for the first unreached rung only, even if that has no prizes.
    if (std::exchange(is_next, false)) {
      is_story = ladder.rovora_scenario_id[rung] > 0;
      if (!prizes.empty()) reward = prizes.front();
    }
    for (const RewardInfo& prize : prizes) {
      if (prize.type != RewardType::partnerKyara) continue;
      if (DataManager::character_card_table().GetInfo(CardId{prize.id}).rarity != Rarity::ssr) continue;
      ssr_card = prize;
      // With 250 points and the card at 500, this is 250.
      points_to_card = ladder.reward_point[rung] - points;
      return;
    }
  }
}

}  // namespace velumen
