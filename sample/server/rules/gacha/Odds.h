#pragma once

#include <array>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"
#include "engine/values/Random.h"

namespace velumen::sample {

class Row;

// What the draws cost and give. The rules and the draws' pages both read it here, so they cannot disagree.

/// A button of "GachaButtonTable" at one of its steps: a line of prices.csv.
struct DrawOffer {
  const Row* button = nullptr;
  const Row* price = nullptr;

  /// One for each step; a plain button has one.
  static std::vector<DrawOffer> Of(const Row& button);

  int Promise() const;
  int CardCount() const;
  bool IsDaily() const;
  /// Of the rarities N to SSR for the card at this place, in hundredths of a percent.
  std::array<int, 4> Odds(int place) const;
};

/// When a draw is on offer. The limited ones take turns through the year.
struct DrawPeriod {
  DateTime first, last;

  static DrawPeriod Of(const Row& draw, DateTime now);
  bool Holds(DateTime now) const { return first <= now && now <= last; }
};
/// The one whose turn it is, or null.
const Row* LimitedDraw(DateTime now);

/// The cards that a draw can give.
class DrawPool {
 public:
  /// The featured cards, those on its banners, come so often of all SSR cards.
  static constexpr int kFeaturedPercent = 50;

  DrawPool(int gacha_id, DateTime now, std::span<const int> without = {});
  void Remove(int card_id);
  /// Whether there is a card for each that the offer draws.
  bool Serves(const DrawOffer& offer) const;
  /// Rarities of which no card is left are left out of the odds.
  int Draw(std::array<int, 4> odds, RandomSource& dice) const;

  std::array<std::vector<int>, 4> plain;  ///< by rarity
  std::vector<int> featured;

 private:
  bool Has(std::size_t rank) const;
};

/// The HTML of "gacha_12.html" or "gacha_step_6.html"; none if there is no such draw.
std::optional<std::string> DrawPage(std::string_view file);

}  // namespace velumen::sample
