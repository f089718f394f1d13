#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// By the gauge, 30 to a rank. The first two yield drops, the others items that act in the run.
enum class ShipCommandRank : int { Rank0 = -1, Rank1, Rank2, Rank3, Rank4 };
enum class ShipCommandParttern : int { None = -1, CostStamina, RandomParam, PickWait };

/// The place where lessons raise the tide, a gauge, and each of its ranks floats an item by. The player hauls
/// it in for stamina, or throws for it and perhaps for a second one, or waits so that it counts double.
class ShipDataManager : public IkuseiDataManager {
 public:
  static constexpr int maxGauge = 120;
  /// The second value of its notices; the first is the way.
  enum Result { kWaited, kHauled, kThrowHit, kThrowMissed };

  struct PickItem {
    ItemID id{};
    int count = 0;
    int weight = 0;
    DropItemType drop = DropItemType::None;  ///< none for one that acts in the run
  };

  int SpecialCommandGauge() const { return gauge; }
  ShipCommandRank GetCurrentCommandRank() const;
  bool IsPickWait() const { return isPickWait; }
  bool IsInUse() const { return !inUseItemInfos.empty(); }
  bool IsEnableSpecialButton() const { return IsInUse() || gauge > 0; }

  /// The item in use, or else the one that can be picked up.
  PickItem GetMainItemInfo() const;
  /// The others of this rank.
  std::vector<PickItem> GetSubItemInfo() const;
  /// How the item in use was picked up.
  ShipCommandParttern PickedParttern() const { return pickedParttern; }
  ShipCommandRank PickedRank() const { return pickedRank; }
  /// The parameter on which the chance of a throw depends, and that chance.
  ParamType PickRandomTargetParam() const { return pickRandomTargetParam; }
  int PickGreatSuccessRate() const { return pickGreatSuccessRate; }
  /// In tens, rounded up.
  static int SuccessRate(int param, int requirement);

  CommandCost CostOf(ShipCommandParttern way) const;
  bool Allows(ShipCommandParttern way) const;
  /// The command.
  Display PickUp(ShipCommandParttern way);

  int ShipDropNumN() const { return shipDropNumN; }
  int ShipDropNumR() const { return shipDropNumR; }
  int DropNumN() const override { return IkuseiDataManager::DropNumN() + shipDropNumN; }
  int DropNumR() const override { return IkuseiDataManager::DropNumR() + shipDropNumR; }
  /// Without its own, which the server hears of item by item.
  int GetAPISendDropNum(DropItemType type) const override;
  std::vector<DropItemType> GetDropItemShownScenarioResult() const override;
  Notices ExecRest() override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;
  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  Notices SpecialCommandActivateItem() override;
  void CheckAndFireSpecialCommandItemEffect(ItemEffectType type, const ItemAction& fire) override;
  void PlusSpecialCommandItemProgressTurn() override;

  /// Nothing while the player waits.
  NoticeInfo MoveGauge(int by);

 private:
  bool IsWaiting() const { return isPickWait && !IsInUse(); }
  int WithinGauge(int change) const;
  void RandomPickUpItem();
  PickItem LotteryItem(std::span<const std::vector<PickItem>> lists);
  Notices ExecPickUp(ShipCommandParttern way);
  Notices ExecPickUpWait();
  NoticeInfo Obtain(const PickItem& item, bool acts);
  Notices PayAndTell(const CommandCost& cost);
  void ResetPick();

  int gauge = 0;
  bool isPickWait = false, isSuccessPreviousTurn = false;
  ItemID pickItemId{};
  int pickItemCount = 0, pickGreatSuccessRate = 0;
  ParamType pickRandomTargetParam = ParamType::None;
  ShipCommandParttern pickedParttern = ShipCommandParttern::None;
  ShipCommandRank pickedRank = ShipCommandRank::Rank0;
  std::vector<std::pair<ItemID, ItemInfo>> inUseItemInfos;
  std::vector<std::pair<int, int>> shipDropItemList;
  int shipDropNumN = 0, shipDropNumR = 0;

  int onSuccess = 0, onStreak = 0, onFailure = 0, onRest = 0, costGet = 0, costWait = 0;
  std::array<int, 4> costByRank{};
  std::array<std::array<int, 2>, 4> requirementByRank{};
  std::array<std::vector<PickItem>, 4> pickItemList;
  std::array<int, IkuseiDefine::ParamTypeNum> paramRateListByPartner{};
};

}  // namespace velumen::Ikusei
