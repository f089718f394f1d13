#pragma once

#include <array>

#include "engine/templates/Link.h"
#include "game/battle/model/BattleTypes.h"

namespace velumen {

class DisasterCloseUp;
class Image;
class MissionCharactersView;
class MissionGaugeView;
class MissionLeaderBattleView;
class MissionMemberSkillCutInView;

/// The field in its three heights, the members' cut-ins over it, and then the leaders' duel. The other side
/// is scenery: stick puppets for the rival's camp, or the Disaster at the edge.
class MissionBattlefieldView : public Component {
 public:
  static constexpr int kBackgrounds = 3;
  /// "mission_bg2"
  static std::string BackgroundName(int number);

  void Initialize(int background, const Ref<MissionCharactersView>& characters,
                  const Ref<MissionGaugeView>& gauges);
  void PlayAnimation();
  void SkipToResult() { Node().SetActive(false); }

 private:
  void InitMemberSkillCutIn(PositionType position, const Ref<MissionCharactersView>& characters,
                            const Ref<MissionGaugeView>& gauges);
  void InitLeaderBattle(const Ref<MissionCharactersView>& characters, const Ref<MissionGaugeView>& gauges);
  void Enter();
  /// Whoever faces that slot leans towards it (above 0) or away.
  void Lean(int slot, float degrees);

  Link<Object> scenery{this, "scenery"}, wipeObject{this, "wipeObject"}, bgParticle{this, "bgParticle"};
  Link<Image> backgroundImage{this, "backgroundImage"};
  Links<Image> frameImages{this, "frameImage"};
  Link<Object> rivals{this, "rivals"}, memberSkillCutInParent{this, "memberSkillCutInParent"};
  Links<Object> puppets{this, "puppet"};  // two for each position
  Link<DisasterCloseUp> disaster{this, "disaster"};
  Link<MissionLeaderBattleView> leaderBattleCutInView{this, "leaderBattleCutInView"};
  std::array<Ref<MissionMemberSkillCutInView>, 3> memberSkillCutIns;
  int coveredLanes = 0;
};

}  // namespace velumen
