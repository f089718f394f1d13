#pragma once

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where people get lost, and the command is to search (sagasu). A lost partner joins no lesson;
/// without the main character there is nothing to do but search. Whoever is found works the better for it.
class SagasuDataManager : public IkuseiDataManager {
 public:
  /// The first value of its notices. The second is the partner who is lost, or the flags of those who are
  /// found.
  static constexpr int kPartnerCharaFind = 2, kPartnerCharaLost = 3;

  bool IsLostMainCharacter() const { return isLostMainCharacter; }
  bool IsLost(PartnerType partner) const;
  int GetLostCount() const { return isLostMainCharacter + std::ssize(lostPartnerCharacterList); }
  bool IsConsumeTurn() const { return consumeTurn == 1; }

  /// The command.
  Display Search();

  bool CanShowMainCharacter() const override { return !isLostMainCharacter; }
  /// Uses up the sure great success of one who was found.
  int GetCommuGreatSuccessProb(ParamType type) override;
  bool IsShowEpisodeTitleCutIn(IkuEpiId id) const override;
  std::vector<std::string> GetAllEpisodeFileName() const override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;
  void ExecSpecialCommandProcessOnStartTurn() override;
  Notices BeforeStep(ComebackTimingType step) override;
  bool IsForceOutCommuSpecialCommandData(PartnerType partner) const override;
  int GetPartnerCharacterCommuBonus(ParamType type, PartnerType partner) const override;
  std::string GetEpisodeFileName(IkuEpiId id) const override;

 private:
  static constexpr int kNobody = -1, kMainCharacter = 0;

  void LotteryLostCharacter();
  void RestoreCommuBonus();
  Notices ApplyLostCharacterData();
  Notices FindMainCharacter();
  /// Partners come back.
  Notices ExecNormalEffect();
  /// Another of the player's cards shows up instead, with a trait.
  Notices ExecSpecialEffect();

  int lostCharacterIdx =
      kNobody;  // drawn, and lost from the choice on: the main character or a partner's slot
  bool isLostMainCharacter = false, findBonusFlag = false;
  std::vector<PartnerType> lostPartnerCharacterList;
  OrderedMap<PartnerType, int> commuBonusUpElapsedTurnList;
  OrderedSet<int> gatherBonusPartSet;  // the parts that ended with nobody lost

  int consumeTurn = 0, consumeStamina = 0, lostProbAtNormal = 0, lostProbAtInjuryOrCold = 0;
  std::array<int, 2> lostLotteryRateAtNormal{},
      lostLotteryRateAtInjuryOrCold{};  // a partner, the main character
  int normalEffectProb = 0, returnProb = 0, commuBonusUpTurnNum = 0, commuBonusUpValue = 0;
  int partnerCharacterGivenLoveValue = 0, givenParam = 0;
};

}  // namespace velumen::Ikusei
