/*
 * Looks a name up among the templates first and then as a file in the list; a listed name still
 * gives false, but without an error.
 */
#include "game/resources/scenes/Missing.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Root.h"
#include "engine/storage/Files.h"
#include "engine/templates/Templates.h"

namespace velumen {

bool IsBuilt(std::string_view template_name) {
  if (Service<Templates>().FindFile(template_name)) return true;
  if (!ReadFileNow(FromRoot(fmt::format("{}/{}", kMissingFolder, template_name))))
    log::Error(
        fmt::format("there is no template {}, and {} does not list it", template_name, kMissingFolder));
  return false;
}

}  // namespace velumen
