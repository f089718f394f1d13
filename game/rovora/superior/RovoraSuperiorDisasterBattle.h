#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/superior/SuperiorBattleData.h"

namespace velumen {

class Image;
class MissionDisasterStartCutIn;
class MissionLeaderBattleView;
class MissionMemberSkillCutInView;
class ReplayButtons;
class RovoraSuperiorDisasterBattleEnd;

/// Shows the battle against the great ("superior") Disaster at the top of the tower, with the cut-ins of the
/// missions: its entrance, the skills of all who stand, the duel, its fall, and the party's bow. Each attempt
/// makes a new one; destroy the last one first.
class RovoraSuperiorDisasterBattle : public SingletonComponent<RovoraSuperiorDisasterBattle> {
 public:
  /// Of a battle that is calculated and saved. Call it behind the closed scene curtain; it opens that when
  /// all is loaded. `onComplete` comes 0.3 s after the tap at the end.
  void Battle(const BattleInfo& battleInfo, const BattleResult& result, const std::vector<int>& party_row_ids,
              Callback<> onComplete);

  const MissionCharacterInfo& GetLeaderInfo() const { return data.GetLeaderInfo(); }

 private:
  Routine Setup();
  void PlayAnimation();
  void ShowDungeon();
  void SkipToResult();

  Link<Image> backgroundImage{this, "backgroundImage"}, skillCutinBg{this, "skillCutinBg"};
  Link<Object> show{this, "show"}, memberSkillCutInParent{this, "memberSkillCutInParent"};
  Link<MissionDisasterStartCutIn> disasterCutin{this, "disasterCutin"};
  Link<MissionLeaderBattleView> leaderBattle{this, "leaderBattle"};
  Link<RovoraSuperiorDisasterBattleEnd> end{this, "end"};
  Link<ReplayButtons> buttons{this, "buttons"};
  std::vector<Ref<MissionMemberSkillCutInView>> skillCutins;
  SuperiorBattleData data;
};

}  // namespace velumen
