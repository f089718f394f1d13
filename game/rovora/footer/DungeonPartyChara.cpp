/*
 * Shows one party member's HP, power and figure, and animates the changes. The HP kept here is the
 * displayed one; damage, healing and revival each play their own effect and then go through
 * SetRemainHp, which clamps the value, moves the bars and starts Death on reaching zero. The
 * falling tween is shared by death and revival, so the later of the two cancels what the earlier
 * still had pending.
 */
#include "game/rovora/footer/DungeonPartyChara.h"

#include "engine/animation/Animator.h"
#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/figures/Figure.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/battle/rig/Magic.h"
#include "game/resources/content/ShowPicture.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<DungeonPartyChara> registered;

constexpr float kMemberScale = 11.5f, kLowHpRate = 0.1f, kBarTime = 0.5f, kDeathAnimationWait = 0.6f,
                kFirstAttackRise = 20;

}  // namespace

void DungeonPartyChara::Init(const ClimbMember& member, int hp) {
  miniChara = InstantiateMiniKyaraDirect(member.card_id, stand, kMemberScale);
  // Starts from full HP, so that SetRemainHp sees a drop: a member who enters with 0 HP then gets
  // Death, and a wounded one is not shown as healing.
  remainHp = maxHp = member.max_hp;
  attackPower = member.power;
  SetRemainHp(hp);
  // Jumps the damage bar to its end, since entering wounded is not a fresh hit.
  damageSequence.Complete();
  // With a maximum of 0 the HP never falls from above zero, so SetRemainHp does not call Death
  // itself.
  if (maxHp == 0) Death();
}

void DungeonPartyChara::ShowTokkouIcon(bool counts) {
  tokkouIcon->Node().SetActive(true);
  tokkouIcon->SetSprite(counts ? "buff_power" : "buff_off_power");
}

void DungeonPartyChara::SetAttackSkillPower(int rate) {
  // Computed from the base power on each call, so repeated upgrades do not add up on top of each
  // other.
  powerText->SetText(std::to_string(PowerWithSkill(attackPower, rate)));
}

void DungeonPartyChara::SetRemainHp(int hp) {
  // The old value decides between healing and loss, and lets Death run just once: going from 30 to
  // -5 is clamped to 0 and starts it, while a further 0 does not.
  const int before = std::exchange(remainHp, std::clamp(hp, 0, maxHp));
  hpText->SetText(Format(isDead() ? "<color=#ff1568>{0}</color>/{1}" : "{0}/{1}", remainHp, maxHp));
  MoveBars(ShareOf(remainHp, maxHp), remainHp > before);
  if (isDead() && before > 0) Death();
}

void DungeonPartyChara::MoveBars(float ratio, bool is_recovery) {
  // Ends earlier movements first. The end of a recovery writes two of the bars, and later it would
  // overwrite the values set below.
  recoverySequence.Complete();
  damageSequence.Complete();
  recoveryHpBar->SetFillAmount(ratio);
  if (is_recovery) {
    // Starts from rowHpBar, which holds the old share even at low HP, when hpBar is empty. Healing
    // from 8 to 50 of 100 moves hpBar from 0.08 to 0.5, and the two emptied bars catch up at the
    // end.
    hpBar->SetFillAmount(rowHpBar->FillAmount());
    rowHpBar->SetFillAmount(0);
    damageHpBar->SetFillAmount(0);
    recoverySequence = FillTo(hpBar, ratio, kBarTime).Then({this, [this, ratio] {
                                                              rowHpBar->SetFillAmount(ratio);
                                                              damageHpBar->SetFillAmount(ratio);
                                                            }});
  } else {
    // At a tenth or less hpBar is emptied and rowHpBar alone carries the share; damageHpBar
    // shrinks to it over half a second.
    hpBar->SetFillAmount(ratio > kLowHpRate ? ratio : 0);
    rowHpBar->SetFillAmount(ratio);
    damageSequence = FillTo(damageHpBar, ratio, kBarTime);
  }
}

void DungeonPartyChara::Damage(int damage) {
  // The number shown is the HP really lost: a blow of 50 on a member with 30 left reads -30.
  damage = std::clamp(damage, 0, remainHp);
  minusText->SetText(Format("-{0}", damage));
  minusSequence.Complete();
  minusSequence = Sequence(this).Append(FadeTo(minusText, 1, 0.1f)).Insert(3, FadeTo(minusText, 0, 0.5f));
  animator->Play("param_minus");
  SetRemainHp(remainHp - damage);
  PlaySe(DungeonSeType::BattleDamage);
}

void DungeonPartyChara::Kaihi() {
  minusSequence.Complete();
  animator->Play("param_kaihi");
  PlaySe(DungeonSeType::BattleAvoid);
}

void DungeonPartyChara::HealEffect(int gain) {
  minusSequence.Complete();
  plusText->SetText(gain == 0 ? "MAX" : Format("+{0}", gain));
  animator->Play("param_plus");
  After(0.75f, {this, [this] { plusText->SetText(""); }}).InRealTime();
}

void DungeonPartyChara::HealTo(int hp) {
  // Must come before SetRemainHp, or the gain would be measured against the new HP and read "MAX".
  HealEffect(hp - remainHp);
  PlaySe(DungeonSeType::CharaHeal);
  SetRemainHp(hp);
}

void DungeonPartyChara::Resurrection(int hp, bool isImmidiate) {
  // Stops a death still waiting its 0.6 s, which would turn the revived member grey again.
  falling.Kill();
  HealEffect(hp);
  SetRemainHp(hp);
  PlayParticle(recovery_effect);
  deadIcon->SetActive(false);
  SetGrey(false);
  falling = After(isImmidiate ? 0 : 1.7f, {this, [this] {
                                             if (miniChara) miniChara->SetAnimatorSpeed(1);
                                           }});
}

void DungeonPartyChara::Death() {
  deadIcon->SetActive(true);
  falling.Kill();
  // The figure stays frozen in its "lose" motion, at speed 0, until Resurrection sets the speed
  // back to 1.
  falling = After(kDeathAnimationWait, {this, [this] {
                                          SetGrey(true);
                                          if (!miniChara) return;
                                          miniChara->ForcePlayAnimation("lose", 0, 0.5f);
                                          miniChara->SetAnimatorSpeed(0);
                                        }});
}

void DungeonPartyChara::SetGrey(bool on) {
  if (!miniChara) return;
  Material& material = miniChara->GetFigure()->GetMaterial();
  material.Set(standard::kGrey, on ? 0.7f : 0.0f);
  material.Set(standard::kVeil, on ? 0.2f : 0.0f);
}

void DungeonPartyChara::PlayMotion(MiniKyaraAnimation motion) {
  // Tests the displayed HP, so a fallen member keeps the frozen pose.
  if (miniChara && !isDead()) miniChara->PlayAnimation(motion);
}

void DungeonPartyChara::PlayRovoraDisasterDamageChara() { PlayParticle(hitEffect); }

void DungeonPartyChara::PlayCharaFirstAttack(CharacteristicId trait) {
  ShowPicture(CharacteristicImage, Format("tokusei_icon_{0}", trait), PictureSize::Native);
  CharacteristicImage->Node().SetActive(true);
  PlayParticle(firstAttackEffect);
  stand->place.SetAnchoredY(kFirstAttackRise);
  After(2, {this,
            [this] {
              stand->place.SetAnchoredY(0);
              CharacteristicImage->Node().SetActive(false);
            }})
      .InRealTime();
}

}  // namespace velumen
