/*
 * Turns the name in a template attribute into a sound; without the attribute, the caller's sound
 * stays.
 */
#pragma once

#include "engine/templates/Attributes.h"
#include "game/resources/sound/CommonSounds.h"

namespace velumen {

/// `clickSE="cancel"`
inline void ReadSound(Attributes& attributes, std::string_view name, CommonSE& into) {
  if (const auto text = attributes.Text(name)) into = CommonSENamed(*text);
}

}  // namespace velumen
