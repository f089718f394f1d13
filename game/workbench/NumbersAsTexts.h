#pragma once

#include "game/core/requests/Endpoint.h"

namespace velumen {

/// From now on the sample server writes this player's numbers as texts, wherever a real one may.
struct NumbersAsTextsApi : Endpoint {
  NumbersAsTextsApi() : Endpoint("debug/numbersAsTexts") {}
};

}  // namespace velumen
