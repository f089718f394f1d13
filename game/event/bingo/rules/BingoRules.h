#pragma once

#include <vector>

#include "engine/base/Vec2.h"
#include "game/event/bingo/rules/BingoTables.h"
#include "game/event/bingo/rules/EventBingoInfo.h"

/// What the bingo screens work out by themselves. Numbers and prizes are the server's business.
namespace velumen::Bingo {

// ---- A card of `size` by `size` panels, which are counted row by row from 1 ----

inline int LineCount(int size) { return 2 * size + 2; }
/// Rows, then columns, then the falling and the rising diagonal; from 1.
std::vector<int> PanelsOfLine(int size, int line);
/// Column and row, from the upper left panel.
Vec2 PlaceOfPanel(int size, int panel);
Vec2 PlaceOfLineReward(int size, int line);
/// 0, 1 or 2 for the three sizes that there are; 0 for any other.
inline int SizeIndex(int size) { return size == 5 || size == 6 ? size - 4 : 0; }

// ---- Rolls ----

/// How many the second button offers. It says 2 also where that is too many.
int GetMultiPlayCount(int draws_left, int cost, int held);
/// How many are offered after so many; 0 for none.
int GetNextPlayCount(int before, int draws_left, int cost, int held);

// ---- Stages and cards of the current event ----

const EventBingoTable::Info& StageRow(int stage);
const EventBingoCardTable::Info& CardRow(int stage, int card);
std::vector<EventBingoCardTable::Info> CardsOf(int stage);
RewardGroupId LineReward(int stage, int card, int line);
std::vector<int> Stages();
int LastStage();
/// How many balls the player has for that stage.
int HeldBalls(int stage);

struct CountCondition {
  bool reached = false;
  int still_needed = 0;
};
/// Whether enough cards of the stage before it are cleared.
CountCondition GetStageClearCountConditions(const EventBingoInfo& info, int stage);
bool GetStageClearTimeConditions(int stage, DateTime accessTime);
/// The current card is the one that opens the next stage.
bool IsStageClear(const EventBingoInfo& info);
/// It is its stage's last, and the next stage's day has not come.
bool IsBeforePeriodAndCurrentStageComplete(const EventBingoInfo& info, DateTime accessTime);

}  // namespace velumen::Bingo
