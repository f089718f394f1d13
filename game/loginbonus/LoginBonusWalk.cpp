/*
 * Gets a visit past the gift chests by tapping the first one.
 */
#include "game/workbench/Visit.h"

namespace velumen {
namespace {

const Visit::Guide chests_guide([](Visit& visit) { return visit.TapAny({"treasureBoxes/treasureBox1"}); });

}  // namespace
}  // namespace velumen
