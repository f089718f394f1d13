#pragma once

#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

/// The garden behind the wizards' house: the common rules, with no command and no state of its own.
class MagicalHouseGardenDataManager : public IkuseiDataManager {};

}  // namespace velumen::Ikusei
