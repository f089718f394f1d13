#pragma once

#include "engine/time/Tween.h"
#include "game/data/Ids.h"

namespace velumen {
class CanvasGroup;
class Image;
class Object;
}  // namespace velumen

/// What the books that list the main character's forms do alike.
namespace velumen::Ikusei {

/// A form that the player has never woken shows through a starry veil; the rarest have one of their own.
void VeilUnlessAwakened(MissionCharaId id, Image& picture);

/// The chosen one is lifted and tilted. At rest it stands in the middle of its parent.
void LiftForm(Object& form, bool lifted);

/// The entries fade out and take no taps, are filled anew, and fade in.
Tween TurnFormPage(const Ref<CanvasGroup>& entries, Callback<> fill);

/// Makes the icons of a grid smaller until it has room for so many; `cell` is one's full size.
void FitIcons(Object& grid, float cell, int count);

}  // namespace velumen::Ikusei
