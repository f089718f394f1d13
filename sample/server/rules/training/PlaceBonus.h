#pragma once

#include "sample/server/Rules.h"

namespace velumen::sample {

/// What a run brings besides its mini character.
struct Earnings {
  int exp = 0, coins = 0, main_exp = 0, partner_exp = 0;
  int normal_finds = 0, rare_finds = 0;
  std::vector<int> more_for_partners;
};

/// Adds the bonus of the spot's place, and gives it as the answer tells it.
Json AddPlaceBonus(Call& call, Earnings& earned);

/// The form that the book of prophecies has named, or 0.
int ForetoldForm(const Call& call);

/// A count that the game has told, within what a run can bring.
int Sane(int count);

}  // namespace velumen::sample
