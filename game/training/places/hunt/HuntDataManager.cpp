/*
 * Runs the hunt: a command draws finds by weighted lottery, counts them by kind and by part, and
 * pays in stamina. Those two counts drive the rest. The kinds held of a metal scale chances, costs
 * and partner bonuses, brooches and pendants are added to the drops, and the finds of a part
 * decide whether the next one is closed. Both counts and the number of hunts go into the save data
 * through CarryPlaceFields.
 */
#include "game/training/places/hunt/HuntDataManager.h"

#include "game/data/player/training/PartResultInfo.h"
#include "game/resources/language/Localized.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/Places.h"
#include "game/training/model/flow/Tuning.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {
const RegisterPlace<HuntDataManager> registered(SpecialCommandId::Hunt);
}

void HuntDataManager::BuildPlace() {
  std::array<int, kKinds> item_ids{};  // no rule needs them
  ReadTuning(SpecialCommandId::Hunt, consumeTurn, consumeStaminaBase, item_ids, maxHuntItemDropNum,
             huntItemDropProb, lotteryRate, dropUpProbN, dropUpProbR, maxHuntItemNum, addLotteryRateBrooch,
             huntItemCoeff, toYen);
  CheckTunedWeights("lotteryRate", lotteryRate);
  // Only a run that is not a comeback starts with a zero for each of the nine kinds.
  if (IsComeback()) return;
  for (int kind = 1; kind <= kKinds; ++kind) huntItemPossessionDic[HuntItemType{kind}] = 0;
}

void HuntDataManager::CarryPlaceFields(SavedFields& carry) {
  carry(huntNum, &IkuseiSaveData::hunt_num);
  carry(huntItemPossessionDic, &IkuseiSaveData::hunt_item_possession_dic);
  carry(huntItemNumEachPart, &IkuseiSaveData::hunt_item_num_each_part);
}

SpecialCommandInfo HuntDataManager::GetSpecialCommandInfo() const {
  SpecialCommandInfo info;
  for (int kind = 1; kind <= kKinds; ++kind) info.flea_market_items.push_back(Held(HuntItemType{kind}));
  return info;
}

// ---- The hunt ----

bool HuntDataManager::ReachedLimit(int part) const {
  // A part without finds has no entry and so is below the limit. That also covers part 0, which
  // IsClosedHunt asks about during part 1.
  const int* finds = FindOrNull(huntItemNumEachPart, part);
  return finds && *finds >= maxHuntItemNum;
}

Notices HuntDataManager::BeforeStep(ComebackTimingType step) {
  if (step != ComebackTimingType::OnStartPart || !(IsClosedHunt() || IsRestartHunt())) return {};
  // If both of the last two parts reached the limit, closed wins, since the hunt stays shut while
  // the part just before was too rich.
  return {NoticeInfo::Of(NoticeType::SpecialCommand, IsClosedHunt() ? kClosedCutIn : kRestartCutIn)};
}

Display HuntDataManager::Hunt() {
  return TurnFlow(*this).Command(IsConsumeTurn(), [this] { return ExecHunt(); });
}

Notices HuntDataManager::ExecHunt() {
  AddActionNum(KeyActionType::Special);
  ++huntNum;
  // The first find needs no roll. Each further one needs a win, and the first loss ends the hunt,
  // so a maximum of 3 means at most two rolls.
  Notices notices = {FindOne()};
  while (std::ssize(notices) < maxHuntItemDropNum && dice.Judge(huntItemDropProb))
    notices.push_back(FindOne());
  notices.push_back(NoticeInfo::Of(NoticeType::SpecialCommand, kEnd));
  notices.push_back(Pay(HuntCost()));  // silver that was just found counts already
  return notices;
}

NoticeInfo HuntDataManager::FindOne() {
  bool has_reopened = false;
  // Looks at every part that lies at least two back, so the extra weight stays for the rest of the
  // run: if part 1 reached the limit, it counts from part 3 on.
  for (int part = 1; part <= CurrentPartNo() - 2; ++part) has_reopened |= ReachedLimit(part);
  std::array weights = lotteryRate;
  // Weights are ordered by kind less 1, which puts the brooches of the three metals at 0, 3 and 6.
  for (int brooch = 0; has_reopened && brooch < kKinds; brooch += 3) weights[brooch] += addLotteryRateBrooch;
  const std::optional<int> drawn = dice.Lottery(weights);
  if (!drawn) return {};

  const HuntItemType kind{*drawn + 1};
  // Counted before the text is made, so that the effect in the message includes this find. Only
  // the first of a kind can raise KindsHeld, hence the effect is told just then.
  const int held = ++huntItemPossessionDic[kind];
  const int finds = ++huntItemNumEachPart[CurrentPartNo()];
  const std::string name = LocalizedGroup("IKUSEI_DATA_HUNT_ITEM_{0}", ToInt(kind));
  return NoticeInfo::Of(NoticeType::SpecialCommand, kFind, kind, held, finds)
      .With(held == 1 ? Localized("IKUSEI_DATA_HUNT_DATA_MESSAGE_1", name, GetHuntItemEffect(MetalOf(kind)))
                      : Localized("IKUSEI_DATA_HUNT_DATA_MESSAGE_2", name));
}

// ---- What the metals do ----

int HuntDataManager::KindsHeld(Metal metal) const {
  // Counts different shapes, not pieces: five gold rings are one kind. The cap keeps kinds - 1
  // inside the three columns of huntItemCoeff.
  int kinds = 0;
  for (const auto& [kind, held] : huntItemPossessionDic) kinds += MetalOf(kind) == metal && held > 0;
  return std::min(kinds, 3);
}

int HuntDataManager::ScaledBy(Metal metal, int value) const {
  const int kinds = KindsHeld(metal);
  return kinds == 0 ? value : IkuseiUtil::Scaled(value, huntItemCoeff[ToInt(metal)][kinds - 1]);
}

std::string HuntDataManager::GetHuntItemEffect(Metal metal) const {
  constexpr const char* kKeys[] = {"IKUSEI_DATA_HUNT_EFFECT_GOLD", "IKUSEI_DATA_HUNT_EFFECT_SILVER",
                                   "IKUSEI_DATA_HUNT_EFFECT_COPPER"};
  const int kinds = KindsHeld(metal);
  if (kinds == 0) return {};
  return Localized(kKeys[ToInt(metal)], LocalizedGroup("IKUSEI_DATA_HUNT_EFFECT_RANK_{0}", kinds));
}

int HuntDataManager::GetCommuGreatSuccessProb(ParamType type) {
  return ScaledBy(Metal::Gold, IkuseiDataManager::GetCommuGreatSuccessProb(type));
}

int HuntDataManager::GetConsumeStaminaAtCommuBaseValue(ParamType type) {
  // As a cost and not as a loss, which would be rounded up.
  return -ScaledBy(Metal::Silver, -IkuseiDataManager::GetConsumeStaminaAtCommuBaseValue(type));
}

int HuntDataManager::GetPartnerCharacterCommuBonus(ParamType type, PartnerType partner) const {
  return ScaledBy(Metal::Copper, IkuseiDataManager::GetPartnerCharacterCommuBonus(type, partner));
}

// ---- Brooches count as rare drops, pendants as normal ones ----

int HuntDataManager::HeldOf(Shape shape) const {
  int count = 0;
  for (const auto& [kind, held] : huntItemPossessionDic) count += ShapeOf(kind) == shape ? held : 0;
  return count;
}

int HuntDataManager::GetAPISendDropNum(DropItemType type) const {
  if (type == DropItemType::Rare) return DropNumR() + HeldOf(Shape::Brooch);
  return type == DropItemType::Normal ? DropNumN() + HeldOf(Shape::Pendant) : 0;
}

std::vector<DropItemType> HuntDataManager::GetDropItemShownScenarioResult() const {
  std::vector<DropItemType> drops = storage.dropItemList;
  // The count becomes an unsigned size, so a negative one has to be stopped at 0.
  drops.insert(drops.end(), std::max(HeldOf(Shape::Brooch), 0), DropItemType::Rare);
  drops.insert(drops.end(), std::max(HeldOf(Shape::Pendant), 0), DropItemType::Normal);
  return drops;
}

}  // namespace velumen::Ikusei
