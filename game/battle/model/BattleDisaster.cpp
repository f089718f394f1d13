/*
 * Works out from a Disaster's HP and forms what a battle shows of it: the form at a given HP, the
 * damage, and which closing cut-in runs for how long.
 */
#include "game/battle/model/BattleDisaster.h"

#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "game/resources/characters/DisasterFigure.h"

namespace velumen {

DisasterFormType BattleDisaster::FormAt(int hp, int max_hp) {
  // The product is 64 bits wide, as an HP near `INT_MAX` times 100 overflows an int. Of 1000 HP,
  // 301 gives 30100 > 30000, the first form; 300 gives the second.
  const bool whole = std::int64_t{hp} * 100 > std::int64_t{max_hp} * DisasterNextFormPercent;
  return whole ? DisasterFormType::First : DisasterFormType::Second;
}

std::string BattleDisaster::ModelName(int model, DisasterFormType form) {
  return DisasterFigureFile(model, static_cast<int>(form));
}

int BattleDisaster::Damage() const { return TruncateToInt(static_cast<double>(currentHP) - afterHP); }

DisasterDisappearCutinType BattleDisaster::DisappearCutin() const {
  if (afterForm == DisasterFormType::Third) return DisasterDisappearCutinType::KnockDown;
  return afterForm == currentForm ? DisasterDisappearCutinType::None : DisasterDisappearCutinType::NextForm;
}

float BattleDisaster::DisappearCutInDuration() const {
  constexpr float kSeconds[] = {0, 3, 4};
  return kSeconds[static_cast<int>(DisappearCutin())];
}

void BattleDisaster::SetDisasterCutInData() {
  cutInData = {DisasterCutInData::Loaded(model, 1), DisasterCutInData::Loaded(model, 2)};
}

}  // namespace velumen
