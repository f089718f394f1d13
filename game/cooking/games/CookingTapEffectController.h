#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/templates/Link.h"
#include "game/data/CookingKinds.h"

namespace velumen {

/// The sparks under a finger in the kitchen. At the oven there is no burst, and the trail is of embers.
class CookingTapEffectController : public SingletonComponent<CookingTapEffectController> {
 public:
  void SetNowCookTool(Cooktool tool) {
    usual->SetActive(tool != Cooktool::Oven);
    at_oven->SetActive(tool == Cooktool::Oven);
  }

 private:
  Link<Object> usual{this, "usual"}, at_oven{this, "atOven"};
};

}  // namespace velumen
