/*
 * Turns table names, prices and remaining times into the texts that shops show.
 */
#include "game/shop/common/ShopWords.h"

#include <algorithm>

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/words/Texts.h"
#include "game/data/ServerClock.h"
#include "game/resources/language/LocalizeTextDic.h"
#include "game/resources/language/Localized.h"

namespace velumen {

std::string WithLineBreaks(std::string_view name) { return ReplaceAll(std::string(name), "<br>", "\n"); }

std::string MoneyText(int price) { return LocalizeTextDic::CURRENCY_SYMBOL() + Util::Get3DigitSring(price); }

std::string TimeLeftUntil(std::string_view keys, DateTime end) {
  constexpr int kMostDays = 999;
  // Exactly 999 days still give a text; 1000 give none.
  const TimeSpan left = DataManager::GetTimeDifference(end);
  if (left.Days() > kMostDays) return {};
  // Smaller units are dropped, not rounded: 1 day and 23 hours reads as 1 day, and 59 seconds as 0
  // minutes. An end that has passed also gives 0 minutes.
  if (left.Days() >= 1) return Localized(Format(keys, "DAY"), left.Days());
  if (left.Hours() >= 1) return Localized(Format(keys, "HOUR"), left.Hours());
  return Localized(Format(keys, "MINUTE"), std::max(left.Minutes(), 0));
}

}  // namespace velumen
