#pragma once

#include <optional>

#include "game/data/CharaId.h"
#include "game/data/CookingKinds.h"

namespace velumen {

/// A dish that was eaten, and what came of it. The tutorial's is kept on the device until its last page, so
/// that it is played again after a kill: the server has ended the tutorial by then.
struct Meal {
  CharaId eater{};  ///< none: the player
  FoodId food{};
  Taste taste{};
  CookResult rank{};
  EatResultType verdict{};
  int before_affection = 0;
  int after_affection = 0;
  CharaId birthday_chara{};  ///< not kept

  /// Of the dish in hand and the last answer to a meal.
  static Meal JustEaten(CharaId eater, CookResult rank);

  /// One that is damaged is deleted.
  static std::optional<Meal> OfTutorial();
  void KeepForTutorial() const;
  static void EndTutorial();
};

}  // namespace velumen
