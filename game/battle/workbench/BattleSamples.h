#pragma once

#include "engine/objects/Callback.h"
#include "game/battle/model/BattleTypes.h"

// Battles for showings, tests and benchmarks. The sample account must be logged in.
namespace velumen {

struct MissionDebugManager;

/// Ten wizards of all countries, without a server. In the first phase a skill fires in each of `skills`.
MissionDebugManager& UseDebugBattle(ModeType mode, StartTiming start,
                                    std::initializer_list<PositionType> skills = {});

/// The sample server fights these; the scene "Mission" can be opened once `fought` has come.
void FightSampleRival(int rival_no, int party_no, Callback<> fought);
void VisitSampleDisaster(int mp, Callback<> fought);

}  // namespace velumen
