#pragma once

#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/values/OrderedMap.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"
#include "game/data/RewardInfo.h"
#include "game/data/TrainingKinds.h"

namespace velumen {

class Json;

/// What a place counts for the server. Each fills only its own fields.
struct SpecialCommandInfo {
  int partner_love_max_count = 0;                ///< Talk
  int tokusei_cheat_char_id = 0;                 ///< Prophecy
  int gather_bonus_count = 0;                    ///< Sagasu
  std::vector<int> flea_market_items;            ///< Hunt
  std::vector<int> report_bonus_count;           ///< Report
  std::vector<int> report_chance_bonus_count;    ///< Report
  int magic_potion_great_success_count = 0;      ///< Potion
  int magic_potion_item_count = 0;               ///< Potion
  int survey_success_count = 0;                  ///< Chousa
  int observe_count = 0;                         ///< Chousa
  std::vector<int> invite_card_exp_bonus_rates;  ///< Osasoi
  std::vector<std::pair<int, int>> ship_items;   ///< Ship: item and count
};

/// How one part of a training run went, as the server is told. Lists of five go passion, happy, relax, cool,
/// pride.
///
///     DataManager::iku_part_result_info() = run.GetPartResultInfo();
///     DataManager::iku_part_result_info().GetNextResultInfo({this, &Presenter::StartNextPart});
struct PartResultInfo {
  /// Each gain of one parameter in this part, by where it came from.
  struct DataRecord {
    std::vector<int> commu, skill, tokusei, story, special;
  };

  /// The candidates for the next part.
  struct ResultInfo {
    std::vector<IkuPartId> partid;
    std::vector<std::string> part_name;
  };

  /// What the whole run has brought.
  struct FinalInfo {
    /// The bonuses of the place.
    struct SpecialCommandResult {
      int chat_card_exp_bonus = 0;
      bool prophecy_flag = false;
      int search_card_exp_bonus = 0;
      int flea_market_en_bonus = 0;
      std::vector<int> report_exp_bonus;  ///< two numbers or none, like the next two
      std::vector<int> report_en_bonus;
      std::vector<int> report_card_exp_bonus;
      int magic_potion_card_exp_bonus = 0;
      std::vector<RewardInfo> magic_potion_get_items;
      int research_en_bonus = 0;
      std::vector<int> invite_card_exp_bonuses;
      std::vector<RewardInfo> ship_get_items;
    };

    int last_exp = 0;  ///< the player's, before and after
    int next_exp = 0;
    int scenario_card_exp = 0;
    int partner_chara_exp = 0;
    std::vector<int> partner_chara_exp_plus;  ///< for each partner, or empty
    int en_count = 0;
    std::vector<RewardInfo> normal_items, rare_items, bonus_items;
    int mini_chara_row_id = 0;
    bool new_highscore = false;
    std::optional<float> bonus_exp_rate;
    SpecialCommandResult specialCommandResult;
  };

  ResinId resinId{};
  IkuPartId partId{};
  std::vector<int> commu;  ///< the parameters
  std::vector<int> commu_level;
  int stamina = 0;
  ConditionType condition{};
  std::vector<PartnerConditionType> support_conditions;
  std::vector<int> partner_love;
  std::vector<CharacteristicId> tokusei;
  int normal_score = 0;
  int tokusei_score = 0;
  int dropN = 0;  ///< of the whole run so far, like the episodes, choices and actions
  int dropR = 0;
  int turn_count = 0;
  std::vector<DataRecord> data_record;
  std::vector<IkuEpiId> read_epi;
  OrderedMap<int, std::vector<std::pair<int, int>>> selection_info;  ///< by episode: question and answer
  OrderedMap<KeyActionType, int> action;
  SpecialCommandInfo specialCommandInfo;
  Callback<const ResultInfo&> part_end_callback;
  Callback<const FinalInfo&> final_callback;

  // Call these on `iku_part_result_info()`: the answer goes there. A failure is the request road's to tell,
  // and only `failed` comes then.
  void GetNextResultInfo(Callback<const ResultInfo&> callback, Callback<> failed = {});
  void GetFinalResult(Callback<const FinalInfo&> callback, Callback<> failed = {});

  /// `kakusei_flag`: the run ends here, and its mini character wakes.
  Json PartEndBody(bool kakusei_flag) const;
  Json TutorialEndBody() const;
  /// Applies either kind of answer to the player's records, and calls its callback.
  void SetEndPartData(const Json& answer) const;
};

namespace DataManager {
inline PartResultInfo& iku_part_result_info() { return Record<PartResultInfo>(); }
}  // namespace DataManager

}  // namespace velumen
