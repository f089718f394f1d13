#pragma once

#include <array>

#include "game/data/KuniType.h"
#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// A country that can be investigated.
struct ChousakouhoInfo {
  KuniType kuni{};
  int turnNum = 0;
  bool isNew = false;
  std::vector<ParamType> getParamList;
};

/// An investigation under way. How it ends was drawn when the partners left.
struct ChousachuuInfo {
  KuniType kuni{};
  bool isSuccess = false;
  int remainingTurnNum = 0;
  int totalTurnNum = 0;
  std::vector<ParamType> getParamList;
  CharacteristicId getCharacteristic{};
  std::vector<PartnerType> joinPartner;  ///< the leader first
};

/// Whom the player has picked for an investigation.
struct ChousaSelection {
  KuniType kuni{};
  PartnerType leader = PartnerType::None;
  std::vector<PartnerType> others;  ///< by slot

  bool Has(PartnerType partner) const;
  /// One who is picked while nobody leads becomes the leader. Nobody follows a leader who is dropped.
  void Toggle(PartnerType partner);
};

/// The place where lessons bring news of countries, and partners are sent to investigate (chousa) them for a
/// few turns. The main character can make an inspection (shisatsu) instead of a lesson. Both fill a gauge,
/// which decides how rare a trait a successful investigation brings home.
class ChousaDataManager : public IkuseiDataManager {
 public:
  static constexpr int kGaugePerLevel = 100, kMaxGauge = 300;
  /// The first value of its notices. Then: before and after; the country; for the cut-ins the partners'
  /// flags, and at the start the turns.
  enum Notice { kGauge = 1, kDiscovery, kStartCutIn, kSuccessCutIn, kFailedCutIn };

  int ChousaGauge() const { return chousaGauge; }
  const std::vector<ChousakouhoInfo>& Candidates() const { return chousakouhoInfoList; }
  // Both are null for a country that is not discovered.
  const ChousakouhoInfo* Candidate(KuniType kuni) const;
  const ChousachuuInfo* UnderWay(KuniType kuni) const;
  bool IsAway(PartnerType partner) const;
  KuniType KuniOf(PartnerType partner) const;
  /// The player has seen the map: the marks "new" go with the turn's action.
  void NoteMapShown() { isClearNew = true; }

  int GetSuccessProb(const ChousaSelection& selection) const;
  /// The choice goes on afterwards. It needs a leader, and a candidate.
  Display Depart(const ChousaSelection& selection);

  ParamType ShisatsuBonusParam() const { return shisatsuBonusParam; }
  CommandCost ShisatsuCost() const { return {1, consumeStamina}; }
  bool CanShisatsu() const { return CanPay(ShisatsuCost()); }
  /// An inspection ends in one.
  bool ExistsCharaSubEpi() const;
  Display Inspect();

  Notices ExecCommu(ParamType type) override;
  Notices ExecRest() override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices SuccessedCommu(ParamType type) override;
  bool IsForceOutCommuSpecialCommandData(PartnerType partner) const override;

  // After an inspection a character's episode is certain, whatever skills and items say.
  int CharaSubEpiProb() const override {
    return isShisatsuchokugo ? 100 : IkuseiDataManager::CharaSubEpiProb();
  }
  int SpotSubEpiProb() const override { return isShisatsuchokugo ? 0 : IkuseiDataManager::SpotSubEpiProb(); }
  void ChangeEpisodeProbBySkill(int& charaProb, int& spotProb) override;
  void ChangeSubEpiProbByItem(int& charaProb, int& spotProb) override;

  NoticeInfo Discover();
  Notices ExecChousa(const ChousaSelection& selection);
  Notices ExecShisatsu();
  Notices NextTurn();

 private:
  Notices ComeHome(const ChousachuuInfo& trip);
  CharacteristicId DrawTraitOf(PartnerType leader);
  NoticeInfo RaiseGauge(int by);
  void ClearNew();

  int chousaGauge = 0;
  std::vector<KuniType> notDiscoverdContryList;
  std::vector<ChousakouhoInfo> chousakouhoInfoList;
  std::vector<ChousachuuInfo> chousachuuInfoList;
  ParamType shisatsuBonusParam = ParamType::None;
  bool isShisatsuchokugo = false;  ///< there was an inspection in this turn
  bool isClearNew = false;
  int chousaSuccessNum = 0, shisatsuNum = 0;

  int consumeStamina = 0, getParamMin = 0, getParamMax = 0, getProbability = 0, partnerGetParam = 0;
  std::array<int, 9> lotteryRate{};  ///< by turns, then by the number of parameters
  struct {
    int north = 0, middle = 0, south = 0, oneParam = 0, twoParams = 0;
    int nativeLeader = 0, nativeOther = 0, foreignLeader = 0, foreignOther = 0;
  } chance;
  struct {
    int success = 0, departure = 0, partner = 0, inspection = 0;
  } research;
};

}  // namespace velumen::Ikusei
