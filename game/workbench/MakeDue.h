#pragma once

#include <string>

#include "engine/values/Strings.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/Ids.h"

namespace velumen {

/// After `SkipFirstVisits`: this tutorial is still to come after all.
inline void MakeDue(KobetsuType tutorial) {
  const std::string stored = Util::LoadString(PPKeys::KOBETSU_TUTORIAL);
  std::vector<std::string_view> done = Split(stored, '#');
  std::erase(done, std::to_string(ToInt(tutorial)));
  Util::SaveString(PPKeys::KOBETSU_TUTORIAL, Join(done, "#"));
}

}  // namespace velumen
