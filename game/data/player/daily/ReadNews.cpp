/*
 * Moves the read news between memory and the preferences, where the ids stand as one text joined
 * by '#'. Loading clears the list first, so that doing it again doubles nothing, and also fetches
 * the login story, with 0 for none.
 */
#include "game/data/player/daily/ReadNews.h"

#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"

namespace velumen::DataManager {

void LoadReadNewsList() {
  readNewsList().clear();
  const std::string stored = Util::LoadString(PPKeys::HOMENEWSREAD);
  for (const std::string_view piece : Split(stored, '#')) {
    if (const std::optional<int> id = TryParseInt(piece)) readNewsList().push_back(*id);
  }
  readLoginStoryId() = TryParseInt(Util::LoadString(PPKeys::LOGIN_STORY_READ)).value_or(0);
}

void SaveReadNewsList() {
  if (readNewsList().empty()) return;
  Util::SaveString(PPKeys::HOMENEWSREAD, Join(readNewsList(), "#"));
  Util::Save();
}

}  // namespace velumen::DataManager
