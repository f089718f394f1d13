/*
 * Builds a training run in memory, either from a start description or from a saved state.
 * BuildNewRun fills the storage from nothing; BuildResumedRun checks a saved storage, takes it
 * over and brings its values back into range. Both then go through FinishBuilding, which derives
 * the lookups from the data tables and the start description and lets the place add its own step.
 * Input that breaks a requirement ends in a std::runtime_error, so a run whose building threw must
 * not be used. The helpers above the methods turn card and episode rows into skills, gifts and
 * weighted lists.
 */
#include <algorithm>
#include <stdexcept>

#include "engine/values/Numbers.h"
#include "game/data/tables/cards/CardGrownListTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiUtil.h"
#include "game/training/model/saving/IkuseiSaveData.h"

namespace velumen::Ikusei {

namespace {

/// What the card has gained of one kind up to its level, the earliest first.
std::vector<CardGrownListTable::Info> GrowthOf(CardId card, int level, CardGrownType type) {
  auto rows = DataManager::card_grown_list_table().GetInfo(card, level);
  std::erase_if(rows, [type](const auto& row) { return row.type != type; });
  // Rows of the same level keep their table order. SkillLevelsOf depends on the sorting, since its
  // later rows overwrite earlier ones.
  std::ranges::stable_sort(rows, {}, &CardGrownListTable::Info::level);
  return rows;
}

// The card's own skills start at level 1. A growth row sets the level rather than adding to it, so
// the row of the highest level reached wins, and a fraction is cut off: 2.9 → 2. A row for a skill
// the card lacks adds it behind the others, which also decides its key in AddPartner.
OrderedMap<IkuSkillId, int> SkillLevelsOf(CardId card, int level) {
  OrderedMap<IkuSkillId, int> levels;
  for (const IkuSkillId id : DataManager::character_card_table().GetInfo(card).skill_id) levels[id] = 1;
  for (const auto& row : GrowthOf(card, level, CardGrownType::skill))
    levels[IkuSkillId{row.type_id}] = TruncateToInt(row.value);
  return levels;
}

IkuseiDataManager::Gifts GiftsOf(CardId card, int level) {
  const auto from_the_start = DataManager::card_give_characteristic_table().GetInfo(card);
  IkuseiDataManager::Gifts gifts(from_the_start.begin(), from_the_start.end());
  // Growth is appended and not merged, so a trait that is already among the first gifts would
  // stand in the list twice, each with its own probability.
  for (const auto& row : GrowthOf(card, level, CardGrownType::commu_characteristic)) {
    gifts.push_back({card, CharacteristicId{row.type_id}, row.value});
  }
  return gifts;
}

IkuseiDataManager::Episodes EpisodeRows(const std::vector<int>& ids,
                                        const OrderedMap<IkuEpiId, int>& more_weight = {}) {
  IkuseiDataManager::Episodes rows;
  for (const int id : ids) {
    rows.push_back(DataManager::iku_epi_table().GetInfo(IkuEpiId{id}));
    // The weight goes onto this list's own copy of the row; the shared table keeps its rate.
    rows.back().lottery_rate += FindOr(more_weight, IkuEpiId{id});
  }
  return rows;
}

/// Whether the spot tells its main episodes to somebody from that country.
bool Welcomes(const ResinTable::Info& spot, KuniType country) {
  // An event spot that does have a country falls under the first test only and welcomes just that
  // country.
  return country == spot.country || spot.type == ResinType::magical_house_garden ||
         (spot.type == ResinType::event_ && spot.country == KuniType::none);
}

void Require(bool holds, const char* what) {
  if (!holds) throw std::runtime_error(std::string("the training run cannot be built: ") + what);
}

/// The rules index by these without asking again.
void CheckSavedState(const IkuseiDataStorage& saved, int parts) {
  // An upper limit on the turn number, independent of how many turns the part really has.
  constexpr int kMostTurns = 1000;
  Require(saved.currentPartNo >= 1 && saved.currentPartNo <= parts, "no such part");
  Require(saved.currentTurnNo >= 1 && saved.currentTurnNo <= kMostTurns, "no such turn");

  const auto& cards = saved.partnerCharacterCardIDDic;
  Require(cards.size() <= IkuseiDefine::PartnerCharacterTypeNum, "too many partners");
  int slot = 0;
  // The slots must run 1, 2, 3 in the order of the map. With 1, 2, 4 the third step compares 4 to
  // 3 and throws. BuildPartnerLookups relies on this when it uses the slot as a position in the
  // start's partner list.
  for (const auto& [partner, card] : cards) Require(ToInt(partner) == ++slot, "a gap among the partners");
  // Works for any map keyed by partner, so conditions and the joins of each lesson share one
  // check.
  const auto require_partners = [&](const auto& by_partner) {
    for (const auto& entry : by_partner) Require(cards.contains(entry.first), "a partner without a card");
  };
  require_partners(saved.partnerCharacterConditionDic);
  for (const auto& [lesson, joins] : saved.partnerCharacterCommuJoinInfoDic) require_partners(joins);

  for (const auto& [key, skill] : saved.skillInfoDic)
    Require(cards.contains(skill.possessionPartnerCharacter), "a skill without a partner");
  // These sets hold keys into skillInfoDic, so each must have an entry there.
  for (const auto* keys :
       {&saved.activatableSkillKeySet, &saved.activatedSkillIdxSet, &saved.activatingSkillIdxSet}) {
    for (const int key : *keys) Require(saved.skillInfoDic.contains(key), "no such skill");
  }
}

}  // namespace

IkuseiDataManager::IkuseiDataManager() = default;
IkuseiDataManager::~IkuseiDataManager() = default;

void IkuseiDataManager::BuildNewRun(const IkuseiDataInitialValue& start, Dice& with) {
  Require(start.startPartId != IkuPartId{}, "no first part");
  Require(start.partners.size() <= IkuseiDefine::PartnerCharacterTypeNum, "too many partners");
  // Converted before the first member is written, and read for each lesson in the loop below.
  const ParamValue levels = ParamValue::Of(start.commuLevels);

  dice = RandomManager(with);
  storage.resinId = start.resinId;
  storage.mainCharacterCardId = start.cardId;
  storage.mainCharacterCardLeve = start.cardLevel;
  storage.currentPartNo = 1;
  storage.currentPartID = start.startPartId;
  SetTurnNo(1);
  // SetStamina can be overridden by a place, and isInitializingData is still true at this point,
  // so an override can tell building from playing.
  SetStamina(MaxStamina);
  SetCondition(ConditionType::Normal);
  storage.currentParam = ParamValue::Of(start.params);

  // Every lesson and every source of gains gets an entry now, even an empty one, so that later
  // lookups by key find it.
  for (const ParamType type : IkuseiUtil::ParamTypeList) {
    storage.partnerCharacterCommuJoinInfoDic[type] = {};
    storage.commuLevelDic[type] = levels.GetVal(type);
    storage.commuExpDic[type] = 0;
    for (int source = 1; source <= IkuseiDefine::ParamUpTypeNum; ++source)
      storage.paramHistoryDic[type][ParamUpType{source}] = {};
  }
  // The order of the list decides the slots, the first partner getting slot 1.
  for (const auto& partner : start.partners) AddPartner(partner);
  for (const ItemID id : start.itemId) {
    // One without a row would be saved as item 0, and the saved run then refused as not the server's.
    if (ToInt(id) < 1 || DataManager::item_table().GetInfo(id).id != id) continue;
    // Keys are counted from the items kept, so a skipped one leaves no gap: of 0, 101, −1 and 103,
    // item 103 gets key 2.
    storage.itemInfoDic.emplace(static_cast<int>(storage.itemInfoDic.size()) + 1, ItemInfo::Of(id));
  }
  for (int action = 1; action <= IkuseiDefine::KeyActionTypeNum; ++action)
    storage.actionNumDic[KeyActionType{action}] = 0;
  FinishBuilding(start);
}

void IkuseiDataManager::AddPartner(const IkuseiDataInitialValue::Partner& partner) {
  // Must be read before the card is stored on the next line, which makes the map larger by one.
  const PartnerType slot{static_cast<int>(storage.partnerCharacterCardIDDic.size()) + 1};
  storage.partnerCharacterCardIDDic[slot] = partner.cardId;
  storage.partnerCharacterCardLevelDic[slot] = partner.level;
  storage.partnerCharacterConditionDic[slot] = PartnerConditionType::Normal;
  RemovePartnerJoin(slot);
  for (const auto& [id, level] : SkillLevelsOf(partner.cardId, partner.level)) {
    // The key is the number of skills stored so far across all partners. If the first partner
    // brings three skills, 0 to 2, the second begins at 3.
    storage.skillInfoDic.emplace(static_cast<int>(storage.skillInfoDic.size()),
                                 SkillInfo::Of(id, level, slot));
  }
}

void IkuseiDataManager::BuildResumedRun(const IkuseiDataInitialValue& start, Dice& with,
                                        IkuseiDataStorage saved, ComebackTimingType timing,
                                        const IkuseiSaveData* place_fields) {
  // Runs before any member changes and before the storage is moved from, so a refused state leaves
  // the object as it was.
  CheckSavedState(saved, MaxPartNo());
  dice = RandomManager(with);
  comebackTiming = resumePoint = timing;
  storage = std::move(saved);

  const int fixing_turns = storage.conditionFixingTurnCount;  // setting the condition begins them anew
  // Passing the stored values through their setters brings them into range, for example stamina
  // 130 → 100 and a love value of −3 → 0.
  SetStamina(storage.stamina);
  SetCondition(storage.condition);
  storage.conditionFixingTurnCount = fixing_turns;
  for (const auto& [partner, love] : GetPartnerCharacterLoveDic())
    SetPartnerCharacterLoveValue(partner, love);
  if (CurrentEpisodeId() != IkuEpiId{}) SetCurrentEpisodeId(CurrentEpisodeId());

  // Null means there are no place fields to restore. They are carried over before FinishBuilding,
  // so BuildPlace already finds them.
  if (place_fields) {
    SavedFields fields = SavedFields::From(*place_fields);
    CarryPlaceFields(fields);
  }
  FinishBuilding(start);
}

// Shared end of both ways of building; it expects the storage to be complete. The order at the end
// matters: BuildPlace runs after the turns and episode pools exist, so it can change them, and
// isInitializingData falls last, so overrides called from BuildPlace still count as building.
void IkuseiDataManager::FinishBuilding(const IkuseiDataInitialValue& start) {
  constants = DataManager::iku_constant();
  mainCharacter = Character::Of(MainCharacterCardId());
  const ResinTable::Info& spot = DataManager::resin_table().GetInfo(GetResinId());
  StaminaRecoverNum = spot.heal_iku_stamina;
  InjuryRecoverCoeff = spot.heal_iku_hurt;
  isMatchCharacterAndSpotCountry =
      Welcomes(spot, DataManager::chara_info_table().GetCharaInfo(MainCharacterCharaId()).kuni);
  for (const auto& lesson : DataManager::iku_commu_table().GetList(GetResinId())) {
    commuTableInfoDic[ParamType{ToInt(lesson.type)}] = lesson;
  }
  BuildPartnerLookups(start);
  BuildEpisodePools();
  RebuildTurnData();
  ReloadDropProb();
  setting = SettingInfo::Load();
  ikuseiSetting = IkuseiSettingInfo::Load();
  BuildPlace();
  isInitializingData = false;
}

IkuseiDataManager::Character IkuseiDataManager::Character::Of(CardId card) {
  const CharacterCardTable::Info& row = DataManager::character_card_table().GetInfo(card);
  // commuBonus is not set here; BuildPartnerLookups fills it in for partners.
  return {row.chara_id, GetCharacterName(row.chara_id), row.adult_flag};
}

void IkuseiDataManager::BuildPartnerLookups(const IkuseiDataInitialValue& start) {
  for (const auto& [slot, card] : storage.partnerCharacterCardIDDic) {
    partners[slot] = Character::Of(card);
    // The bonus comes from the start description, not from the storage. Slot 1 is position 0
    // there, and a slot beyond the list keeps the default bonus.
    if (ToInt(slot) <= std::ssize(start.partners))
      partners[slot].commuBonus = start.partners[ToInt(slot) - 1].commuBonus;
    gifts[slot] = GiftsOf(card, FindOr(storage.partnerCharacterCardLevelDic, slot));
  }
}

void IkuseiDataManager::BuildEpisodePools() {
  // Adds up what all partner cards give to the same episode: 5 from each of two cards raise a rate
  // of 10 to 20. It reaches only sub episodes that the spot or scenario already lists; main
  // episodes keep their rates.
  OrderedMap<IkuEpiId, int> more_weight;
  for (const CardId card : GetPartnerCharacterCardIDList()) {
    for (const auto& row : DataManager::card_sub_epi_table().GetInfo(card))
      more_weight[row.epi_id] += row.lottery_rate;
  }
  const ResinTable::Info& spot = DataManager::resin_table().GetInfo(GetResinId());
  const IkuScenarioTable::Info& scenario = DataManager::iku_scenario_table().GetList(MainCharacterCardId());
  resinMainEpi = EpisodeRows(spot.resin_main_epi());
  resinSubEpi = EpisodeRows(spot.resin_sub_epi, more_weight);
  scenarioMainEpi = EpisodeRows(scenario.main_epi_array);
  scenarioSubEpi = EpisodeRows(scenario.sub_epi_array, more_weight);
  charaSubEpiProb = scenario.sub_epi_prob;
  spotSubEpiProb = scenario.spot_sub_epi_prob;
}

}  // namespace velumen::Ikusei
