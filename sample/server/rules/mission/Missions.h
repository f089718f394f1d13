#pragma once

#include "sample/server/Rules.h"
#include "sample/server/rules/mission/Fight.h"

/// What the battles against rivals and against Disasters have in common.
namespace velumen::sample {

// ---- Stages.cpp ----

/// Weather, ground and what counts there, by the dice.
Json RollField(RandomSource& dice);
/// As the player's last home answer offered it; one that it did not offer is refused.
int StageCost(const Call& call, int stage_id);
int ChanceStage(const Call& call);

// ---- Camps.cpp ----

/// The body's party. One with a gap is refused.
MissionCamp PartyOfBody(const Call& call);
/// All parameters of the player's strongest party.
int BestStrength(const Call& call);
int StrengthOf(const MissionCamp& camp);
/// An entry of "rival_list", about so strong, and the ten that it has.
Json MakeRival(Call& call, int no, const Row& player, int strength);

/// Uses the body's items, and takes those that helped; then the skills are cast.
void UseItemsAndSkills(Call& call, Fight& fight);
/// Finds, mission points, coins and experience, into the ledger and the answer. An ordinary win is worth 1.
void PayForFight(Call& call, const Fight& fight, float worth, int kuni);

// ---- League.cpp ----

/// Writes the answer's "sage_league". Points that no single fight has brought leave the winning streak alone.
void AddLeaguePoints(Call& call, int base_point, std::optional<bool> has_won);

// ---- Visits.cpp ----

/// So that the player needs a few visits.
int DisasterHp(const Call& call, int rank);

}  // namespace velumen::sample
