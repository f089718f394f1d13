#pragma once

#include <string>

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Image.h"
#include "engine/time/Tween.h"

namespace velumen {

/// Tweens for what is drawn. Their target is the component, not its object.

Tween FadeTo(const Ref<Graphic>& graphic, float alpha, float seconds);
Tween FadeTo(const Ref<CanvasGroup>& group, float alpha, float seconds);
/// All four parts of the colour.
Tween TintTo(const Ref<Graphic>& graphic, Color color, float seconds);
Tween FillTo(const Ref<Image>& image, float amount, float seconds);
/// A value of the graphic's material.
Tween ShadeTo(const Ref<Graphic>& graphic, std::string_view name, float value, float seconds);
Tween ShadeTo(const Ref<Graphic>& graphic, std::string_view name, Color value, float seconds);

}  // namespace velumen
