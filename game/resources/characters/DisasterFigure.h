#pragma once

#include <string>

#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/words/ResourceNames.h"

namespace velumen {

/// What `LoadMiniKyara` loads for a Disaster. It is whole in form 1 and worn down in form 2.
inline std::string DisasterFigureFile(int model, int form = 1) {
  return Format("{0}{1}_{2}", Util::mission_yakusai_prefab, model, form);
}

}  // namespace velumen
