#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

enum class MoodType : int { None, VeryQuiet, SoQuiet, Flat, SoLively, VeryLively };
/// How much a rest calms the mood.
enum class RestType : int { None, Small, Middle, Big };

/// Both bounds belong to it.
struct MoodRange {
  int upper = 0, lower = 0;
  friend bool operator==(const MoodRange&, const MoodRange&) = default;
};

/// The place of hospitality (omotenashi). Lessons and rests move the mood of a gathering; while it lies in
/// the target range a guest can be hosted, and each guest has a gift of his own.
class OmotenashiDataManager : public IkuseiDataManager {
 public:
  static constexpr int maxMood = 100, minMood = -100, maxCommandLevel = 5;
  /// The first value of its notices; the second is the guest.
  static constexpr int kHostingCutIn = 1;

  /// What the player must choose before a guest can be hosted.
  enum class Asks { Nothing, Partner, Lesson };

  struct ActivatedEffect {
    CharaId chara{};
    bool isAdult = false;
    std::string text;
    int remainingTurn = 0;  ///< 0 for one that stays
  };

  // ---- The mood ----

  int CurrentMood() const { return currentMood; }
  int RestMood() const { return restMood; }
  int GetCommuMood(ParamType lesson) const { return FindOr(commuMood, lesson); }
  int GetAfterMoodNum(ParamType lesson) const { return MoodMovedBy(GetCommuMood(lesson)); }
  MoodType TargetMoodType() const { return targetMoodType; }
  MoodRange GetTargetMood() const { return FindOr(targetMoodRangeDic, targetMoodType); }
  bool IsInsideTargetRange() const;

  // ---- The guests ----

  /// Draws them, and saves, when they are first asked for.
  std::vector<CharaId> GetTargetCharacter();
  /// The first slot in which that character stands; `None` for a stranger.
  PartnerType PartnerOf(CharaId chara) const;
  int CommandLevel() const { return commandLevel; }
  int GetExecNum() const;
  int GetBonusNum(CharaId guest) const;
  int GetConsumeStamina(CharaId guest) const;
  std::string GetEffectText(CharaId guest) const;
  static Asks AsksFor(CharaId guest);
  bool CanExec(CharaId guest) const { return !WhyNot(guest); }
  /// The text that says why he can't be hosted now; none if he can.
  const char* WhyNot(CharaId guest) const;
  CommandCost HostCost(CharaId guest) const { return {1, GetConsumeStamina(guest)}; }
  CommandCost ChangeCost() const { return {1, costStaminaChange}; }
  bool CanChange() const { return CanPay(ChangeCost()); }
  std::vector<ActivatedEffect> GetActivatedEffectList() const;

  /// `num`: the partner's slot from 0, or the lesson, as `AsksFor` says.
  Display ExecOmotenashi(CharaId guest, int num = -1);
  /// Draws another target.
  Display ExecChange();

  Notices ExecCommu(ParamType type) override;
  Notices ExecRest() override;
  void SetCondition(ConditionType condition) override;
  using IkuseiDataManager::GetCommuLevel, IkuseiDataManager::MaxCommuLevel;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  Notices BeforeStep(ComebackTimingType step) override;
  int GetChangeConditionProbTurnStart() override;
  bool CanChangeIkuGetCondition() const override { return remainingTurnConditionVeryGood < 1; }
  int GetCorrectionCommuBigSuccess() const override;
  float ChangePartnerLoveCoeffAtCommuJoin(float coeff) override;
  ParamValue GetCommuEffectParam(ParamType type) const override;

 private:
  /// The least, and one more than the most.
  using Span = std::array<int, 2>;
  struct Terms {
    int cost = 0;
    std::array<int, 3> amounts{};  ///< by the stage of the effect
    int limit = 0;                 ///< of hostings in a run; 0 for none
  };

  void ReadTerms();
  int MoodMovedBy(int change) const { return std::clamp(currentMood + change, minMood, maxMood); }
  int Draw(const Span& span);
  std::pair<int, int> DrawTwoLessons();
  void ChangeButtonMood();
  void SetCommuMood();

  bool IsTargetOmotenashi(CharaId chara) const;
  void RandomSelectTargetCharacter(MoodType mood);
  void ChangeTarget();
  Notices Host(CharaId guest, int num);
  Notices GiveEffect(CharaId guest, int num);
  void ListEffect(CharaId guest);
  Notices LevelUp();

  int currentMood = 0, restMood = 0, commandLevel = 1;
  OrderedMap<ParamType, int> commuMood, paramUpDic;
  RestType restType = RestType::None;
  MoodType targetMoodType = MoodType::None;
  OrderedMap<MoodType, MoodRange> targetMoodRangeDic;
  OrderedMap<CharaId, int> execNumDic;
  int remainingTurnConditionVeryGood = 0, remainingTurnCommuGreatSuccessUp = 0,
      remainingTurnJoinPartnerUp = 0;
  std::vector<std::pair<CharaId, std::string>> activatedEffectList;
  std::vector<CharaId> targetCharacterList;
  /// A partner who has once filled up a mood's guests stays among them.
  OrderedMap<MoodType, std::vector<CharaId>> targetCharaDic;

  OrderedMap<CharaId, Terms> terms;
  int costStaminaChange = 0, correctionCommuBigSuccess = 0, partnerBonusStamina = 0;
  float partnerFavorabilityEffect = 0;
  std::array<Span, 4> lessonMoods{};
  std::array<Span, 3> restMoods{};
  std::array<int, 4> commandLvCount{}, commandLvBonus{};
};

}  // namespace velumen::Ikusei
