#include "game/training/places/MagicalHouseGardenDataManager.h"

#include "game/training/model/Places.h"

namespace velumen::Ikusei {

namespace {
const RegisterPlace<MagicalHouseGardenDataManager> registered(SpecialCommandId::MagicalHouseGarden);
}

}  // namespace velumen::Ikusei
