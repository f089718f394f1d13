/*
 * Draws the hints shown before the cards of a draw. Each SSR card first gets its promotion by
 * weight. The promotions and rarities together then choose one table of weights for the tablet,
 * and a last throw picks its light.
 */
#include "game/gacha/rules/ShowPatterns.h"

#include <algorithm>
#include <array>
#include <numeric>

#include "engine/values/Random.h"

namespace velumen {
namespace {

using Weights = std::array<int, 3>;  // in the order of the enum
constexpr Weights promotionPerDict{3, 1, 96};
constexpr Weights sekibanEffectPerDict[] = {{100, 0, 0}, {40, 60, 0}, {5, 40, 55}, {0, 5, 95}};

template <class Enum>
Enum DetermineFromDict(const Weights& weights, RandomSource& dice) {
  // Takes weights off the throw until it fits into one: 45 with {5, 40, 55} leaves 40, then 0, so
  // entry 2. An entry of weight 0 is passed over. The throw must be below the sum, or the loop
  // would run past the end.
  int entry = 0;
  for (int left = dice.Range(0, std::reduce(weights.begin(), weights.end())); left >= weights[entry];)
    left -= weights[entry++];
  return static_cast<Enum>(entry);
}

}  // namespace

ShowPatterns ShowPatterns::Draw(std::span<const Rarity> cards, RandomSource& dice) {
  ShowPatterns show;
  for (const Rarity rarity : cards) {
    show.promotions.push_back(rarity == Rarity::ssr ? DetermineFromDict<Promotion>(promotionPerDict, dice)
                                                    : Promotion::Normal);
  }
  // A crystal that is to surprise must not be given away by the tablet.
  const auto has = [&](Promotion pattern) { return std::ranges::count(show.promotions, pattern) > 0; };
  const auto ssrCount = std::ranges::count(cards, Rarity::ssr);
  // The order matters: a hidden SSR comes before any count of SSR cards, so one card that waits
  // for a tap holds the tablet at white even beside others.
  const int table = has(Promotion::TapSSR)                      ? 0
                    : has(Promotion::SRtoSSR)                   ? 1
                    : ssrCount >= 2                             ? 3
                    : ssrCount == 1                             ? 2
                    : std::ranges::count(cards, Rarity::sr) > 0 ? 1
                                                                : 0;
  // Night comes only with two or more SSR cards, all of them Normal.
  show.is_night = table == 3;
  show.sekiban = DetermineFromDict<Sekiban>(sekibanEffectPerDict[table], dice);
  return show;
}

}  // namespace velumen
