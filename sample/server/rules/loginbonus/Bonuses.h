#pragma once

namespace velumen::sample {

struct Call;

/// With the first home of each day, once the tutorial is over: gives the day's bonuses, and puts them into
/// the player's home as "login_bonus".
void AddLoginBonus(Call& call);

}  // namespace velumen::sample
