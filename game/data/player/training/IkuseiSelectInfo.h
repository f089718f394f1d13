#pragma once

#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

/// What the server knows of the player at each training (ikusei) spot (resin).
class IkuseiSelectInfo {
 public:
  struct HighScore {
    int ranking = 0;
    DateTime update_time;
    MissionCharaId kakusei_chara = MissionCharaId::none;  ///< the mini character that the run woke
    int score = 0;
    std::vector<CardId> card_id;  ///< the party
    std::vector<int> card_level;
  };
  struct ResinInfo {
    ResinId id = ResinId::none;
    int tp_cost = 0;
    int campaign = 0;  ///< above 0 while one runs here
    std::vector<HighScore> highscore_info;
    std::vector<int> aquired_highscore_reward_numbers;
  };

  IkuseiSelectInfo() = default;
  /// Of the whole home answer.
  explicit IkuseiSelectInfo(const Json& answer);

  const std::vector<ResinInfo>& GetAllResinInfo() const { return resin_info; }
  std::vector<ResinId> GetOpenResin() const;
  std::vector<ResinId> GetCampaingResin() const;
  /// An empty one for a spot that the server did not name.
  const ResinInfo& GetResinInfo(ResinId id) const;
  /// What a run there costs today; the table's price for such a spot.
  int TpCost(ResinId id) const;

 private:
  std::vector<ResinInfo> resin_info;
};

namespace DataManager {
inline IkuseiSelectInfo& ikusei_select_info() { return Record<IkuseiSelectInfo>(); }
}  // namespace DataManager

}  // namespace velumen
