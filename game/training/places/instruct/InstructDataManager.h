#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where the player names the form that he wants to wake. The nearer the parameters come to its
/// terms (the evaluation, hyouka), the more ink he gets, and a drop writes a trait that the form needs or
/// strikes one out.
class InstructDataManager : public IkuseiDataManager {
 public:
  static constexpr int kInks = 4;
  /// Of one parameter: 1 to 4 up to the least that the form wants, 5 in its range, 6 above it. It may leave
  /// some out.
  static constexpr int kNotAskedFor = 0, kInRange = 5, kAboveRange = 6;
  /// The first value of its notices; the second is the trait.
  enum Notice { kWriteCutIn, kDeleteCutIn };
  using Traits = std::vector<CharacteristicId>;

  /// All that the main character has.
  std::vector<MissionCharaId> GetMissionIdList() const;
  MissionCharaId TargetMissionCharaId() const { return targetMissionCharaId; }
  bool HasTarget() const { return targetMissionCharaId != MissionCharaId::none; }
  /// Once in a run. Ink that is due already comes without a word.
  void SetTargetMissionChara(MissionCharaId id);
  /// Whether the mini character of that row, which the run has woken, is the target.
  bool AchiveTargetMissionCharacter(int mini_chara_row_id) const;

  // As they were when the ink was last checked.
  int Hyouka(ParamType type) const { return hyoukaList.at(ToInt(type) - 1); }
  /// From 1 to 5.
  int GetHyoukaRank() const;
  int InkCount() const { return inkCount; }

  const Traits& RequestCharacteristicIdList() const { return requestCharacteristicIdList; }
  bool WasDeleted(CharacteristicId id) const;
  /// What the run holds: needed ones, refused ones, and the rest.
  std::array<Traits, 3> HeldTraits() const;

  CommandCost WriteCost() const { return {1, costStamina}; }
  bool CanWriteCharacteristic() const;
  bool CanDeleteCharacteristic() const;
  Display Write();
  Display Delete(CharacteristicId id);

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices BeforeStep(ComebackTimingType step) override;
  Notices ExecSpecialCommandProcessOnStartActionSelect() override;

  NoticeInfo CheckGetInk();

 private:
  using RankWeights = std::array<int, 4>;

  void ReadTerms();
  void CalcHyouka();
  int GetHyoukaValue() const;
  Traits WritableOfRank(int rank) const;
  /// 0 for a rank of which nothing can be written.
  RankWeights WriteWeights() const;
  Notices WriteSpecialCommand();

  MissionCharaId targetMissionCharaId = MissionCharaId::none;
  int inkCount = 0;
  Traits deleteCharacteristicIdList;
  std::vector<bool> isInkGetList;

  std::array<int, IkuseiDefine::ParamTypeNum> hyoukaList{};
  Traits requestCharacteristicIdList, noRequestCharacteristicIdList;
  Traits writable;  ///< the needed ones, but those of events only if a card of the player's gives them

  std::array<int, kInks> inkRating{};
  int costStamina = 0;
  std::array<int, 3> distanceBelow{};  ///< for the evaluations 2, 3 and 4
  std::array<int, 3> rankValue{};      ///< for the ranks 2, 3 and 4
  std::array<RankWeights, 5> weightsByRank{};
  RankWeights whenVeryGood{}, whenGood{};
};

}  // namespace velumen::Ikusei
