#pragma once

#include <algorithm>
#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The place where partners who join lessons fill a gauge, and a full one buys a talk with one of them.
/// Lessons gain no experience here: their level follows the love of the partners of their attribute.
class TalkDataManager : public IkuseiDataManager {
 public:
  /// The first value of its notices; the second is the partner.
  static constexpr int kTalkCutIn = 1;

  /// A lesson's level, and how far its partners' love is on the way to the next, in percent.
  struct LessonLevel {
    int level = 0;
    int percent = 0;
    friend bool operator==(const LessonLevel&, const LessonLevel&) = default;
  };

  int FriendValue() const { return friendValue; }
  int MaxFriendValue() const { return maxGeugeNum; }
  bool CanExecSpecialButton() const { return !partnerCardAttributeDic.empty(); }
  bool CanTalk() const { return friendValue >= maxGeugeNum; }
  bool IsConsumeTurn() const { return consumeTurn == 1; }
  /// Who has less gives what he has.
  CommandCost TalkCost() const { return {IsConsumeTurn(), std::min(consumeStamina, Stamina())}; }
  ParamType GetPartnerCardAttribute(PartnerType partner) const { return partnerCardAttributeDic.at(partner); }

  LessonLevel GetLessonLevel(ParamType lesson) const {
    return LevelAt(lesson, GetPartnerLoveValueTotal(lesson));
  }
  /// Of the lesson of that partner's attribute, after a talk with him.
  LessonLevel GetChangedLessonLevel(PartnerType partner) const;

  /// The command.
  Display Talk(PartnerType partner);
  NoticeInfo AddCommuExp(ParamType) override { return {}; }

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;
  Notices SuccessedCommu(ParamType type) override;
  int GetCommuLevel(ParamType type) const override { return GetLessonLevel(type).level; }
  int MaxCommuLevel() const override { return 99999; }

 private:
  Notices ExecTalk(PartnerType partner);
  NoticeInfo GiveRareTrait();
  int GetPartnerLoveValueTotal(ParamType param) const;
  LessonLevel LevelAt(ParamType lesson, int love) const;

  int friendValue = 0;

  std::array<int, 9> necessaryLoveValue{};
  int consumeTurn = 0, consumeStamina = 0, getLoveValue = 0, getParamValue = 0, maxGeugeNum = 0;
  ParamType mainCardAttribute = ParamType::None;
  OrderedMap<PartnerType, ParamType> partnerCardAttributeDic;
};

}  // namespace velumen::Ikusei
