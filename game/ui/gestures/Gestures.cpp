// The gestures as tags of templates; most have no source file of their own.

#include "engine/templates/Registered.h"
#include "game/ui/gestures/PressAndHoldButton.h"
#include "game/ui/gestures/QxDragButton.h"
#include "game/ui/gestures/SwipeArea.h"
#include "game/ui/gestures/SwipeButton.h"
#include "game/ui/gestures/SwipeMoveButton.h"

namespace velumen {

const Registered<PressAndHoldButton, QxDragButton, SwipeArea, SwipeButton, SwipeMoveButton> registered;

}  // namespace velumen
