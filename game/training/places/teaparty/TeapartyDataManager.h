#pragma once

#include <array>
#include <deque>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

enum class TeaType : int { None = -1, Straight, Ice, Herb, Blended, Specialty };
/// The sweets. Each suits the tea of its own number, and all suit `Specialty`.
enum class TeaItemType : int { None = -1, Trifle, Shortbread, MincePie, Scone };

/// A tea, and the sweet beside it.
struct TeaCup {
  TeaType tea = TeaType::None;
  TeaItemType teaItem = TeaItemType::None;

  bool IsMatch() const;
  /// Any sweet makes a tea cheaper.
  bool IsBonusStamina() const { return tea != TeaType::None && teaItem != TeaItemType::None; }
  friend bool operator==(const TeaCup&, const TeaCup&) = default;
};
using TeaCups = std::array<TeaCup, 2>;

struct TeaInfo {
  std::string TeaName, Description, DetailDescription;
};
struct TeaItemInfo {
  std::string TeaItemName, DetailDescription;
};

/// The place where lessons and gains fill a gauge, and a full one pays for a tea party: one tea, at the
/// highest level two. Rests bring sweets, which make a tea cheaper. Its lessons rise to level 10.
class TeapartyDataManager : public IkuseiDataManager {
 public:
  static constexpr int MaxTeapartyLv = 5, kFullGauge = 100, kTeaCount = 5, kTeaItemCount = 4;
  /// The first value of its notice; the others are the two teas.
  static constexpr int kTeapartyCutIn = 0;

  int JunnbiGauge() const { return junnbiGauge; }
  int SpecialTeaEffectTurn() const { return specialTeaEffectTurn; }
  int TeapartyLevel() const { return teapartyLevel; }
  /// The way to the next level: from 0 to 1, and as "18/30" or "MAX".
  float CommuLevelPer() const;
  std::string CommuLevelPerText() const;
  int MaxCommuLevel() const override { return 10; }

  TeaInfo GetTeaInfo(TeaType tea) const;
  static TeaItemInfo GetTeaItemInfo(TeaItemType teaItem);
  int SpecialCommandConsumeStamina(const TeaCup& cup) const;
  bool GetActiveTea(TeaType tea) const { return FindOr(activeTeaDic, tea); }
  /// The cups whose teas still work. While there is one, nothing can be chosen.
  const TeaCups& GetDuringTeapartyInfos() const { return during; }
  bool IsDuringTeaparty() const { return during != TeaCups(); }

  // ---- The cups in the open panel; they are not saved ----

  const TeaCups& SelectedCups() const { return cups; }
  void ResetSelectTeaAndTeaItem() { cups = {}; }
  bool CanSelectTea(TeaType tea) const;
  bool CanSelectTeaItem(TeaItemType teaItem) const;
  /// Without those that lie beside the cups.
  int GetHaveTeaItem(TeaItemType teaItem) const;
  /// Into the first cup that is free, if it can be chosen.
  void SelectTea(TeaType tea);
  void SelectTeaItem(TeaItemType teaItem);
  void CancelTea(int idx) { cups.at(idx).tea = TeaType::None; }
  void CancelTeaItem(int idx) { cups.at(idx).teaItem = TeaItemType::None; }
  /// Of all that stands on the mats.
  CommandCost TeapartyCost() const {
    return {1, SpecialCommandConsumeStamina(cups[0]) + SpecialCommandConsumeStamina(cups[1])};
  }
  bool CanExecTeaparty() const;
  Display ExecTeaparty();

  Notices ExecRest() override;
  std::vector<MessageLine> SpecialCommandParamByEpisodeMessage() override {
    return TakeGaugeMessage(ParamUpType::Episode);
  }
  std::vector<MessageLine> SpecialCommandParamBySkillMessage() override {
    return TakeGaugeMessage(ParamUpType::Skill);
  }
  std::vector<MessageLine> SpecialCommandParamByDuplicationCharacteristicMessage() override {
    return TakeGaugeMessage(ParamUpType::Characteristic);
  }

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices BeforeStep(ComebackTimingType step) override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;
  Notices SuccessedCommu(ParamType type) override;
  Notices FailedCommu(ParamType type) override;
  void ChangeCommuEffectBySpecialCommand(ParamValue& gain, ParamType) override;
  void AddCurrentParam(int idx, int plusValue, ParamUpType upType, bool isEffectedSkillAndItem) override;
  void AddCurrentParam(const ParamValue& gain, ParamUpType upType, bool isEffectedSkillAndItem) override;

 private:
  int GetSumCommuLevel() const;
  int GetTeapartyLvMinValue(int lv) const { return lv <= 1 ? 0 : requiredTeaLevel.at(lv - 2); }
  void CalcTeapartyLevel();
  std::vector<ParamType> GetNonMaxCommuLevelParamList() const;
  std::size_t CupCount() const { return teapartyLevel == MaxTeapartyLv ? 2 : 1; }
  bool IsWorking(TeaType tea) const;
  float SpecialtyFactor() const;
  /// Gives how far it really moved.
  int MoveGauge(int by);
  std::vector<MessageLine> TakeGaugeMessage(ParamUpType source);
  Notices HoldParty();
  NoticeInfo GetTeaEffect(TeaType tea);

  int junnbiGauge = 0, teapartyLevel = 1, specialTeaEffectTurn = 0;
  OrderedMap<TeaType, bool> activeTeaDic;
  OrderedMap<TeaItemType, int> haveTeaItemDic;
  bool isActiveHerbTeaEffect = false, isActiveBlendedTeaEffect = false;
  bool alreadyGetEpiParam = false;  ///< episodes fill the gauge once before the action, and once after it
  bool randomSpecialFlag = false;   ///< whether `Specialty` is on offer is to be drawn again
  TeaCups during;

  TeaCups cups;
  /// The gauge moves with a gain, so that no restart can lose it; the line waits until that gain is shown.
  OrderedMap<ParamUpType, std::deque<int>> untoldChanges;

  std::array<int, kTeaCount> costStamina{};
  int gaugeAtSuccess = 0, gaugeAtFailure = 0, gaugeAtGain = 0;
  std::array<int, 4> requiredTeaLevel{}, specialtyProbability{};
  std::array<int, kTeaCount> teaBonus{};
  int sweetMatchBonus = 0, sweetNormalBonus = 0;
};

}  // namespace velumen::Ikusei
