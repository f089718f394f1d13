/*
 * Registers a showing that opens the choice screen of a sample run at this place, with stamina set
 * to 30.
 */
#include "engine/templates/Showing.h"
#include "game/training/workbench/SampleRun.h"

namespace velumen::Ikusei {
namespace {

const Showing advice("PlaceHouseGarden", [](Object& stage) {
  SampleRun::ShowChoice(stage, SpecialCommandId::MagicalHouseGarden,
                        [](IkuseiDataManager& run) { run.SetStamina(30); });
});

}  // namespace
}  // namespace velumen::Ikusei
