#include "sample/server/LooseNumbers.h"

#include <algorithm>

namespace velumen::sample {
namespace {

/// The members of answers that come so, with all that is below them.
constexpr std::string_view kLoose[] = {
    // the tower
    "rovora_dungeon_party", "rovora_explore_party", "rovora_explore_slot_finish_time", "rovora_common",
    "rovora_tasks", "!taskRovora", "!taskRovoraReceived", "explore_get_reward_count",
    "beast_interaction_data", "transfer_dialog_flag", "prologue_id", "dungeon_data", "dungeon_high_scores",
    "clear_count", "dungeon_id", "retry_count", "beast_response_id", "present_items",
    // the kitchen
    "cooking_char_affections", "before_affections", "after_affections", "unlock_voice_ids",
    "unlocked_affection_scenario_ids", "unread_affection_scenario_ids",
    // home, missions and runs
    "campaign_page_titles", "share_reward_received_part_ids", "comeback_more", "archive_shop_item_id",
    "bonus_exp_rate", "special_bonus", "target_value_delta", "target_skill_prob_delta"};

void WriteAsTexts(Json& value) {
  if (value.IsNumber() || value.IsBool()) {
    value = value.ToText();
  } else if (value.IsArray()) {
    for (Json& item : value.Items()) WriteAsTexts(item);
  } else if (value.IsObject()) {
    for (auto& [key, member] : value.Members()) WriteAsTexts(member);
  }
}

}  // namespace

void WriteNumbersAsTexts(Json& answer) {
  if (answer.IsArray()) {
    for (Json& item : answer.Items()) WriteNumbersAsTexts(item);
  } else if (answer.IsObject()) {
    for (auto& [key, member] : answer.Members())
      std::ranges::count(kLoose, key) ? WriteAsTexts(member) : WriteNumbersAsTexts(member);
  }
}

}  // namespace velumen::sample
