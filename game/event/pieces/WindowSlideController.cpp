/*
 * Presses an arrow for the player once a sideways drag has gone far enough.
 */
#include "game/event/pieces/WindowSlideController.h"

#include <cmath>

#include "game/resources/sound/AudioManager.h"
#include "game/ui/buttons/QxButton.h"

namespace velumen {
namespace {

const Registered<WindowSlideController> registered;

}  // namespace

// An exact diagonal does not count as sideways.
bool WindowSlideController::WantsDrag(Vec2 way) const { return std::abs(way.x) > std::abs(way.y); }

void WindowSlideController::OnDrag(const PointerEvent& event) {
  // Measured from where the finger went down. A move to the right is positive and presses the left
  // arrow; at a threshold of 80, a move of 80 does nothing yet and 81 does.
  const float movingValue = event.position.x - event.press_position.x;
  const Ref<QxButton> arrow = movingValue > 0 ? Ref<QxButton>(leftArrow) : rightArrow;
  if (!canDrag || std::abs(movingValue) <= *moveThreshold || !arrow->Node().IsActive()) return;
  // Stays off until OnBeginDrag, or each further move of the same touch would turn another page.
  canDrag = false;
  arrow->OnClick.Fire();
  AudioManager::Instance()->PlaySe(CommonSE::tap);
}

}  // namespace velumen
