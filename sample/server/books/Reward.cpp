#include "sample/server/books/Reward.h"

#include <limits>

#include "sample/server/Refusal.h"
#include "sample/server/books/Rows.h"

namespace velumen::sample {
namespace {

int IdOfReward(const Row& row, RewardType type) {
  using enum RewardType;
  constexpr std::pair<RewardType, const char*> kColumns[] = {
      {item, "item_id"},   {partnerKyara, "card_id"},           {background, "background_id"},
      {title, "title_id"}, {phonograph_voice, "phonograph_id"}, {special_illust, "special_illust_id"},
      {bgm, "bgm_id"}};
  for (const auto& [kind, column] : kColumns) {
    if (kind == type) return row.Int(column);
  }
  return 0;
}

}  // namespace

Reward Reward::FromJson(const Json& written) {
  return {written.Get<RewardType>("type"), written.Get("id", 0), written.Get("count", 1)};
}

Json Reward::ToJson() const { return Json::Object({{"type", type}, {"id", id}, {"count", count}}); }

std::vector<Reward> RewardsOf(int reward_group_id, int times) {
  std::vector<Reward> rewards;
  for (const Row* row : RowsOf("RewardGroupTable").Where("reward_group_id", reward_group_id)) {
    const RewardType type{row->Int("type")};
    const std::int64_t count = std::int64_t{row->Int("count")} * times;
    RefuseUnless(count >= 0 && count <= std::numeric_limits<int>::max());
    rewards.push_back({type, IdOfReward(*row, type), static_cast<int>(count)});
  }
  return rewards;
}

Json ToJson(const std::vector<Reward>& rewards) {
  Json written = Json::Array();
  for (const Reward& reward : rewards) written.Add(reward.ToJson());
  return written;
}

}  // namespace velumen::sample
