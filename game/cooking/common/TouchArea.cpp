/*
 * Connects the template's onTouch attribute to the event that each press fires.
 */
#include "game/cooking/common/TouchArea.h"

#include "engine/templates/Attributes.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<TouchArea> registered;

}  // namespace

void TouchArea::ReadTemplate(Attributes& attributes) { attributes.Bind("onTouch", OnTouch); }

}  // namespace velumen
