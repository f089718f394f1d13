#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// Three shapes in each of three metals.
enum class HuntItemType : int {
  None,
  GoldBrooch,
  GoldPendant,
  GoldRing,
  SilverBrooch,
  SilverPendant,
  SilverRing,
  CopperBrooch,
  CopperPendant,
  CopperRing,
};

/// The place where stamina buys trinkets. Gold makes great successes likelier, silver saves stamina and
/// copper strengthens the partners, each the more the more shapes of it are held. A part with too many finds
/// closes the hunt for the next one.
class HuntDataManager : public IkuseiDataManager {
 public:
  static constexpr int kKinds = 9;
  enum class Metal { Gold, Silver, Copper };
  enum class Shape { Brooch, Pendant, Ring };
  /// The first value of its notices. A find goes on: kind, how many are held, the finds of this part; its
  /// text.
  enum Notice { kFind = 1, kEnd, kClosedCutIn, kRestartCutIn };

  static Metal MetalOf(HuntItemType type) { return Metal{(ToInt(type) - 1) / 3}; }
  static Shape ShapeOf(HuntItemType type) { return Shape{(ToInt(type) - 1) % 3}; }

  bool IsConsumeTurn() const { return consumeTurn == 1; }
  bool IsClosedHunt() const { return ReachedLimit(CurrentPartNo() - 1); }
  bool IsRestartHunt() const { return ReachedLimit(CurrentPartNo() - 2); }
  CommandCost HuntCost() const { return {IsConsumeTurn(), ScaledBy(Metal::Silver, consumeStaminaBase)}; }
  bool IsEnabledHunt() const { return CanPay(HuntCost()) && !IsClosedHunt(); }
  int GetHuntItemNumCurrentPart() const { return FindOr(huntItemNumEachPart, CurrentPartNo(), 0); }
  int Held(HuntItemType type) const { return FindOr(huntItemPossessionDic, type, 0); }
  /// The money for all that are held of it.
  int GetResultBonus(HuntItemType type) const { return Held(type) * toYen.at(ToInt(type) - 1); }
  /// Empty while nothing of that metal is held.
  std::string GetHuntItemEffect(Metal metal) const;

  /// The command.
  Display Hunt();

  int GetCommuGreatSuccessProb(ParamType type) override;
  int GetAPISendDropNum(DropItemType type) const override;
  std::vector<DropItemType> GetDropItemShownScenarioResult() const override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;
  Notices BeforeStep(ComebackTimingType step) override;
  int GetPartnerCharacterCommuBonus(ParamType type, PartnerType partner) const override;
  int GetConsumeStaminaAtCommuBaseValue(ParamType type) override;
  bool JudgeDropR() override { return dice.Judge(DropProbR + dropUpProbR * huntNum); }
  bool JudgeDropN() override { return dice.Judge(DropProbN + dropUpProbN * huntNum); }

  Notices ExecHunt();

 private:
  NoticeInfo FindOne();
  bool ReachedLimit(int part) const;
  int KindsHeld(Metal metal) const;
  int ScaledBy(Metal metal, int value) const;
  int HeldOf(Shape shape) const;

  int huntNum = 0;
  OrderedMap<HuntItemType, int> huntItemPossessionDic;
  OrderedMap<int, int> huntItemNumEachPart;

  int consumeTurn = 0, consumeStaminaBase = 0, maxHuntItemDropNum = 0, huntItemDropProb = 0;
  int maxHuntItemNum = 0, addLotteryRateBrooch = 0;
  float dropUpProbN = 0, dropUpProbR = 0;
  std::array<int, kKinds> lotteryRate{}, toYen{};
  std::array<std::array<float, 3>, 3> huntItemCoeff{};  ///< by metal, then by the kinds held
};

}  // namespace velumen::Ikusei
