/*
 * Decides by a draw whether there is a greeting, and by the hour which kind of voice it has;
 * neither function keeps any state.
 */
#include "game/house/greeting/GreetingRules.h"

#include <algorithm>
#include <cmath>

#include "engine/values/Format.h"
#include "engine/values/Random.h"

namespace velumen {

bool CheckShowGreeting(float percent, RandomSource& dice) {
  const std::string text = ToText(percent);
  const std::size_t point = text.find('.');
  // At most 6 decimals count, so 100 * `scale` stays at 100,000,000 or less and fits an int.
  const int decimals = point == text.npos ? 0 : std::min<int>(text.size() - point - 1, 6);
  const int scale = static_cast<int>(std::pow(10, decimals));
  // 12.5 has one decimal, so `scale` is 10 and draws below 125 out of 1000 greet. Rounding keeps a
  // float product just under a whole number from losing a draw.
  return dice.Range(0, 100 * scale) < std::lround(percent * scale);
}

VoiceType GreetingVoiceType(int hour) {
  if (hour >= 5 && hour <= 10) return VoiceType::house_morning;
  return hour >= 11 && hour <= 17 ? VoiceType::house_noon : VoiceType::house_night;
}

}  // namespace velumen
