#pragma once

#include "sample/server/Rules.h"

namespace velumen::sample {

/// The rows of the open run's spot and main card.
const Row& SpotOfRun(const Call& call);
/// The id of that part, counted from 1.
int PartOfRun(const Call& call, int part_no);
const Row& MainCardOfRun(const Call& call);
/// The rows of the own cards that came along, in the order of their places.
std::vector<int> PartnerRows(const Call& call);

/// Ends the open run with all that follows here, and keeps the answer as "last_run".
void EndRun(Call& call);

// What the last part of a run brings. Each reads the request's body and adds its share to the answer.

/// The mini character whose wishes the run fulfils best; the best three of each are kept.
void Awaken(Call& call);
/// Coins, finds, and the experience of the player and the cards, with what the spot's place adds.
void PayForRun(Call& call);
/// The best five at the spot, and a prize for each mark that is passed for the first time.
void NoteSpotScore(Call& call);

}  // namespace velumen::sample
