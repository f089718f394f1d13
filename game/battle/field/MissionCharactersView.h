#pragma once

#include <array>
#include <span>

#include "engine/templates/Link.h"
#include "game/battle/model/BattleTypes.h"

namespace velumen {

class MissionMiniChara;

/// The own camp's ten, from their run into the camp to their return. Of the rival's only the magic is seen.
class MissionCharactersView : public Component {
 public:
  /// Those of `MissionMiniChara`, with its slot.
  Event<int, CampType> OnBlow;
  Event<int> OnRivalShoots;

  void Initialize();
  void PlayAnimation();
  void SkipToResult();

  void ShowAllCharacter();
  void HideAllCharacter();
  void SetShown(PositionType position, bool shown);
  /// For the duel: all go off stage until they run back into the camp.
  void StopContinuationParticle();

 private:
  std::span<const Ref<MissionMiniChara>> Members() const { return std::span(minis).subspan(1); }
  void RunIntoCamp();
  void LeaveCamp();
  void EnterBattlefield();
  void AnnounceSkills(BattlePhaseType phase);
  void ShowBuffs(BattlePhaseType phase);
  void AnimateResult(float delayedTime);

  std::array<Ref<MissionMiniChara>, kCampSlots> minis;
};

}  // namespace velumen
