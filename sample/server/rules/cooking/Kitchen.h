#pragma once

#include <vector>

#include "sample/server/Rules.h"

namespace velumen::sample {

/// All that is kept of the player's kitchen: "cooking_data", "cookware", "cooking_recipe" and
/// "cooking_char_info" as answers write them. A new day makes everybody hungry, with a new wish.
Json& KitchenOf(Call& call);
/// The entry of "cooking_char_info"; it has the "affection". Anybody but a wizard refuses the request.
Json& GuestOf(Call& call, int chara);

/// The cookware's level, from 1.
int CookwareLevel(const Call& call, int exp);
/// The dishes that the player can make today in that cookware.
std::vector<const Row*> DishesOf(Call& call, int cookware);
/// That of most of them, the plain ones aside; of equals the first.
int TasteOf(const std::vector<int>& ingredients);

/// A meal's window has no other way out, so one whose answer was lost is told again, and changes nothing.
void KeepMealAnswer(Call& call, const char* kind);
/// Refuses if there has been none.
void RepeatMealAnswer(Call& call, const char* kind);

/// What a wizard's new levels have brought.
struct Fondness {
  int before = 0, after = 0;
  std::vector<int> reward_groups, voices;
};
Fondness RaiseAffection(Call& call, int chara, int by);
/// Affection piles up beyond the highest level. Gives the levels that a new limit has let it reach since the
/// last visit, and lists them as the "affection" of "max_up_info".
Json LevelsOfRaisedLimit(Call& call);
void WriteAffectionStories(Call& call);

}  // namespace velumen::sample
