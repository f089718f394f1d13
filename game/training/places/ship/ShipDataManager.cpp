/*
 * Runs a place where lessons and rest move a gauge, and the gauge's rank decides which item floats
 * by. Crossing into another rank draws a new item, with a chance fixed from one of the player's
 * params. The player may haul it in for stamina, throw for it, or wait once to double its yield.
 * Items of the lower ranks become drops; those of the higher ranks stay in use and act until all
 * of them have run their time. Picking up empties the gauge, and while items are in use, the gauge
 * draws no new pick.
 */
#include "game/training/places/ship/ShipDataManager.h"

#include <algorithm>
#include <cmath>

#include "game/data/player/training/PartResultInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

const RegisterPlace<ShipDataManager> registered(SpecialCommandId::Ship);

// Rank r covers the gauge from 30r + 1 to 30r + 30; an empty gauge has no rank.
constexpr int kGaugePerRank = 30;
// The first two lists of items hold drops; the items from the third list on act instead.
constexpr int kRanksOfDrops = 2;
/// The progress of an item that was just picked up: the first count passes over it. It is saved with the
/// item.
constexpr int kJustPickedUp = -1;

}  // namespace

void ShipDataManager::BuildPlace() {
  std::array<int, 4> rate1{}, count1{};
  std::array<int, 2> rate2{}, count2{};
  std::array<int, 6> rate4{};
  int rate3 = 0, base_rate = 0, partner_rate = 0;
  // The values are read in the order of these arguments, so the order is part of the tuning's
  // format.
  ReadTuning(SpecialCommandId::Ship, onSuccess, onStreak, onFailure, onRest, costGet, costWait, rate1, count1,
             rate2, count2, rate3, rate4, costByRank, base_rate, partner_rate, requirementByRank);
  CheckTunedWeights("rate1", rate1);
  CheckTunedWeights("rate2", rate2);
  CheckTunedWeights("rate3", {&rate3, 1});
  CheckTunedWeights("rate4", rate4);
  for (const auto& [least, most] : requirementByRank) CheckTunedRange("requirement", least, most);
  // The rank made from the gauge is used as an index into the item lists, so the gauge must be in
  // range.
  gauge = std::clamp(gauge, 0, maxGauge);

  using enum DropItemType;
  const auto add = [this](int rank, int id, int count, int weight, DropItemType drop) {
    pickItemList[rank].push_back({ItemID{id}, count, weight, drop});
  };
  // The weights and counts follow the order of the ids, so the two must be changed together.
  for (int i = 0; const int id : {305, 306, 307, 1}) {
    add(0, id, count1[i], rate1[i], id == 306 || id == 307 ? Rare : Normal);
    ++i;
  }
  // Each of the five has the full weight: with weights of 10 and 50, the rare items together would
  // be as likely as the last one.
  for (const int id : {300, 301, 302, 303, 304}) add(1, id, count2[0], rate2[0], Rare);
  add(1, 1, count2[1], rate2[1], Normal);
  // A drop type of None marks an item that acts; the pick-up relies on this to tell the two kinds
  // apart.
  for (const int id : {114, 115, 116, 117, 118}) add(2, id, 1, rate3, None);
  for (int i = 0; const int id : {103, 104, 105, 110, 112, 109}) add(3, id, 1, rate4[i++], None);

  paramRateListByPartner.fill(base_rate);
  for (const CardId card : GetPartnerCharacterCardIDList()) {
    const int attribute = ToInt(DataManager::character_card_table().GetInfo(card).attribute);
    // Attributes count from 1 and the array from 0; the check keeps others from reaching outside
    // it. Two partners of one attribute add their rate twice.
    if (IkuseiUtil::CheckConditionParamCode(attribute)) paramRateListByPartner[attribute - 1] += partner_rate;
  }
}

// The item lists and rates are not saved, since BuildPlace makes them anew from the tuning.
void ShipDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(gauge, &IkuseiSaveData::ship_special_command_gauge);
  carry(isPickWait, &IkuseiSaveData::ship_is_pick_wait);
  carry(pickItemId, &IkuseiSaveData::ship_pick_item_id);
  carry(pickItemCount, &IkuseiSaveData::ship_pick_item_count);
  carry(pickGreatSuccessRate, &IkuseiSaveData::ship_pick_great_success_rate);
  carry(pickRandomTargetParam, &IkuseiSaveData::ship_pick_random_target_param);
  carry(pickedParttern, &IkuseiSaveData::ship_picked_parttern);
  carry(pickedRank, &IkuseiSaveData::ship_picked_rank);
  carry(isSuccessPreviousTurn, &IkuseiSaveData::ship_is_success_previous_turn);
  carry(inUseItemInfos, &IkuseiSaveData::ship_in_use_item_info_list);
  carry(shipDropItemList, &IkuseiSaveData::ship_drop_item_list);
  carry(shipDropNumN, &IkuseiSaveData::ship_drop_num_n);
  carry(shipDropNumR, &IkuseiSaveData::ship_drop_num_r);
}

SpecialCommandInfo ShipDataManager::GetSpecialCommandInfo() const { return {.ship_items = shipDropItemList}; }

// ---- The gauge ----

ShipCommandRank ShipDataManager::GetCurrentCommandRank() const {
  // Rounds up and then takes one off: 1 and 30 give rank 0, 31 gives rank 1, and 0 gives -1, which
  // callers must check before they use it as an index.
  return ShipCommandRank{(gauge + kGaugePerRank - 1) / kGaugePerRank - 1};
}

// The part of a change that the gauge can really take: at 20, a change of -30 becomes -20.
int ShipDataManager::WithinGauge(int change) const { return std::clamp(gauge + change, 0, maxGauge) - gauge; }

NoticeInfo ShipDataManager::MoveGauge(int by) {
  const int change = WithinGauge(by);
  if (change == 0 || IsWaiting()) return {};
  // The rank is read before the gauge moves. From 29 to 31 a new item is drawn, while from 31 to
  // 40 the old one stays. If the gauge falls to 0, the draw leaves an empty pick.
  const ShipCommandRank rank = GetCurrentCommandRank();
  gauge += change;
  if (GetCurrentCommandRank() != rank && !IsInUse()) RandomPickUpItem();
  return NoticeInfo::Text(Localized("IKUSEI_DATA_SHIP_GAUGE_TEXT", change < 0 ? "-" : "+", std::abs(change)));
}

Notices ShipDataManager::SuccessedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::SuccessedCommu(type);
  if (IsWaiting()) return notices;
  // Reads whether the last turn was a success and notes this one in a single step. The return
  // above comes first, so a success while waiting does not touch the streak.
  const bool is_streak = std::exchange(isSuccessPreviousTurn, true);
  notices.push_back(MoveGauge(WithinGauge(onSuccess) + (is_streak ? onStreak : 0)));
  return notices;
}

Notices ShipDataManager::FailedCommu(ParamType type) {
  Notices notices = IkuseiDataManager::FailedCommu(type);
  // The streak ends even while waiting, when MoveGauge itself changes nothing.
  isSuccessPreviousTurn = false;
  notices.push_back(MoveGauge(onFailure));
  return notices;
}

Notices ShipDataManager::ExecRest() {
  Notices notices = IkuseiDataManager::ExecRest();
  isSuccessPreviousTurn = false;
  notices.push_back(MoveGauge(onRest));
  return notices;
}

// ---- What floats by ----

int ShipDataManager::SuccessRate(int param, int requirement) {
  // The share of the requirement is rounded up to the next tenth and capped at ten tenths: a param
  // of 250 against 400 gives 6.25, then 7, then 70 percent. The divisor is at least 1, so a
  // requirement of 0 divides by nothing bad and ends as a rate of 0.
  const float tens = std::ceil(static_cast<float>(param) / static_cast<float>(std::max(requirement, 1)) * 10);
  return requirement > 0 ? 10 * static_cast<int>(std::min(tens, 10.0f)) : 0;
}

void ShipDataManager::RandomPickUpItem() {
  // The lottery gives an index from 0 and the params start at 1. If no weight wins, the first
  // param is taken.
  pickRandomTargetParam = ParamType{dice.Lottery(paramRateListByPartner).value_or(0) + 1};
  PickItem item;
  int requirement = 0;
  if (const int rank = ToInt(GetCurrentCommandRank()); rank >= 0) {
    const auto [least, most] = requirementByRank[rank];
    // The die has one side more than the distance, so it has at least one side even if both ends
    // are equal: from 200 to 300 it has 101.
    requirement = most - dice.RollDice(std::max(most - least, 0) + 1);
    item = LotteryItem(std::span(pickItemList).subspan(rank, 1));
  }
  // Worked out from the param as it stands at the draw and then kept, so a later gain in the param
  // does not raise the chance of this pick.
  pickGreatSuccessRate = SuccessRate(GetCurrentParam(pickRandomTargetParam), requirement);
  pickItemId = item.id;
  pickItemCount = item.count;
}

// Pools the items of all lists given, so rows of different ranks compete by weight alone. The
// lists must hold at least one item, because the first is the fallback when the lottery has no
// winner.
ShipDataManager::PickItem ShipDataManager::LotteryItem(std::span<const std::vector<PickItem>> lists) {
  std::vector<PickItem> items;
  std::vector<int> weights;
  for (const PickItem& item : lists | std::views::join) {
    items.push_back(item);
    weights.push_back(item.weight);
  }
  return items[dice.Lottery(weights).value_or(0)];
}

ShipDataManager::PickItem ShipDataManager::GetMainItemInfo() const {
  return IsInUse() ? PickItem{inUseItemInfos.front().first, 1} : PickItem{pickItemId, pickItemCount};
}

std::vector<ShipDataManager::PickItem> ShipDataManager::GetSubItemInfo() const {
  // Must come first: an empty gauge has rank -1, which is no index.
  if (gauge == 0) return {};
  return Where(pickItemList[ToInt(GetCurrentCommandRank())],
               [this](const PickItem& item) { return IsInUse() || item.id != pickItemId; });
}

// ---- The command ----

CommandCost ShipDataManager::CostOf(ShipCommandParttern way) const {
  if (way == ShipCommandParttern::PickWait) return {1, costWait};
  // Picking up sets the gauge to 0, so while items are in use the rank has to come from the one
  // noted at the pick.
  const int rank = ToInt(IsInUse() ? pickedRank : GetCurrentCommandRank());
  const bool by_rank = way == ShipCommandParttern::CostStamina && rank >= 0 && rank < std::ssize(costByRank);
  return {1, costGet + (by_rank ? costByRank[rank] : 0)};
}

bool ShipDataManager::Allows(ShipCommandParttern way) const {
  // Waiting is possible once for a pick; ResetPick makes it possible again.
  if (way == ShipCommandParttern::None || (way == ShipCommandParttern::PickWait && isPickWait)) return false;
  return !IsInUse() && gauge > 0 && CanPay(CostOf(way));
}

Display ShipDataManager::PickUp(ShipCommandParttern way) {
  return TurnFlow(*this).Command(TurnFlow::Fires::Nothing, [&] {
    return way == ShipCommandParttern::PickWait ? ExecPickUpWait() : ExecPickUp(way);
  });
}

Notices ShipDataManager::ExecPickUpWait() {
  // The item and the gauge stay as they are. The flag takes effect later: it doubles the count of
  // a drop and the time an item stays in use.
  isPickWait = true;
  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, ShipCommandParttern::PickWait, kWaited),
                     NoticeInfo::Text(Localized("IKUSEI_DATA_SHIP_PICKUP_WAIT_TEXT"))};
  Append(notices, PayAndTell(CostOf(ShipCommandParttern::PickWait)));
  return notices;
}

Notices ShipDataManager::ExecPickUp(ShipCommandParttern way) {
  // Noted before the gauge is emptied below, as the cost shown and the kind of item depend on it.
  pickedRank = GetCurrentCommandRank();
  pickedParttern = way;
  const CommandCost cost = CostOf(way);
  // Hauling is sure and rolls no dice. A throw is judged by the rate of the pick; a hit brings a
  // second item, a miss brings nothing, and the cost is paid in each case.
  const Result result = way == ShipCommandParttern::CostStamina ? kHauled
                        : dice.Judge(pickGreatSuccessRate)      ? kThrowHit
                                                                : kThrowMissed;
  const bool acts = ToInt(pickedRank) >= kRanksOfDrops;
  Notices notices = {NoticeInfo::Of(NoticeType::SpecialCommand, way, result)};
  if (result != kThrowMissed) notices.push_back(Obtain({pickItemId, pickItemCount}, acts));
  if (result == kThrowHit) {
    // Never two that act.
    const PickItem bonus =
        LotteryItem(std::span(pickItemList).first(acts ? kRanksOfDrops : pickItemList.size()));
    notices.push_back(Obtain(bonus, bonus.drop == DropItemType::None));
  }
  notices.push_back(
      NoticeInfo::Text(Localized(result == kThrowMissed ? "IKUSEI_DATA_SHIP_PICKUP_FAILED_TEXT"
                                                        : "IKUSEI_DATA_SHIP_PICKUP_CUTIN_TEXT")));
  if (result == kThrowHit)
    notices.push_back(NoticeInfo::Text(Localized("IKUSEI_DATA_SHIP_PICKUP_SPECIAL_TEXT")));
  Append(notices, PayAndTell(cost));

  isSuccessPreviousTurn = false;
  // Set directly and not through MoveGauge, which would draw a new pick on the change of rank.
  gauge = 0;
  // With an item in use, the noted rank and the waiting flag are still needed, and are cleared
  // when the items are over.
  if (!IsInUse()) ResetPick();
  return notices;
}

NoticeInfo ShipDataManager::Obtain(const PickItem& item, bool acts) {
  if (acts) {
    // The turn of the pick-up must not count, so progress starts one below zero.
    inUseItemInfos.emplace_back(item.id, ItemInfo::Of(item.id)).second.progressTurn = kJustPickedUp;
    SetCannotUseItemState(item.id);
    return {};
  }
  shipDropItemList.emplace_back(ToInt(item.id), item.count * (isPickWait ? 2 : 1));
  // Finds the drop's rarity by its id and its count before doubling. The counter goes up by one
  // for the pick, however many pieces it holds.
  for (const PickItem& row : std::span(pickItemList).first(kRanksOfDrops) | std::views::join) {
    if (row.id != item.id || row.count != item.count) continue;
    ++(row.drop == DropItemType::Rare ? shipDropNumR : shipDropNumN);
    return NoticeInfo::Of(NoticeType::ItemDrop, row.drop,
                          row.drop == DropItemType::Rare ? DropNumR() : DropNumN());
  }
  return {};
}

Notices ShipDataManager::PayAndTell(const CommandCost& cost) {
  // The text takes its number from what Pay reports, not from the cost asked for.
  const NoticeInfo change = Pay(cost);
  return {NoticeInfo::Text(Localized("IKUSEI_DATA_SHIP_STAMINA_DOWN_TEXT", change.value1 - change.value2)),
          change};
}

// Clears what belongs to one pick; the gauge, the streak and the items in use are left alone.
void ShipDataManager::ResetPick() {
  isPickWait = false;
  pickItemId = ItemID{-1};
  pickItemCount = pickGreatSuccessRate = 0;
  pickRandomTargetParam = ParamType::None;
  pickedParttern = ShipCommandParttern::None;
  pickedRank = ShipCommandRank::Rank0;
}

// ---- Items in use: they are not used up, and fire whenever they fit ----

Notices ShipDataManager::SpecialCommandActivateItem() {
  Notices notices;
  for (const auto& [id, item] : inUseItemInfos) {
    for (const ItemEffectInfo& effect : item.effects) {
      // The timing is tested first, so an effect that does not fit the moment draws no dice.
      if (effect.data.trigger_type == ToInt(CurrentTiming()) && dice.Judge(effect.data.key_prob))
        Append(notices, ActivateItem(effect.data, ToInt(id), false));
    }
  }
  return notices;
}

void ShipDataManager::CheckAndFireSpecialCommandItemEffect(ItemEffectType type, const ItemAction& fire) {
  for (const auto& [id, item] : inUseItemInfos) {
    for (const ItemEffectInfo& effect : item.effects) {
      // Effects of another type draw no dice either; the caller decides what a value does.
      if (effect.Type() == type && dice.Judge(effect.data.key_prob)) fire(effect.data.effect_value);
    }
  }
}

void ShipDataManager::PlusSpecialCommandItemProgressTurn() {
  // Starts as false with nothing in use, so that an empty list does not count as over.
  bool are_over = IsInUse();
  for (auto& [id, item] : inUseItemInfos) {
    const int progress = item.progressTurn++;
    // No early exit here, because every item must be counted each time. With a key value of 3, the
    // counts see -1, 0, 1 and 2, and the item is over at the fourth; after waiting, the limit is 6
    // and it is over at the seventh. All items must be over before any is released.
    are_over &=
        progress != kJustPickedUp && std::ranges::all_of(item.effects, [&](const ItemEffectInfo& effect) {
          return progress >= effect.data.key_value * (isPickWait ? 2 : 1) - 1;
        });
  }
  if (!are_over) return;
  for (const auto& [id, item] : std::exchange(inUseItemInfos, {})) SetUnUseItemState(id);
  // The reset has to come before the draw, or it would wipe out the new pick.
  ResetPick();
  RandomPickUpItem();
}

// ---- Drops ----

int ShipDataManager::GetAPISendDropNum(DropItemType type) const {
  // Names the base class outright, so that its own counters answer and not an override in this
  // class.
  if (type == DropItemType::Rare) return IkuseiDataManager::DropNumR();
  return type == DropItemType::Normal ? IkuseiDataManager::DropNumN() : 0;
}

std::vector<DropItemType> ShipDataManager::GetDropItemShownScenarioResult() const {
  std::vector<DropItemType> drops = storage.dropItemList;
  // Adds one entry for each ship drop behind the stored ones. A negative count would turn into a
  // huge size in insert, so it is held at 0.
  drops.insert(drops.end(), std::max(shipDropNumN, 0), DropItemType::Normal);
  drops.insert(drops.end(), std::max(shipDropNumR, 0), DropItemType::Rare);
  return drops;
}

}  // namespace velumen::Ikusei
