/*
 * Turns the "gachas" of an answer into a map from draw to buttons, and tells from it what is on
 * offer and what the player can pay for. UpdateInfo rebuilds the map as a whole. The button
 * lookups go through GetGachaButton, which gives an empty span for an unknown draw, so nothing
 * built on it needs a check of its own. Tickets are counted anew at each call, so a result can
 * change between two answers.
 */
#include "game/data/player/shops/GachaInfo.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"
#include "game/data/player/MyItem.h"
#include "game/data/tables/shops/GachaTables.h"

namespace velumen {
namespace {

/// The draws up to this one are always there.
constexpr GachaId kLastStandingGacha{5};

bool Holds(ItemID id) { return DataManager::my_item().GetitemCount(id) > 0; }

GachaInfo::Info ReadButton(const Json& button) {
  std::optional<GachaInfo::LotteryRewardTime> slips;
  // Without this member the period stays empty, unlike in a default Info, which holds one with
  // default times.
  if (const Json* time = button.Find("lottery_reward"))
    slips = {time->Get<DateTime>("start_time"), time->Get<DateTime>("end_time")};
  return {
      .id = button.Get<GachaButtonId>("id"),
      .step = button.Get("step", -1),
      .step_count = button.Get("max_step", -1),
      .cost_item_id = button.Get<ItemID>("cost_item_id"),
      .cost_count = button.Get<int>("cost_count"),
      .card_count = button.Get("card_count", -1),
      .color = button.Get("color", GachaButtonColor::blue),
      .button_name = button.Get("button_name", ""),
      .kakutei_type = button.Get("kakutei_type", GachaButtonTypeId::none),
      .step_text = button.Get("text", ""),
      .lottery_reward_time = slips,
      .isOpneOmikuji = slips && slips->IsOpen(),
      .priority_cost_item_id = button.Get("priority_cost_item_id", ItemID::none),
      .priorty_color = button.Get("priority_color", 0),
  };
}

}  // namespace

GachaInfo::LotteryReward::LotteryReward(const Json& data) : rarity(data.Get<int>("lottery_id")) {
  for (const Json& reward : data["lottery_box_presents"].Items())
    lottery_box_presents.push_back(DataManager::ParseRewardInfo(reward));
}

void GachaInfo::UpdateInfo(const Json& answer) {
  dict.clear();
  for (const auto& [id, offered] : DataManager::OptionalMembers(answer, "gachas")) {
    // Makes the entry even for a draw without buttons, so its id still shows up in GetGachaIdList.
    std::vector<Info>& buttons = dict[GachaId(ParseInt(id))];
    for (const Json& button : offered.Items()) buttons.push_back(ReadButton(button));
  }
}

bool GachaInfo::LotteryRewardTime::IsOpen() const {
  const DateTime now = DataManager::GetAcutalServerTime();
  // Both ends count as open. An end equal to DateTime::Min() means no end and needs its own test,
  // since now lies past it.
  return start_time <= now && (now <= end_time || end_time == DateTime::Min());
}

GachaInfo::Info GachaInfo::GetSingleGachaButton(GachaId gacha_id, GachaButtonId id) const {
  for (const Info& button : GetGachaButton(gacha_id)) {
    if (button.id == id) return button;
  }
  // The default Info has isOpneOmikuji false but does hold a period, which lets
  // isLotterryRewardTime and isOpenLottery differ for a missing button.
  return {};
}

bool GachaInfo::IsPriorityCostItem(const Info& button) {
  return button.priority_cost_item_id != ItemID::none && Holds(button.priority_cost_item_id);
}

bool GachaInfo::isLotterryRewardTime(GachaId gacha_id, GachaButtonId id) const {
  return GetSingleGachaButton(gacha_id, id).isOpneOmikuji;
}

bool GachaInfo::isOpenLottery(GachaId gacha_id, GachaButtonId id) const {
  const std::optional<LotteryRewardTime> time = GetSingleGachaButton(gacha_id, id).lottery_reward_time;
  return time && time->IsOpen();
}

void GachaInfo::ClearResult() {
  result.clear();
  has_present = false;
  result_gacha_itemId = ItemID::none;
  lottery_reward.reset();
}

std::vector<GachaId> GachaInfo::GetGachaIdList() const {
  std::vector<GachaId> ids;
  for (const auto& [id, buttons] : dict) ids.push_back(id);
  return ids;
}

// The span points into dict, so it must not be kept across UpdateInfo.
std::span<const GachaInfo::Info> GachaInfo::GetGachaButton(GachaId id) const {
  const std::vector<Info>* buttons = FindOrNull(dict, id);
  return buttons ? *buttons : std::span<const Info>();
}

bool GachaInfo::IsLimitedGacha(GachaId id) const {
  using enum GachaFlagType;
  constexpr GachaFlagType kForTickets[] = {limited_ticket, limited_select, ticket_gacha,
                                           limited_selective_gacha};
  if (std::ranges::count(kForTickets, DataManager::gacha_table().GetInfo(id).flag_type) == 0) return false;

  // One ticket is enough, whatever cost_count says: with 1 held and a cost of 10, the draw is not
  // limited.
  const auto can_pay = [](const Info& button) {
    return Holds(button.cost_item_id) || IsPriorityCostItem(button);
  };
  const std::span<const Info> buttons = GetGachaButton(id);
  // none_of is true of an empty list, so a draw without buttons has to be ruled out first.
  return !buttons.empty() && std::ranges::none_of(buttons, can_pay);
}

std::vector<GachaId> GachaInfo::GetSaveGachaIdList() const {
  std::vector<GachaId> ids = GetGachaIdList();
  // Draw 5 goes by its id alone, while 6 stays unless IsLimitedGacha holds for it.
  std::erase_if(ids, [&](GachaId id) { return id <= kLastStandingGacha || IsLimitedGacha(id); });
  return ids;
}

}  // namespace velumen
