/*
 * Fills the page of the climb's battles: the party's strength and health, and a row for each
 * battle. The window goes through the reports once, making a RovoraResultBattleReport for each and
 * summing the damage on the way, so the total is written after the loop. Both classes share
 * ShowSkill and show the party's power with the attack skill already in it.
 */
#include "game/rovora/result/RovoraResultBattleResultWindow.h"

#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ShowPicture.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/fight/RovoraBattleUtil.h"

namespace velumen {
namespace {

const Registered<RovoraResultBattleReport, RovoraResultBattleResultWindow> registered;

constexpr float kReportMemberScale = 10;

// 15 with "+" reads +15%. At 0 the label is hidden, and a later value other than 0 brings it back.
void ShowSkill(const Ref<Label>& label, const char* sign, int percent) {
  label->SetText(Format("{0}{1}%", sign, percent));
  label->Node().SetActive(percent != 0);
}

}  // namespace

void RovoraResultBattleReport::Initialize(const RovoraEvent::BattleReport& report) {
  ShowPictureFromSheet(disasterIconImage, RovoraBattleUtil::enemyIconFileName,
                       RovoraBattleUtil::DisasterIconName(report.model_no));
  turnText->SetText(Localized("CLIMB_REPORT_TURNS", report.turn_count));
  // Uses the skill value kept in this report, not the climb's present one.
  attackValueText->SetText(ToText(PowerWithSkill(report.party_power, report.attack_skill_value), "#,0"));
  damageValueText->SetText(ToText(report.damage_from_party, "#,0"));
  takenDamageValueText->SetText(ToText(report.damage_from_disaster, "#,0"));
  ShowSkill(damageBousValueText, "+", report.attack_skill_value);
  ShowSkill(takenDamageBousValueText, "-", report.defence_skill_value);
}

void RovoraResultBattleResultWindow::Initialize(const Climb& climb) {
  const int skill = climb.GetSkillValue(RovoraSkillType::Attack);
  attackValueText->SetText(ToText(PowerWithSkill(climb.TotalPower(), skill), "#,0"));
  ShowSkill(skillBonusText, "+", skill);

  for (int i = 0; i < kClimbers; ++i) {
    const ClimbMember& member = climb.Setting().members[i];
    // The figure is made on the spot, so LoadAssets of RovoraResultController must have loaded its
    // file.
    InstantiateMiniKyaraDirect(member.card_id, characterParents[i]->Child("figure"), kReportMemberScale);
    characterParents[i]
        ->Child("gauge/fill")
        ->Find<Image>()
        ->SetFillAmount(ShareOf(climb.Hp(i), member.max_hp));
    characterParents[i]->Child("hp")->Find<Label>()->SetText(Format("{0}/{1}", climb.Hp(i), member.max_hp));
  }

  // 64 bits, since the ints of many battles may add up to more than an int holds.
  std::int64_t damage = 0;
  for (const RovoraEvent::BattleReport& report : climb.Data().battelReport) {
    damage += report.damage_from_party;
    Instantiate<RovoraResultBattleReport>(reportParent)->Initialize(report);
  }
  damageValueText->SetText(ToText(damage, "#,0"));
}

}  // namespace velumen
