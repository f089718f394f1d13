/*
 * Keeps a bonus as JSON text in a file until its show has ended.
 */
#include "game/data/player/daily/UnseenBonus.h"

#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"

namespace velumen {

void UnseenBonus::Keep(const Json& told) const { Service<Files>().Write(DataPath(file), told.Dump()); }

std::optional<Json> UnseenBonus::Take() const {
  const std::optional<Bytes> kept = Service<Files>().Read(DataPath(file));
  if (!kept) return std::nullopt;
  // Removed before parsing, so that a text that cannot be parsed is gone as well.
  Forget();
  return Json::TryParse(*kept);
}

void UnseenBonus::Forget() const { Service<Files>().Remove(DataPath(file)); }

}  // namespace velumen
