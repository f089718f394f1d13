#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/data/Ids.h"

namespace velumen {

/// Spends the item of a selective draw to open one of its targets.
struct GachaOpenAPI : Endpoint {
  GachaOpenAPI(GachaId selection, GachaId target)
      : Endpoint("game/gachaOpen",
                 {{"selection_gacha_title_id", selection}, {"target_gacha_title_id", target}}) {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
