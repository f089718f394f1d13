#pragma once

#include "game/rovora/climb/BattleRecords.h"

namespace velumen {

/// A last battle of three of the sample account's mini characters, for showings and tests.
struct SampleLastBattle {
  /// The Disaster has `hp` of its 100,000 and takes `damage`.
  SampleLastBattle(int hp, int damage) {
    info = {.remainHp = hp,
            .remainCharaHpDict = {{0, 900}, {1, 700}, {2, 40}},
            .charaRowIdList = {30, 24, 28},
            .disasterInfo = {.name = "無鳥之籠", .model_no = 4, .hp = 100'000},
            .isSuperiorDisaster = true};
    result = {.disasterHp = hp - damage, .disasterDamageList = {damage / 2, MissInt, damage - damage / 2}};
  }

  BattleInfo info;
  BattleResult result;
};

}  // namespace velumen
