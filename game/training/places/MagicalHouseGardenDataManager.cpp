/*
 * Registers the place's data manager and the common presenter under its id, through static objects
 * built at program start.
 */
#include "game/training/places/MagicalHouseGardenDataManager.h"

#include "game/training/engine/IkuseiPresenter.h"

namespace velumen::Ikusei {

namespace {
const RegisterPlace<MagicalHouseGardenDataManager> registered(SpecialCommandId::MagicalHouseGarden);
const RegisterPresenter<IkuseiPresenter> registered_presenter(SpecialCommandId::MagicalHouseGarden);
}  // namespace

}  // namespace velumen::Ikusei
