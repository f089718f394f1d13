/*
 * Tracks which box of an event's box gacha is open and what has been taken from each. The event's
 * data sets the start; after that, roll and reset answers move the current ids and the taken
 * rewards along. Taken rewards are filed by gacha id, not by box id.
 */
#include "game/data/player/events/EventBoxGachaInfo.h"

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/tables/Search.h"

namespace velumen {

EventBoxGachaInfo::EventBoxGachaInfo(const Json& event)
    : box_count(event.Get<int>("box_count")),
      piece_id(event.Get<ItemID>("box_piece_id")),
      required_piece_count(event.Get<int>("box_required_piece_count")),
      box_close_date(event.Get<DateTime>("box_close_date")),
      _current_box_id(event.Get<int>("box_current_id")),
      _current_box_gacha_id(event.Get<int>("box_gacha_id")) {
  log::Message(Format("box_count : {0}", box_count));
  ReadAcquired(event, "box_acquired_rewards");
}

// Replaces everything held with what this answer tells; without the key, or with an empty value,
// nothing remains. The member names are the gacha ids as text, so "12" files its rewards under 12.
void EventBoxGachaInfo::ReadAcquired(const Json& data, std::string_view key) {
  acquired_reward.clear();
  const Json* boxes = data.Find(key);
  if (!boxes || boxes->Size() == 0) return;  // an empty one may be written as a list
  for (const auto& [gacha_id, taken] : boxes->Members()) {
    std::vector<BoxGachaReward>& rewards = acquired_reward[ParseInt(gacha_id)];
    for (const Json& each : taken.Items()) {
      rewards.push_back({each.Get("gacha_group_id", 0), each.Get("reward_group_id", RewardGroupId{}),
                         each.Get("count", 0)});
    }
  }
}

// Ids and the reset flag keep their value if the answer leaves them out, whereas both reward lists
// are replaced as a whole.
void EventBoxGachaInfo::UpdateEventBoxGahcaRollAPI(const Json& answer) {
  _current_box_id = answer.Get("box_id", _current_box_id);
  _current_box_gacha_id = answer.Get("gacha_id", _current_box_gacha_id);
  _reset_flag = answer.Get("reset_flag", _reset_flag);
  current_rewards.clear();
  for (const Json& each : DataManager::OptionalItems(answer, "current_rewards"))
    current_rewards.push_back({each.Get<RewardGroupId>("reward_group_id"), each.Get<bool>("special_flag")});
  ReadAcquired(answer, "acquired_rewards");
}

void EventBoxGachaInfo::UpdateEventBoxResetAPI(const Json& answer) {
  _current_box_id = answer.Get("next_box_id", _current_box_id);
  // Has to come before the erase below, which clears the box that is now current. If the next
  // gacha id is 5, only the rewards under 5 go; those of the box just left stay.
  _current_box_gacha_id = answer.Get("next_gacha_id", _current_box_gacha_id);
  // A box that comes again is full again.
  if (answer.Find("next_gacha_id")) acquired_reward.erase(_current_box_gacha_id);
}

// The span looks into the stored list, so it must not be kept beyond the next roll or reset
// answer.
std::span<const EventBoxGachaInfo::BoxGachaReward> EventBoxGachaInfo::GetAcquiredRewardListByBoxId(
    int gacha_id) const {
  const auto found = acquired_reward.find(gacha_id);
  if (found == acquired_reward.end()) return {};
  return found->second;
}

// Searches this gacha's list alone, so the same reward group taken from another box does not
// count.
const EventBoxGachaInfo::BoxGachaReward& EventBoxGachaInfo::GetAcquiredReward(
    int gacha_id, RewardGroupId rewardGroupId) const {
  return FirstWhere(GetAcquiredRewardListByBoxId(gacha_id),
                    Is(&BoxGachaReward::reward_group_id, rewardGroupId));
}

}  // namespace velumen
