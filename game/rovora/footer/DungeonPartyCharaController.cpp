/*
 * Drives the footer: three party members, the skill icons and the beast with its blessing. Init
 * keeps a pointer to the climb, and the Show methods read the current values from it and pass them
 * to the members, so the climb has to change first and the matching method be called afterwards.
 * Nothing here changes the climb. The voice methods choose speakers from the members it lists as
 * alive.
 */
#include "game/rovora/footer/DungeonPartyCharaController.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/draw/Material.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/data/SharedWindows.h"
#include "game/data/player/cards/MyMini.h"
#include "game/data/player/events/EventEffective.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/footer/BeastDetailWindow.h"
#include "game/rovora/footer/DungeonPartyChara.h"
#include "game/rovora/footer/RovoraSkillDetailWindow.h"
#include "game/rovora/tables/RovoraBeastTable.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<MiniBeastController, DungeonPartyCharaController> registered;

constexpr float kSpacingWithoutBeast = 200, kBeastScale = 12.5f;

}  // namespace

void MiniBeastController::ShowBeast(BeastId beast) {
  nameText->SetText(DataManager::rovoraBeastTable().GetBeastName(beast));
  ShowBeastFace(beastIcon, beast);
  LoadMiniKyara(BeastFigureFile(beast), figure, kBeastScale, {}, {this, [] {}});
}

void MiniBeastController::SetBeastBlessingType(RovoraBeastBlessingType type, int level) {
  // Without a blessing the icon and text are left as they are.
  if (!IsBlessing(type)) return;
  beastBlessingIcon->Node().SetActive(true);
  beastBlessingIcon->SetSprite(BlessingIcon(type));
  blessingText->SetText(Localized("CLIMB_BLESSING_SHORT", BlessingLevelText(type, level)));
}

void MiniBeastController::UpSympathy(int value) {
  sympathyUpText->SetText(Localized("CLIMB_TRUST_UP", value));
  sympathyUpText->Node().SetActive(true);
  After(1, {this, [this] { sympathyUpText->Node().SetActive(false); }});
}

void DungeonPartyCharaController::Init(const Climb& shown, const Ref<Object>& windows) {
  // Kept as a pointer and read by later calls and button taps, so the climb must outlive its use
  // here.
  climb = &shown;
  windowParent = windows;
  const ClimbSetting& setting = climb->Setting();
  miniBeastController->Node().SetActive(setting.beast_flag);
  if (setting.beast_flag)
    miniBeastController->ShowBeast(DataManager::rovoraEventDataTable().GetBeastId(setting.event));

  for (int i = 0; i < kClimbers; ++i) {
    // Without a beast the members spread evenly around the middle, at -200, 0 and 200; with one
    // they keep the positions they have.
    if (!setting.beast_flag)
      Member(i)->Node().place.SetAnchoredX(kSpacingWithoutBeast * static_cast<float>(i - 1));
    Member(i)->Init(setting.members[i], climb->Hp(i));
    Member(i)->DetailButton()->OnClick.Add(this, [this, row_id = setting.members[i].row_id] {
      // A member with no row id above 0 has no details to open, so the tap does nothing.
      if (row_id < 1) return;
      DataManager::shared_windows().ShowMiniShousai.Fire(
          {.kind = SharedWindows::MiniRequest::Kind::RovoraDungeon,
           .row_id = row_id,
           .parent = windowParent});
    });
  }
  ShowBonusMarks();
  ShowSkills();
  ShowBlessing();
}

void DungeonPartyCharaController::ShowBonusMarks() {
  std::map<int, float> hundredths;  // by member
  for (int i = 0; i < kClimbers; ++i) {
    const MiniCopy mini = *DataManager::my_mini().GetCardInfo(climb->Setting().members[i].row_id);
    // Bonuses are compared in whole hundredths, so 1.253 and 1.258 both become 125 and tie.
    if (DataManager::eventEffective().isMissionCharaEvent(mini))
      hundredths[i] = std::floor(mini.special_bonus * 100);
  }
  // The first of equal maxima wins, which is the lowest member number as the map is sorted by it.
  // With no entries this is the end iterator, but the loop below then never dereferences it.
  const auto best = std::ranges::max_element(hundredths, {}, [](const auto& entry) { return entry.second; });
  for (const auto& [member, bonus] : hundredths) Member(member)->ShowTokkouIcon(member == best->first);
}

void DungeonPartyCharaController::SetEnableFooterButtons(bool enable) {
  Node().Find<CanvasGroup>()->SetInteractable(enable);
}

void DungeonPartyCharaController::ShowHps() {
  // Covers the fallen too and plays no healing effect; a member whose HP has dropped to 0 goes
  // through Death.
  for (int i = 0; i < kClimbers; ++i) Member(i)->SetRemainHp(climb->Hp(i));
}

void DungeonPartyCharaController::ShowPartyHeal() {
  // The climb must have applied the healing already, as each gain shown is its HP minus the
  // displayed one.
  for (const int i : climb->AliveCharaNoList()) Member(i)->HealTo(climb->Hp(i));
}

void DungeonPartyCharaController::ShowFullResurrection() {
  for (const int i : climb->AliveCharaNoList()) Member(i)->Resurrection(climb->Hp(i), /*isImmidiate=*/true);
}

void DungeonPartyCharaController::ShowSkills() {
  for (std::size_t slot = 0; slot < skillIconImages.size(); ++slot) {
    const int value = climb->Data().skillValues.at(slot);
    // A skill at 0 is not owned yet: its icon turns grey and its text fades to 0.55.
    skillIconImages[slot]->GetMaterial().Set(standard::kGrey, value > 0 ? 0.0f : 1.0f);
    skillCutinVlueTexts[slot]->SetText(Format("{0}%", value));
    skillCutinVlueTexts[slot]->SetAlpha(value > 0 ? 1 : 0.55f);
  }
  // The Attack skill changes the power shown for each member, so it is refreshed along with the
  // icons.
  for (const auto& member : dungeonCharaList)
    member->SetAttackSkillPower(climb->GetSkillValue(RovoraSkillType::Attack));
}

void DungeonPartyCharaController::ShowSkillUpgrade(RovoraSkillType type, bool is_first) {
  // Skill types count from 1 and the animators from 0; a type outside the range makes at() throw.
  skillCutinAnimators.at(ToInt(type) - 1)->Play(is_first ? "icon_skill_s_get" : "icon_skill_s_up");
  ShowSkills();
}

void DungeonPartyCharaController::ShowBlessing() {
  miniBeastController->SetBeastBlessingType(climb->GetBeastBlessingType(), climb->GetBeastBlessingLevel());
}

void DungeonPartyCharaController::PlayHealVoice() const {
  std::vector<CharaId> speakers;
  for (const int i : climb->AliveCharaNoList()) speakers.push_back(climb->Setting().members[i].chara_id);
  PlayVoice(DungeonVoiceType::Heal, speakers);
}

bool DungeonPartyCharaController::CheckPlayVoiceRowHpChara() const {
  std::map<int, std::vector<CharaId>> by_hp;
  for (const int i : climb->AliveCharaNoList()) {
    const ClimbMember& member = climb->Setting().members[i];
    // A tenth or less counts as low, in whole numbers: with a maximum of 100, 10 HP qualifies and
    // 11 does not.
    if (climb->Hp(i) * 10 <= member.max_hp) by_hp[climb->Hp(i)].push_back(member.chara_id);
  }
  // The map is sorted by HP, so its first entry holds the members with the fewest points left,
  // several if they tie. Points decide here, not the share of the maximum.
  if (!by_hp.empty()) PlayVoice(DungeonVoiceType::HpDown, by_hp.begin()->second);
  return !by_hp.empty();
}

void DungeonPartyCharaController::OpenSkillWindow() {
  // The button can be tapped before Init has set the climb; then nothing opens.
  if (climb) Instantiate<RovoraSkillDetailWindow>(windowParent)->Init(climb->Data().skillValues);
}

void DungeonPartyCharaController::CreateBeastDetailWindow() {
  if (!climb) return;
  const auto window = Instantiate<BeastDetailWindow>(windowParent);
  window->Init(climb->GetBeastBlessingType(), climb->GetBeastBlessingLevel());
  window->Present();
}

}  // namespace velumen
