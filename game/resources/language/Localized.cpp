/*
 * Passes lookups on to the LocalizeManager, and gives an empty text while there is no instance of
 * it, so callers need no check.
 */
#include "game/resources/language/Localized.h"

#include "game/resources/language/LocalizeManager.h"

namespace velumen {

std::string Localized(std::string_view key) {
  const Ref<LocalizeManager> manager = LocalizeManager::Instance();
  return manager ? manager->Localize(key) : std::string();
}

std::string LocalizedGroup(std::string_view group_key, int index) {
  return Localized(Format(group_key, index));
}

}  // namespace velumen
