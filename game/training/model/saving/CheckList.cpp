/*
 * Computes a short list of check numbers from a saved run and compares it with the list stored in
 * the record. Sum adds up fields, TotalOf mixes four such sums into one total, and Spread breaks
 * that total into slots. IsSafe first compares the lists through CountValue, then matches the
 * record's spot and items against the player's open run.
 */
#include "game/training/model/saving/CheckList.h"

#include <algorithm>
#include <cstdint>

#include "game/data/player/training/UserTrainingData.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/saving/IkuseiSaveData.h"

// Whoever changes a number here, or which sum a field goes into, makes every saved run worthless.

namespace velumen::Ikusei::IkuseiUtil {

namespace {

using namespace IkuseiDataCrypt;

constexpr std::int64_t kModulus = 251;
constexpr int kPartnerOffset = 3;
// Spread takes one for each slot, so CheckList must not have more slots than there are numbers
// here.
constexpr std::uint32_t kAddends[] = {17, 131, 59, 211, 7, 97, 173, 43};

/// Of numbers, and of all that lists and pairs hold. It wraps.
class Sum {
 public:
  template <class... Fields>
  void Add(const Fields&... fields) {
    (Take(fields), ...);
  }

  std::uint64_t value = 0;

 private:
  // Widening keeps the sign, so a negative number lowers the sum: 5 and -2 give 3.
  void Take(int number) { value += static_cast<std::uint64_t>(std::int64_t{number}); }
  void Take(const NoticeInfoTableT& notice) {
    Add(notice.notice_type, notice.value1, notice.value2, notice.value3, notice.value4);
  }
  // Leaves out the entry's key, unlike the general pair below.
  void Take(const SelectionDictionaryT& entry) { Add(entry.dic_value); }
  void Take(const SkillInfoDictionaryT& entry) {
    const SkillInfoTableT& skill = Present(entry.dic_value);
    Add(skill.id, skill.level, skill.possession_partner_character, skill.activation_count);
  }
  void Take(const ItemInfoTableT& item) { Add(item.item_id, item.progress_turn, item.item_effect); }

  template <class T>
  void Take(const std::vector<T>& list) {
    for (const T& member : list) Take(member);
  }
  template <class Table>
  void Take(const std::unique_ptr<Table>& table) {
    Take(Present(table));
  }
  template <std::derived_from<flatbuffers::NativeTable> Pair>
  void Take(const Pair& pair) {
    // Works only for tables with exactly two members; others do not compile and need an overload
    // of their own, which then goes before this template.
    const auto& [first, second] = pair;
    Add(first, second);
  }
};

std::int64_t TotalOf(const IkuseiSaveData& run) {
  Sum growth, cast, progress, belongings;
  growth.Add(run.current_passion, run.current_happy, run.curernt_relax, run.current_cool, run.current_pride,
             run.commu_level_dic, run.characteristic_score, run.partner_character_commu_value_dic);
  cast.Add(run.resin_id, run.main_character_card_id, run.main_character_card_level,
           run.partner_character_card_id_dic, run.partner_character_card_level_dic, run.stamina,
           run.drop_item_list, run.skill_info_dic);
  progress.Add(run.current_turn_no, run.current_part_id, run.current_part_no, run.current_timing,
               run.elapsed_turn_no, run.occurrence_epi_id_dic, run.selection_dic,
               run.current_episode_select_list, run.current_episode_command_id_list,
               run.current_episode_notice_list, run.action_num_dic, run.election_episode, run.condition);
  belongings.Add(run.param_history_dic, run.conditionFixingTurnCount, run.partner_character1_love_value,
                 run.partner_character2_love_value, run.partner_character3_love_value,
                 run.partner_character4_love_value, run.partner_character5_love_value,
                 run.partner_character_condition_dic, run.commu_exp_dic, run.possess_characteristic_list,
                 run.activatable_skill_key_set, run.activated_skill_idx_set,
                 run.displayed_skill_cut_in_idx_set, run.item_info_dic, run.activated_item_idx_set);
  // With growth 2, cast 3, progress 4 and belongings 5 this gives 5 + 18 - 16 = 7. The unsigned
  // sums may wrap, and the cast can make the total negative.
  return static_cast<std::int64_t>(belongings.value + growth.value * cast.value * cast.value -
                                   progress.value * progress.value);
}

CheckList Spread(std::int64_t total) {
  CheckList slots{};
  for (std::size_t step = 0; step < slots.size(); ++step) {
    // A negative total also counts as a last digit, and its low 32 bits go in whole: -5 in step 0
    // gives -5 + 17 = 12.
    const bool is_last_digit = total < kModulus;
    const std::uint32_t digit =
        static_cast<std::uint32_t>(is_last_digit ? total : total % kModulus) + kAddends[step];
    // With eight slots and a total of 600, step 0 puts 98 + 17 = 115 into slots 0 and 3 and leaves
    // 2, then step 1 puts 2 + 131 = 133 into slots 1 and 4. Later steps have only their addends to
    // spread.
    int& partner = slots[(step + kPartnerOffset) % slots.size()];
    slots[step] = static_cast<int>(slots[step] + digit);
    // While digits remain, the partner slot is overwritten and not added to, so the steps cannot
    // change places.
    partner = static_cast<int>(is_last_digit ? partner + digit : digit);
    total = is_last_digit ? 0 : total / kModulus;
  }
  return slots;
}

}  // namespace

std::optional<CheckList> CountValue(const IkuseiSaveData& record) {
  // A DamagedRecord thrown during the count becomes an empty result, which IsSafe treats as a
  // mismatch.
  try {
    return Spread(TotalOf(record));
  } catch (const DamagedRecord&) { return std::nullopt; }
}

bool IsSafe(const IkuseiSaveData& record) {
  const std::optional<CheckList> counted = CountValue(record);
  // Has to come first: the count passes the nested tables through Present, while the loop below
  // reads dic_value without a check.
  if (!counted || !std::ranges::equal(*counted, record.data_ckeck_list)) return false;

  const UserTrainingData& open_run = DataManager::user_training_data();
  if (ResinId{record.resin_id} != open_run.resin_id) return false;
  for (const auto& entry : record.item_info_dic) {
    const int id = entry->dic_value->item_id;
    // Each saved item must be in use in the open run; items in use there but absent from the
    // record make no difference.
    if (std::ranges::count(open_run.use_items, ItemID{id}) > 0) continue;
    log::Message(Format("saveItemId : {0}(ItemIdが一致しません)", id));
    DisplayLogIfDebugOrEditor(Format("ItemIdが一致しません \n ItemID : {0}", id), kToastSeconds);
    return false;
  }
  return true;
}

}  // namespace velumen::Ikusei::IkuseiUtil
