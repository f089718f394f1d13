#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class Animator;
class Image;
class Label;
class QxButton;

/// One member on the terrace, with HP and power. What it shows may lag behind the climb while a room or a
/// battle is replayed.
class DungeonPartyChara : public Component {
 public:
  /// The member's figure must be loaded.
  void Init(const ClimbMember& member, int hp);
  /// The mark of an event bonus ("tokkou"); grey for one that a better one makes void.
  void ShowTokkouIcon(bool counts);
  void SetAttackSkillPower(int rate);
  Ref<QxButton> DetailButton() const { return charaDetailButton; }
  bool isDead() const { return remainHp < 1; }

  void SetRemainHp(int hp);
  void Damage(int damage);
  /// A dodge.
  void Kaihi();
  void HealTo(int hp);
  void Resurrection(int hp, bool isImmidiate);

  void PlayMotion(MiniKyaraAnimation motion);
  void PlayRovoraDisasterDamageChara();
  void PlayCharaFirstAttack(CharacteristicId trait);

 private:
  void MoveBars(float ratio, bool is_recovery);
  void HealEffect(int gain);
  void Death();
  void SetGrey(bool on);

  Link<Label> hpText{this, "hpText"}, powerText{this, "powerText"}, plusText{this, "plusText"},
      minusText{this, "minusText"};
  Link<Image> hpBar{this, "hpBar"}, rowHpBar{this, "rowHpBar"}, damageHpBar{this, "damageHpBar"},
      recoveryHpBar{this, "recoveryHpBar"};
  Link<Image> tokkouIcon{this, "tokkouIcon"}, CharacteristicImage{this, "trait"};
  Link<Animator> animator{this, "frame"};
  Link<Object> stand{this, "stand"}, deadIcon{this, "deadIcon"};
  Link<Object> hitEffect{this, "hitEffect"}, firstAttackEffect{this, "firstAttackEffect"},
      recovery_effect{this, "recovery_effect"};
  Link<QxButton> charaDetailButton{this, "charaDetailButton"};

  Ref<QxMiniKyara> miniChara;
  int remainHp = 0, maxHp = 0, attackPower = 0;
  Tween damageSequence, recoverySequence, minusSequence, falling;
};

}  // namespace velumen
