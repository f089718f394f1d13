/*
 * Turns a run's state into a flat record, the record into FlatBuffers bytes, and back. `SetState`
 * and then `Encode` lead out; `Decode` verifies and unpacks the bytes, and `State` builds a fresh
 * state from the record. Both directions share the one list in `ForEachField`, so a member named
 * there is saved and loaded alike. Rows of the game's tables are saved by id and looked up again
 * on loading.
 */
#include "game/training/model/saving/IkuseiSaveData.h"

#include <algorithm>

#include "game/core/tutorial/TutorialUtil.h"

namespace velumen::Ikusei {

namespace {

// Ten times and more what a long run needs. They bound the memory that a file can ask for by pointing at one
// list again and again.
constexpr std::size_t kMostBytes = 128 << 10;
constexpr int kMostTables = 4096;
constexpr int kMostDepth = 8;

// Only the builder's first allocation: a larger record makes it grow, so this is no limit.
constexpr std::size_t kUsualBytes = 8 << 10;

/// Each member of the state with its field, for both ways.
template <class State, class Record, class Carry>
void ForEachField(State& state, Record& record, Carry carry) {
  // `state` is const when saving and `record` when loading. The order here does not shape the
  // file; the schema does.
  carry(state.resinId, record.resin_id);
  carry(state.currentTurnNo, record.current_turn_no);
  carry(state.currentPartID, record.current_part_id);
  carry(state.currentPartNo, record.current_part_no);
  carry(state.currentTiming, record.current_timing);
  carry(state.inSubTurn, record.in_sub_turn);
  carry(state.elapsedTurnSerialNoList, record.elapsed_turn_no);

  carry(state.occurrenceEpiIdDic, record.occurrence_epi_id_dic);
  carry(state.selectionDic, record.selection_dic);
  carry(state.electionEpisode, record.election_episode);
  carry(state.currentEpisodeId, record.current_episode_id);
  carry(state.currentEpisodeSelectList, record.current_episode_select_list);
  carry(state.currentEpisodeCommandIdList, record.current_episode_command_id_list);
  carry(state.currentEpisodeSelectedTextList, record.current_episode_selected_text_list);
  carry(state.currentEpisodeIkuGetNoticeList, record.current_episode_notice_list);
  carry(state.actionNumDic, record.action_num_dic);

  carry(state.mainCharacterCardId, record.main_character_card_id);
  carry(state.mainCharacterCardLeve, record.main_character_card_level);
  carry(state.currentParam.passionVal, record.current_passion);
  carry(state.currentParam.happyVal, record.current_happy);
  carry(state.currentParam.relaxVal, record.curernt_relax);
  carry(state.currentParam.coolVal, record.current_cool);
  carry(state.currentParam.prideVal, record.current_pride);
  carry(state.paramHistoryDic, record.param_history_dic);
  // `MakeSaveData` overwrites these two afterwards with `Stamina()` and `Condition()`; loading
  // takes them from the record as they stand.
  carry(state.stamina, record.stamina);
  carry(state.condition, record.condition);
  carry(state.conditionFixingTurnCount, record.conditionFixingTurnCount);
  carry(state.commuLevelDic, record.commu_level_dic);
  carry(state.commuExpDic, record.commu_exp_dic);
  carry(state.possessCharacteristicList, record.possess_characteristic_list);
  carry(state.characteristicScore, record.characteristic_score);
  carry(state.dropItemList, record.drop_item_list);
  carry(state.currentMedalIdList, record.current_medal_id_list);

  carry(state.partnerCharacterCardIDDic, record.partner_character_card_id_dic);
  carry(state.partnerCharacterCardLevelDic, record.partner_character_card_level_dic);
  carry(state.partnerCharacterCommuJoinInfoDic, record.partner_character_commu_value_dic);
  carry(state.partnerCharacterLoveValues[0], record.partner_character1_love_value);
  carry(state.partnerCharacterLoveValues[1], record.partner_character2_love_value);
  carry(state.partnerCharacterLoveValues[2], record.partner_character3_love_value);
  carry(state.partnerCharacterLoveValues[3], record.partner_character4_love_value);
  carry(state.partnerCharacterLoveValues[4], record.partner_character5_love_value);
  carry(state.partnerCharacterConditionDic, record.partner_character_condition_dic);
  carry(state.partnerGetColdTurnDic, record.partner_get_cold_turn_dic);

  carry(state.skillInfoDic, record.skill_info_dic);
  carry(state.checkedSkillIdxSet, record.checked_skill_idx_set);
  carry(state.activatableSkillKeySet, record.activatable_skill_key_set);
  carry(state.activatedSkillIdxSet, record.activated_skill_idx_set);
  carry(state.activatingSkillIdxSet, record.activating_skill_idx_set);
  carry(state.displayedSkillCutInIdxSet, record.displayed_skill_cut_in_idx_set);
  carry(state.oldParamType, record.old_param_type);
  carry(state.partnerIndex, record.partner_index);
  carry(state.currentActionType, record.current_action_type);
  carry(state.placeHasLedIn, record.place_has_led_in);
  carry(state.jumpsToTurn, record.jumps_to_turn);

  carry(state.itemInfoDic, record.item_info_dic);
  carry(state.activatedItemIdxSet, record.activated_item_idx_set);
  carry(state.remainingNoticeList, record.remaining_notice_list);

  // Holds for both directions: once the tutorial is done, the fields below keep their defaults in
  // a new record, and those of an older record are passed over. A member that every run needs has
  // to stand above this line.
  if (!TutorialUtil::NeedKobetsuTutorial(KobetsuType::Ikusei)) return;
  carry(state.showKobetsuTutorialSkillTips, record.show_kobetsu_tutorial_skill_tips);
  carry(state.showKobetsuTutorialHappeningTips, record.show_kobetsu_tutorial_happening_tips);
  carry(state.showKobetsuTutorialHappeningTipsTurn, record.show_kobetsu_tutorial_happening_tips_turn);
  carry(state.showKobetsuTutorialCommuTips, record.show_kobetsu_tutorial_commu_tips);
  carry(state.showKobetsuTutorialConditionTips, record.show_kobetsu_tutorial_condition_tips);
  carry(state.showKobetsuTutorialSeeTips, record.show_kobetsu_tutorial_see_tips);
  carry(state.showKobetsuTutorialPartResultTips, record.show_kobetsu_tutorial_partResult_tips);
}

}  // namespace

// ---- The record ----

std::optional<IkuseiSaveData> IkuseiSaveData::Decode(BytesView bytes) {
  if (bytes.size() > kMostBytes) return std::nullopt;
  flatbuffers::Verifier verifier(reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size(),
                                 kMostDepth, kMostTables);
  // Unpacking follows the offsets in the bytes without checks of its own, so it must not start
  // before this has passed.
  if (!IkuseiDataCrypt::VerifyIkuseiSaveDataBuffer(verifier)) return std::nullopt;
  std::optional<IkuseiSaveData> record(std::in_place);
  IkuseiDataCrypt::GetIkuseiSaveData(bytes.data())->UnPackTo(&*record);
  return record;
}

Bytes IkuseiSaveData::Encode() const {
  flatbuffers::FlatBufferBuilder builder(kUsualBytes);
  // A number that equals its schema default is left out by the builder and reads as that default
  // again.
  builder.Finish(IkuseiDataCrypt::IkuseiSaveData::Pack(builder, this));
  return {reinterpret_cast<const char*>(builder.GetBufferPointer()), builder.GetSize()};
}

void IkuseiSaveData::SetState(const IkuseiDataStorage& state) {
  ForEachField(state, *this, [](const auto& value, auto& field) { Store(value, field); });
  // Only the notices of the current episode lose their flag; those in `remaining_notice_list` keep
  // it.
  for (const auto& notice : current_episode_notice_list) notice->isNeededComeback = false;
}

// Starts from a default state, so whatever `ForEachField` does not carry has its default. A
// missing inner table or a repeated map key ends it with `DamagedRecord`.
IkuseiDataStorage IkuseiSaveData::State() const {
  IkuseiDataStorage state;
  ForEachField(state, *this, [](auto& value, const auto& field) { Restore(value, field); });
  // Done here as well, for a record whose flag was not cleared by `SetState`.
  for (NoticeInfo& notice : state.currentEpisodeIkuGetNoticeList) notice.isNeededComeback = false;
  return state;
}

// ---- The records inside it ----

void Store(const NoticeInfo& notice, IkuseiDataCrypt::NoticeInfoTableT& table) {
  // Filled by position: the empty braces stand for the generated base class, and the rest must
  // keep the schema's order. Two numbers swapped here would still compile and load in each other's
  // place.
  table = {{},
           ToInt(notice.type),
           notice.value1,
           notice.value2,
           notice.value3,
           notice.value4,
           notice.value5,
           notice.text1,
           notice.isNeededComeback};
}

void Restore(NoticeInfo& notice, const IkuseiDataCrypt::NoticeInfoTableT& table) {
  notice = {NoticeType{table.notice_type},
            table.value1,
            table.value2,
            table.value3,
            table.value4,
            table.value5,
            table.text1,
            table.isNeededComeback};
}

void Store(const SkillCutInInfo& cut_in, IkuseiDataCrypt::SkillCutInInfoTableT& table) {
  table.skill_name = cut_in.skillName;
  table.chara_id = ToInt(cut_in.charaId);
  table.partner = ToInt(cut_in.partner);
}

void Restore(SkillCutInInfo& cut_in, const IkuseiDataCrypt::SkillCutInInfoTableT& table) {
  // `skillDescription` is not named, so it comes back empty.
  cut_in = {.skillName = table.skill_name,
            .charaId = CharaId{table.chara_id},
            .partner = PartnerType{table.partner}};
}

// Of the row in `data` only id and level are kept; `Restore` gets the rest from `SkillInfo::Of`.
void Store(const SkillInfo& skill, IkuseiDataCrypt::SkillInfoTableT& table) {
  table.id = ToInt(skill.data.id);
  table.level = skill.data.level;
  table.activation_count = skill.activationCount;
  table.turn_count = skill.elapsedTurnCount;
  table.possession_partner_character = ToInt(skill.possessionPartnerCharacter);
}

void Restore(SkillInfo& skill, const IkuseiDataCrypt::SkillInfoTableT& table) {
  skill = SkillInfo::Of(IkuSkillId{table.id}, table.level, PartnerType{table.possession_partner_character});
  // After `Of`, because that assignment replaces the whole object, counters included.
  skill.activationCount = table.activation_count;
  skill.elapsedTurnCount = table.turn_count;
}

void Store(const ItemInfo& item, IkuseiDataCrypt::ItemInfoTableT& table) {
  table.item_id = ToInt(item.data.id);
  table.progress_turn = item.progressTurn;
  table.item_effect.clear();
  // The template `Store` makes a table for each new, still empty pointer, then binds the pair to
  // the table's two members in order: number first, state second. A third member in that table
  // would stop this from compiling.
  for (const ItemEffectInfo& effect : item.effects)
    Store(std::pair(effect.data.no, effect.state), table.item_effect.emplace_back());
}

void Restore(ItemInfo& item, const IkuseiDataCrypt::ItemInfoTableT& table) {
  item = ItemInfo::Of(ItemID{table.item_id});
  item.data.id = ItemID{table.item_id};  // also without a row: the server goes on counting it as brought
  item.progressTurn = table.progress_turn;
  // The effects that `Of` filled in serve only to look rows up. The list itself is built again
  // from the file, in the file's order.
  const std::vector<ItemEffectInfo> known = std::exchange(item.effects, {});
  for (const auto& stored : table.item_effect) {
    const auto row =
        std::ranges::find(known, stored->item_effect_no, [](const auto& each) { return each.data.no; });
    // A number without a row is dropped. With rows 1 and 2 known and effects 2 and 99 stored, only
    // effect 2 remains, with its stored state; effect 1 is not added.
    if (row != known.end()) item.effects.push_back({row->data, ItemStateType{stored->item_state}});
  }
}

}  // namespace velumen::Ikusei
