#pragma once

#include "engine/templates/Recipe.h"
#include "engine/templates/Style.h"

namespace velumen {

/// Takes the attributes that say where an object is (anchor, anchors, pivot, at, size, margin, scale, angle)
/// out of an element. Throws `TemplateError`.
RecipePlace TakePlace(Element& element, const Style& style);

}  // namespace velumen
