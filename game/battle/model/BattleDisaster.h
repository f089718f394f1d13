#pragma once

#include <array>

#include "game/battle/model/BattleTypes.h"
#include "game/battle/model/DisasterCutInData.h"

namespace velumen {

/// A Disaster as one battle shows it: all that its cut-ins and close-ups know of it. A mission and the tower
/// each fill one.
struct BattleDisaster {
  /// With this share of its HP, in percent, it changes its form.
  static constexpr int DisasterNextFormPercent = 30;

  int model = 0;
  std::string name;
  /// Heard with the number of its wounds, beside the blow itself. Empty in a mission.
  std::string damageSound;
  int maxHP = 0, currentHP = 0, afterHP = 0;
  DisasterFormType currentForm = DisasterFormType::First, afterForm = DisasterFormType::First;
  std::array<DisasterCutInData, 2> cutInData;  ///< of the first and the second form

  /// In a mission exactly 30 % is the second form already.
  static DisasterFormType FormAt(int hp, int max_hp);
  /// "mission_yakusai_4_2"
  static std::string ModelName(int model, DisasterFormType form);

  int Damage() const;
  DisasterDisappearCutinType DisappearCutin() const;
  float DisappearCutInDuration() const;

  /// Once the two files are loaded.
  void SetDisasterCutInData();
  const DisasterCutInData& Current() const { return cutInData[currentForm != DisasterFormType::First]; }
  /// A knock-down is always filmed as the second form's.
  const DisasterClosingData& Closing() const {
    return cutInData[afterForm == DisasterFormType::Third].closingData;
  }
};

}  // namespace velumen
