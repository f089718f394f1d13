/*
 * Fills the window about the event's beast and the card of the blessing held, from the player's
 * data and the beast tables. The free functions turn a blessing's type and level into icon, text
 * and number, and expect a type that IsBlessing accepts. Init picks either the card or the note
 * that there is no blessing, then loads the figure, which MoveBeast makes hop.
 */
#include "game/rovora/footer/BeastDetailWindow.h"

#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/language/Localized.h"
#include "game/rovora/beast/EventBeast.h"
#include "game/rovora/fight/RovoraBattleUtil.h"
#include "game/rovora/state/RovoraInfo.h"
#include "game/rovora/state/RovoraUtils.h"
#include "game/rovora/sympathy/RovoraEventSympathyPresenter.h"
#include "game/rovora/tables/RovoraBeastRoomTables.h"
#include "game/rovora/tables/RovoraBeastTable.h"
#include "game/rovora/tables/RovoraSympathyTable.h"

namespace velumen {
namespace {

const Registered<RovoraBeastSkillButton, BeastDetailWindow> registered;

constexpr float kDetailScale = 22, kJumpPower = 56;

}  // namespace

const char* BlessingIcon(RovoraBeastBlessingType type) {
  if (type == RovoraBeastBlessingType::JewelIncrease) return "thing_jewel";
  // Whatever is neither of the two types tested gets the key wing, even a type that is no
  // blessing, so callers check IsBlessing first.
  return type == RovoraBeastBlessingType::ResonanceIncrease ? "heart_on" : "thing_keywing";
}

std::string BlessingLevelText(RovoraBeastBlessingType type, int level) {
  return DataManager::rovora_beast_blessing_bonus().IsMaxLevel(type, level) ? "MAX" : std::to_string(level);
}

float BlessingPercent(RovoraBeastBlessingType type, int level) {
  // Table values are ten-thousandths and the result is a fraction: 2500 gives 0.25. The cast comes
  // before the division, which would otherwise drop the fraction.
  return static_cast<float>(DataManager::rovora_beast_blessing_bonus().GetInfo(type, level).value) / 10000;
}

void RovoraBeastSkillButton::Init(RovoraBeastBlessingType type, int level) {
  const auto& table = DataManager::rovora_beast_blessing_bonus();
  // Takes the level from the row found, not the one passed in, so a level above the highest still
  // gets the text of the highest.
  const auto texts = table.GetTypeExplanationText(type, table.GetInfo(type, level).level);
  icon->SetSprite(BlessingIcon(type));
  skillTitle->SetText(texts.name + " Lv." + BlessingLevelText(type, level));
  skillDetail->SetText(texts.explanation);
}

void BeastDetailWindow::Init(RovoraBeastBlessingType beastBlessingType, int level) {
  const BeastId beast = EventBeast().beast_Id;
  beastNameText->SetText(EventBeast().name);
  beastDetailText->SetText(Localized("CLIMB_BEAST_OF", RovoraBattleUtil::BeastPartnerName(beast)));

  const RovoraSympathyTable& levels = DataManager::rovoraSympathyTable();
  const auto [trust_level, exp] = DataManager::rovora_info().rovora_common;
  beastHeartImage->SetFillAmount(
      SympathyDataPack(levels.GetCurrentExp(trust_level, exp), trust_level).Fill());
  beastHeartText->SetText(std::to_string(trust_level));

  // Exactly one of the card and the note is visible, and the card is filled only for a real
  // blessing.
  ExistBlessingObj->Node().SetActive(IsBlessing(beastBlessingType));
  NotExistBlessingObj->SetActive(!IsBlessing(beastBlessingType));
  if (IsBlessing(beastBlessingType)) ExistBlessingObj->Init(beastBlessingType, level);

  LoadMiniKyara(BeastFigureFile(beast), beastMiniKyaraParent, kDetailScale, {},
                {this, [](Ref<QxMiniKyara> made) {
                   if (made)
                     RovoraEventMiniKyaraUtil::SetPositionXWithCenterBone(
                         made, RovoraEventMiniKyaraUtil::Bone::CenterBody);
                 }});
}

void BeastDetailWindow::MoveBeast() {
  // Finishes a hop still under way, so that the new one starts from the ground and not from
  // mid-air.
  sequence.Complete();
  // Up 56 in 0.2 s and down again in 0.2 s, slowing towards the top and speeding up on the fall.
  sequence = Sequence(this)
                 .Append(MoveToY(beastMiniKyaraParent, kJumpPower, 0.2f).With(Ease::OutQuad))
                 .Append(MoveToY(beastMiniKyaraParent, 0, 0.2f).With(Ease::InQuad))
                 .With(Ease::OutQuad);
}

}  // namespace velumen
