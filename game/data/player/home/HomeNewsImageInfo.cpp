/*
 * Sorts the announced pictures by number and splits off those whose names aren't in the
 * preferences yet.
 */
#include "game/data/player/home/HomeNewsImageInfo.h"

#include <algorithm>
#include <map>

#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/AnswerReaders.h"

namespace velumen {

HomeNewsImageInfo::HomeNewsImageInfo(const Json& answer) {
  // Orders by number and keeps pictures with equal numbers in the order sent.
  std::multimap<int, std::string> by_number;
  for (const Json& image : DataManager::OptionalItems(answer, "home_news_images")) {
    if (std::string name = image.Get("name", ""); !name.empty()) by_number.emplace(image.Get("no", 0), name);
  }
  const std::string stored = Util::LoadString(PPKeys::HOME_NEWS_IMAGE, "");
  // These are views into `stored`, which must outlive them.
  const std::vector<std::string_view> seen = Split(stored, '#');
  for (const auto& [number, name] : by_number) {
    all_image_name.push_back(name);
    if (std::ranges::count(seen, name) == 0) unread_image_name.push_back(name);
  }
}

void HomeNewsImageInfo::Read() {
  // Replaces the stored names, so one that is no longer announced is forgotten.
  Util::SaveString(PPKeys::HOME_NEWS_IMAGE, Join(all_image_name, "#"));
  Util::Save();
  *this = {};
}

}  // namespace velumen
