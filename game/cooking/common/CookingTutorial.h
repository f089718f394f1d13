#pragma once

#include <vector>

#include "game/ui/tutorials/MiniTutorialController.h"

namespace velumen {

/// The guided first meal. It passes from window to window, and each adds its own pages.
namespace CookingTutorial {

using Pages = std::vector<MiniTutorialController::Info>;

inline constexpr MissionCharaId kFirstGuide{44}, kSecondGuide{54};
/// The egg that the player is told to add.
inline constexpr ItemID kIngredient{3036};

bool IsDue();

/// On the canvas that `screen` stands on.
void Begin(MissionCharaId guide, Pages pages, const Object& screen);
/// Puts back what is lifted and goes on with these pages; they begin anew if no guide is there.
void Continue(Pages pages, const Object& screen);
/// The control that a page waits for was used.
void Advance();

/// Where an arrow stands that points down at a control, or up at it. Windows grow with their text and the
/// screen with the device, so such places are taken from the controls.
Vec2 Above(const Ref<Object>& control);
Vec2 Below(const Ref<Object>& control);

}  // namespace CookingTutorial

}  // namespace velumen
