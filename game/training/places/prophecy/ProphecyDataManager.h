#pragma once

#include <array>

#include "game/training/model/flow/TurnFlow.h"

namespace velumen::Ikusei {

/// The first value of the place's notices, with what the others hold.
enum class ProphecyNoticeType : int {
  DisclosureParam = 1,       ///< parameter, form
  DisclosureCharacteristic,  ///< 1 if it is wanted, trait, form
  Failed,
  Success,             ///< how many terms were disclosed
  BigSuccess,          ///< the same
  BigSuccessAndCheat,  ///< form
  Hide,
};

/// The place with a book of the forms that the run can wake. Each reading discloses a term of one form: first
/// its parameters, then its traits. At best it makes that form the cheat target, whose traits count as half
/// met.
class ProphecyDataManager : public IkuseiDataManager {
 public:
  struct Range {
    int min = 0, max = 0;
    bool Holds(int value) const { return min <= value && value <= max; }
  };

  /// Those of which most is known come first.
  std::vector<MissionCharaId> GetMissionIdList() const;
  MissionCharaId CharacteristicCheatId() const { return characteristicCheatId; }
  int GetCheatPercent() const;
  std::vector<ParamType> GetDisclosureParamList(MissionCharaId id) const {
    return FindOr(disclosureParamDic, id);
  }
  bool IsDisclosed(MissionCharaId id, CharacteristicId trait, bool isRequest) const;
  /// None if the tables have none.
  static std::optional<Range> RangeOf(MissionCharaId id, ParamType type);

  CommandCost ReadCost() const { return {consumeTurn == 1, consumeStamina}; }
  bool CanRead() const { return CanPay(ReadCost()); }
  Display ExecRead(MissionCharaId id);

  float CalcKakuseiScore(MissionCharaId id) const override;
  CharacteristicId GetKakuseiHintCharacteristicId(MissionCharaId id) const override;

 protected:
  void BuildPlace() override;
  void CarryPlaceFields(SavedFields& carry) override;
  SpecialCommandInfo GetSpecialCommandInfo() const override;

 private:
  Notices Read(MissionCharaId id);
  NoticeInfo AddDisclosure(MissionCharaId id);
  int GetDisclosureNum(MissionCharaId id) const;
  bool CanCheat(MissionCharaId id) const;
  int GetCharacteristicScore(CharacteristicId id) const;

  OrderedMap<MissionCharaId, std::vector<ParamType>> disclosureParamDic;
  OrderedMap<MissionCharaId, std::vector<CharacteristicId>> disclosureRequestCharacteristicDic,
      disclosureRefusalCharacteristicDic;
  MissionCharaId characteristicCheatId = MissionCharaId::none;

  int consumeTurn = 0, consumeStamina = 0, failedPercent = 0, recoveryStaminaAtFailed = 0;
  std::array<int, 4> necessaryTermsNum{}, characteristicScore{};  ///< from SSR down
};

}  // namespace velumen::Ikusei
