#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

enum class FishingFishType : int { None, Normal, Gold };
enum class FishingFishSizeType : int { Small = 1, Middle, Big, Oversize };
/// The first value of the place's notices; for the first two, the second is the fish.
enum class FishingNoticeType : int { Find = 1, Lost, Success, Failed };

/// The place where a fish swims round a ring of six spots: the five lessons, and `ParamType::None`, the
/// place's own button. It takes on a share of each lesson at which it stays, and whoever catches it gains
/// them all.
class FishingDataManager : public IkuseiDataManager {
 public:
  static constexpr int kMostTurns = 10;
  /// Where the fish would swim.
  enum class ArrowType { None, Right, Left, Both };

  FishingFishType FishType() const { return fishType; }
  bool ExistFish() const { return fishType != FishingFishType::None; }
  int TurnNum() const { return turnNum; }
  ParamType VisitParam() const { return visitParam; }
  /// A lesson at its spot has startled it: it keeps still for one action.
  bool IsDarkening() const { return isDarkening; }
  int FeedNum() const { return feedNum; }
  std::vector<ParamType> GetFishComponentList() const;
  FishingFishSizeType GetFishSize() const;
  int GetFishingSuccessProb() const;
  /// If the lesson `SelectedCommu` were taken.
  ArrowType GetArrow() const;

  CommandCost CastCost() const { return {1, costStamina}; }
  bool CanFishing() const { return CanPay(CastCost()); }
  /// Makes a catch in this turn certain, so a second would be lost.
  void UseFeed();
  bool CanUseFeed() const { return CanFishing() && feedNum > 0 && !isUsedFeed; }
  Display ExecFishing();

  Notices ExecCommu(ParamType type) override;
  Notices ExecRest() override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  /// A fish comes, or leaves.
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;

 private:
  void Swim(int steps);
  int EitherWay() { return dice.RollDice(2) == 1 ? 1 : -1; }
  void TakeComponent();
  void RemoveFish();
  ParamValue GetFishingGetParam() const;
  Notices Cast();
  Notices Land(const NoticeInfo& stamina);

  FishingFishType fishType = FishingFishType::None;
  int turnNum = 0, feedNum = 0;
  int fishingSuccessNum = 0;  ///< since the last gold fish
  ParamType visitParam = ParamType::None;
  std::vector<std::pair<ParamType, int>> componentParamList;
  bool isUsedFeed = false, isDarkening = false;
  bool isDisappearAgoTurn = false;  ///< the turn after a fish brings none

  int costStamina = 0, probabilityAtButton = 0;
  std::array<int, 3> largestOfSize{};
  std::array<int, kMostTurns> successProbability{};
  std::array<float, kMostTurns> successBonus{};
  float goldFishBonus = 0;
};

}  // namespace velumen::Ikusei
