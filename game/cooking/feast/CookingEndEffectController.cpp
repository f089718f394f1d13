/*
 * Plays the timed reveal of the party's dish: smoke and its sound first, then sparks chosen by the
 * taste of the stored result. That result must have been fetched before Play starts.
 */
#include "game/cooking/feast/CookingEndEffectController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/draw/Image.h"
#include "engine/particles/Particles.h"
#include "engine/templates/Registered.h"
#include "game/cooking/common/CookingLook.h"
#include "game/data/player/cooking/PartyCookingInfo.h"
#include "game/data/tables/cooking/CookingTables.h"

namespace velumen {
namespace {

const Registered<CookingEndEffectController> registered;

}  // namespace

Task CookingEndEffectController::Play() {
  // Keeps the index below within the list: a taste of 0 is treated as 1 and takes the first
  // sparkle.
  const int taste =
      std::clamp(ToInt(DataManager::party_mode_cooking_info().result.foodTaste), 1, kTasteCount);
  ShowDish(iconImg, DataManager::cooking_global_table().id);
  PlayKitchenSe("item_synthetic_smork_se");
  co_await Seconds(2);
  // The picture is set while the effect is still off, so no spark shows the wrong one.
  tasteEffect->SetSprite(Service<Sprites>().Find(sparkles[taste - 1]));
  tasteEffect->Node().SetActive(true);
  PlayKitchenSe("item_synthetic_result_se");
  co_await Seconds(2);
}

}  // namespace velumen
