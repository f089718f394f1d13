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

std::string TimeLeftIn(std::string_view keys, int days, int hours, int minutes) {
  constexpr int kMostDays = 999;
  if (days > kMostDays) return {};
  if (days >= 1) return Localized(Format(keys, "DAY"), days);
  if (hours >= 1) return Localized(Format(keys, "HOUR"), hours);
  return Localized(Format(keys, "MINUTE"), std::max(minutes, 0));
}

std::string TimeLeftUntil(std::string_view keys, DateTime end) {
  const TimeSpan left = DataManager::GetTimeDifference(end);
  return TimeLeftIn(keys, left.Days(), left.Hours(), left.Minutes());
}

}  // namespace velumen
