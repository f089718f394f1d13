#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class Image;
class Label;

/// One battle in the list of a climb's.
class RovoraResultBattleReport : public Component {
 public:
  void Initialize(const RovoraEvent::BattleReport& report);

 private:
  Link<Image> disasterIconImage{this, "disasterIcon"};
  Link<Label> turnText{this, "turns"}, attackValueText{this, "attack/amount"};
  Link<Label> damageValueText{this, "dealt/amount"}, damageBousValueText{this, "attackSkill"};
  Link<Label> takenDamageValueText{this, "taken/amount"}, takenDamageBousValueText{this, "defenceSkill"};
};

/// The result's second page: the party as it came to the top, and its battles, the last one first.
class RovoraResultBattleResultWindow : public Component {
 public:
  /// The members' figures must be loaded.
  void Initialize(const Climb& climb);

 private:
  Link<Label> attackValueText{this, "attackValue"}, skillBonusText{this, "skillBonus"},
      damageValueText{this, "damageValue"};
  Links<Object> characterParents{this, "member"};
  Link<Object> reportParent{this, "reports/viewport/content"};
};

}  // namespace velumen
