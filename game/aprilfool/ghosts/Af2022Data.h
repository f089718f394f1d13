/*
 * Holds the settings and stage rows that a run is built from, the lines for its result, and the
 * report of how it ended.
 */
#pragma once

// The ghost hunt's tables and its request.

#include "game/aprilfool/kit/AfResultMessages.h"
#include "game/aprilfool/kit/AfStage.h"
#include "game/core/requests/Endpoint.h"

namespace velumen {

struct AF2022Global {
  static constexpr int kIndex = 105;

  void Read(const CSV& csv);

  // Seconds for which one pick-up of dumplings speeds up the shots.
  float attackSpeedUpTime = 0;
  float boost_duration = 0;  ///< at 0 a boost never ends
};

class AF2022StageTable {
 public:
  static constexpr int kIndex = 106;

  struct Info {
    int enemyType1Amount = 0, enemyType2Amount = 0;
    // Compared with a draw from 0 to 100: 100 always drops, 0 still does once in 101.
    int itemDropProb = 0;
    int bossHp = 0;
    // On the same scale, drawn at every fifth hit on the boss.
    int bossItemProb = 0;
  };

  void Read(const CSV& csv);
  const Info& GetStageInfo(AfStage stage) const { return stageInfoDic.Get(stage); }

 private:
  RowMap<AfStage, Info> stageInfoDic;
};

struct AF2022ResultMessage : AfResultMessages {
  static constexpr int kIndex = 107;

  std::string GetMessage(CharaId id, AfStage stage, bool isGameClear) const;
};

struct AF2022ResultAPI : Endpoint {
  AF2022ResultAPI(CharaId id, AfStage stage, bool won)
      : Endpoint("game/aF2022Result", {{"char_id", id}, {"stage_id", stage}, {"win_flag", won}}) {}
};

}  // namespace velumen
