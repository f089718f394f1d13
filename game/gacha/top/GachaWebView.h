#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace velumen {

/// Shows a page about draws, "gacha/NAME", in a window that is gone when it is closed.
void OpenGachaWebView(const std::string& name, const Ref<Object>& parent);

}  // namespace velumen
