#pragma once

namespace velumen {

/// The parts of the wizards' house.
enum class MagicalHouseScreenStatus : int { MagicalHouseTop, IndoorTraining, MagicalHouseMap, Cooking };

}  // namespace velumen
