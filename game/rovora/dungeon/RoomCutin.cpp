/*
 * Shows the banner that reports what a room has done, and the dialog in which the player keeps one
 * of two blessings. The CutinData factories turn an outcome into two lines of text and a room
 * kind; the play methods of RoomCutin hand that to Show, which derives the picture from the kind,
 * then wait for time or a tap and hide it again. Show lowers the tap flag that WaitForTap reads,
 * so it has to run first. BlessingChoice stands apart: Ask ends once the answer has been shown,
 * and TookTheNewOne is read after that.
 */
#include "game/rovora/dungeon/RoomCutin.h"

#include "engine/animation/Animator.h"
#include "engine/draw/Image.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "game/battle/rig/Magic.h"
#include "game/data/tables/events/RovoraGlobalTable.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/dungeon/DungeonSounds.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/rovora/footer/BeastDetailWindow.h"
#include "game/rovora/map/RoomContent.h"
#include "game/rovora/map/RoomDetailWindow.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/tables/RovoraBeastRoomTables.h"
#include "game/rovora/tables/RovoraBeastTable.h"

namespace velumen {
namespace {

const Registered<RoomCutin, BlessingChoice> registered;

constexpr float kCutinHideWait = 2.2f, kTrapFinalWait = 2, kCutinBeastScale = 24, kTrapDisasterScale = 21;
// The paper is the text height plus the margin, so 134 gives 250 and the long form, 185, gives
// 301.
constexpr float kTextHeight = 134, kLongTextHeight = 185, kPaperAroundText = 116;

const std::string& NameOf(BeastId beast) { return DataManager::rovoraBeastTable().GetBeastName(beast); }

}  // namespace

// ---- The texts ----

CutinData CutinData::Heal(int percent) {
  return {RoomType::heal, Localized("CLIMB_CUTIN_HEAL", percent), Localized("CLIMB_CUTIN_HEAL_TEXT")};
}

CutinData CutinData::Revival(const std::string& name) {
  const RovoraGlobalTable& global = DataManager::rovora_global_table();
  if (name.empty())
    return {RoomType::resurrection,
            Localized("CLIMB_CUTIN_HEAL_ALL", global.GetResurrectionAllHealValuePercentage()),
            Localized("CLIMB_CUTIN_NOBODY_DOWN")};
  return {RoomType::resurrection,
          Localized("CLIMB_CUTIN_HEAL_ONE", name, global.GetResurrectionHealValuePercentage()),
          Localized("CLIMB_CUTIN_REVIVED")};
}

CutinData CutinData::Contact(const Climb::Contact& contact) {
  return {RoomType::beast_contact, Localized("CLIMB_CUTIN_TRUST", contact.sympathy_exp), contact.text};
}

CutinData CutinData::Skill(RoomType kind, DungeonId dungeon) {
  // The value is looked up for this dungeon, so the same skill can quote another number elsewhere.
  // The text key ends in the skill's number: a skill numbered 3 would read CLIMB_CUTIN_SKILL_3.
  const int value = DataManager::rovora_quest_skill().GetInfo(dungeon, SkillOf(kind)).value;
  return {kind, Format(LocalizedGroup("CLIMB_CUTIN_SKILL_{0}", ToInt(SkillOf(kind))), value),
          Localized("CLIMB_CUTIN_SKILL_TEXT", RoomTypeName(kind))};
}

CutinData CutinData::Blessing(RovoraBeastBlessingType type, std::optional<int> level_before, int level,
                              BeastId beast) {
  const RovoraBeastBlessingBonusTable& table = DataManager::rovora_beast_blessing_bonus();
  // The level is taken from the row that was found, not from the argument, so that the heading and
  // the explanation both describe that row.
  const int shown_level = table.GetInfo(type, level).level;
  const auto [name, explanation] = table.GetTypeExplanationText(type, shown_level);
  CutinData data{.roomType = RoomType::beast_skill,
                 .line1 = Format("{0} Lv.{1}", name, shown_level),
                 .blessingType = type};
  // The order of the cases matters. A first blessing is announced as taken even if it starts at
  // the highest level, and the highest level is reported before the percentages are compared.
  if (!level_before) {
    data.line2 = explanation + "\n" + Localized("CLIMB_BLESSING_TAKEN", NameOf(beast));
  } else if (table.IsMaxLevel(type, level)) {
    data.line1 = Localized("CLIMB_CUTIN_BLESSING_MAX", name);
    data.line2 = Localized("CLIMB_CUTIN_BLESSING_MAX_TEXT", NameOf(beast));
  } else if (const float before = BlessingPercent(type, *level_before), now = BlessingPercent(type, level);
             before < now) {
    data.line2 = Localized("CLIMB_CUTIN_BLESSING_UP", before, now);
  } else {
    // It grows with the climbs that were won, not within one.
    data.line2 = explanation + "\n" + Localized("CLIMB_CUTIN_BLESSING_SAME", NameOf(beast));
  }
  return data;
}

CutinData CutinData::BeastChest(BeastId beast) {
  return {RoomType::sympathy_tresure, Localized("CLIMB_CUTIN_CHEST"),
          Localized("CLIMB_CUTIN_BEAST_CHEST", NameOf(beast))};
}

CutinData CutinData::BeastHeal(BeastId beast, const std::string& target) {
  // Partner and target are compared by name, since the target arrives as text. If they match, the
  // beast heals its own partner and the wording changes.
  const std::string partner = RovoraBattleUtil::BeastPartnerName(beast);
  return {
      RoomType::sympathy_recovery,
      Localized("CLIMB_CUTIN_HEAL_ONE", target, DataManager::rovora_global_table().GetBeastHealPercentuale()),
      Localized(partner == target ? "CLIMB_CUTIN_BEAST_HEALS_PARTNER" : "CLIMB_CUTIN_BEAST_HEALS",
                NameOf(beast), partner, target)};
}

CutinData CutinData::Trap(const std::string& victim, int damage) {
  // A trap carries the kind of a treasure room. Show relies on this: for that kind it turns on the
  // trap effect and hides the window with the room's sign.
  return {RoomType::tresure, Localized("CLIMB_CUTIN_TRAP", victim, damage),
          Localized("CLIMB_CUTIN_TRAP_TEXT")};
}

// ---- The banner ----

void RoomCutin::Show(const CutinData& data) {
  using enum RoomType;
  // Every part that depends on the kind is set on each call, to on or off, because the same
  // objects serve one banner after another and would otherwise keep the look of the last one.
  const RoomType kind = data.roomType;
  const bool is_beasts = kind == sympathy_recovery || kind == sympathy_tresure;
  const float text_height = kind == beast_contact || kind == beast_skill ? kLongTextHeight : kTextHeight;
  textArea->place.SetHeight(text_height);
  cutinBaseImage->Node().place.SetHeight(text_height + kPaperAroundText);
  cutinBaseImage->SetColor(is_beasts ? Color::Hex(0xFFD0E0) : Color{});
  cutinTitleObj->SetActive(!is_beasts);
  if (!is_beasts) cutinTitleText->SetText(RoomTypeName(kind));
  cutinText_1->SetText(data.line1);
  cutinText_2->SetText(data.line2);

  window->SetActive(!is_beasts && kind != tresure);
  if (!is_beasts) cutinIconImage->SetSprite(RoomSign(kind));
  cutin_beast_skill_icon->Node().SetActive(kind == beast_skill);
  if (kind == beast_skill) cutin_beast_skill_icon->SetSprite(BlessingIcon(data.blessingType));
  arrowAnimator->SetActive(kind == beast_skill || kind == beast_contact || IsSkillRoom(kind));
  recoveryEffect->SetActive(kind == heal || kind == resurrection || kind == sympathy_recovery);
  trapEffect->SetActive(kind == tresure);
  beastTreasurchest->SetActive(kind == sympathy_tresure);
  beastParent->SetActive(is_beasts);
  // Forgets a tap made before this banner, which would otherwise end the new one at once.
  is_tapped = false;
  PlayParticle(cutinController);
}

Task RoomCutin::WaitForTap(float seconds) {
  // A tap since the last Show counts for all waits that follow it, so one tap in the first wait of
  // PlayTrap skips the second as well.
  if (!is_tapped) co_await FirstOf(Seconds(seconds), Until([this] { return is_tapped; }));
}

Task RoomCutin::PlayCutin(CutinData data) {
  Show(data);
  co_await WaitForTap(kCutinHideWait);
  cutinController->SetActive(false);
}

Task RoomCutin::CutinBeast(CutinData data, BeastId beast) {
  // The figure is made once and kept under its parent, which Show switches on and off. Later calls
  // reuse it whatever beast they pass; if making it failed, the next call tries again.
  if (!beastMiniKyara) {
    const std::string file = BeastFigureFile(beast);
    co_await Called(
        [&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({file}, loaded); });
    beastMiniKyara = InstantiateMiniKyaraDirect(file, beastParent, kCutinBeastScale);
    if (beastMiniKyara)
      RovoraEventMiniKyaraUtil::SetPositionWithCenterBone(beastMiniKyara,
                                                          RovoraEventMiniKyaraUtil::Bone::CenterBody);
  }
  PlaySe(DungeonSeType::BeastSkill);
  Show(data);
  co_await WaitForTap(kCutinHideWait - 0.3f);
  cutinController->SetActive(false);
}

Task RoomCutin::PlayTrap(CutinData data, int model_no, Callback<> hurt) {
  // The model is loaded before the sound and the banner start, so loading time does not fall
  // between them and the strike.
  const std::string file = RovoraBattleUtil::DisasterModelFileName(model_no, DisasterFormType::First);
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({file}, loaded); });
  const Ref<QxMiniKyara> disaster =
      InstantiateMiniKyaraDirect(file, disasterParent, kTrapDisasterScale, {18.7f, 69});
  co_await Seconds(0.3);
  PlaySe(DungeonSeType::Mass_TresureCutIn);
  Show(data);
  co_await WaitForTap(0.2f);
  // A tap can bring the strike forward but cannot skip it: the damage is reported once, between
  // the two waits.
  hurt();
  if (disaster) disaster->PlayAnimation(MiniKyaraAnimation::attack);
  co_await WaitForTap(kTrapFinalWait - 0.1f);
  // Unlike the beast, this figure belongs to one trap and goes with it, since the next trap may
  // bring another model.
  if (disaster) disaster->Node().Destroy();
  cutinController->SetActive(false);
}

// ---- The choice ----

Task BlessingChoice::Ask(Card held, Card offered, std::string beast_name) {
  PlaySe(DungeonSeType::NewBlessingShow);
  // The positions fix the meaning of `chosen`: 0 keeps the held blessing and 1 takes the offered
  // one, which is what TookTheNewOne tests.
  beastSkillButtons[0]->Init(held.type, held.level);
  beastSkillButtons[1]->Init(offered.type, offered.level);
  text_a->SetText(Localized("CLIMB_BLESSING_OFFER", beast_name));
  tapButton->SetActive(false);
  // Has to come before Choose, which returns early while the flag is up and would leave the last
  // answer marked.
  is_confirmed = false;
  Choose(-1);
  Node().SetActive(true);
  co_await Until([this] { return is_confirmed; });

  okButton->SetActive(false);
  text_b->SetText("");
  text_a->SetText(Localized(TookTheNewOne() ? "CLIMB_BLESSING_TAKEN" : "CLIMB_BLESSING_YAWN", beast_name));
  PlaySe(TookTheNewOne() ? DungeonSeType::NewBlessingGet : DungeonSeType::NewBlessingNotGet);
  cutinAnimator->Play(TookTheNewOne() ? "cutin_quest_beastsill_out02" : "cutin_quest_beastsill_out01");
  // The flag now serves a second purpose: another Confirm cuts the 1.2 seconds of the answer
  // short.
  is_confirmed = false;
  tapButton->SetActive(true);
  co_await FirstOf(Seconds(1.2), Until([this] { return is_confirmed; }));
  Node().SetActive(false);
}

void BlessingChoice::Choose(int card) {
  if (is_confirmed) return;
  chosen = card;
  for (int i = 0; i < std::ssize(selecting); ++i) {
    selecting[i]->SetActive(i == card);
    // With -1 neither card carries a mark. With 0, the first shows as selected and the second as
    // not selected.
    notSelecting[i]->SetActive(card >= 0 && i != card);
  }
  text_b->SetText(Localized(card < 0    ? "CLIMB_BLESSING_CHOOSE"
                            : card == 0 ? "CLIMB_BLESSING_KEEP"
                                        : "CLIMB_BLESSING_SWAP"));
  // Without a card there is no OK button, so the player has to pick before confirming.
  okButton->SetActive(card >= 0);
}

}  // namespace velumen
