/*
 * Brings the cooking scene up behind the curtain and later swaps the kitchen for the table.
 * Sprites and the server's cooking data come first, because the kitchen's Init reads both. After
 * that either a meal kept for the tutorial goes straight to the table, or the curtain lifts and
 * the announcements run.
 */
#include "game/cooking/top/CookingSceneController.h"

#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "game/cooking/common/CookingLook.h"
#include "game/cooking/common/CookingTutorial.h"
#include "game/cooking/data/CookingEndpoints.h"
#include "game/cooking/meal/EatingDishController.h"
#include "game/cooking/top/CookingTopController.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Dates.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/ui/loading/LoadingCurtain.h"

namespace velumen {
namespace {

const Registered<CookingSceneController> registered;

}  // namespace

Task CookingSceneController::Enter() {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  co_await Called([&](Callback<> loaded) {
    resources->LoadSpritesbyList(
        {"item_icon_spr", "cooking_icon", "cooking_food", "cooking_mark", "minitalk_icon_sheet"}, loaded,
        true);
  });
  if (!co_await Posted(CookingInfoApi())) co_return GiveUpCooking();
  co_await Called([&](Callback<> loaded) {
    resources->LoadSpritesbyList({"cooking_bg" + Util::GetBGTimeString()}, loaded);
  });

  // Must be added before Announce, which can open the result window of a waiting dish, and that
  // window's meal arrives through this event.
  topController->OnEaten.Add(this, [this](const Meal& meal) {
    if (CookingTutorial::IsDue()) meal.KeepForTutorial();
    Start(ChangeEatingDish(meal));
  });
  topController->Node().SetActive(true);
  co_await topController->Init();
  AudioManager::Instance()->PlayBgm(CommonBGM::cook);
  // The curtain is not lifted on this path, since ChangeEatingDish does so itself once the table
  // is ready.
  if (const std::optional<Meal> meal = Meal::OfTutorial()) {
    co_await ChangeEatingDish(*meal);
    co_return;
  }
  SceneManager::Instance()->FadeCurtainOut();
  co_await topController->Announce();
}

Task CookingSceneController::ChangeEatingDish(Meal meal) {
  co_await Called([](Callback<> shut) { SceneManager::Instance()->GetCurtain()->Show(shut); });

  const auto table = Instantiate<EatingDishController>(screens);
  const Ref<CanvasGroup> group = table->Node().Find<CanvasGroup>();
  group->SetAlpha(0);
  if (!co_await Called([&](Callback<> ready) { table->Init(meal, ready); })) co_return GiveUpCooking();
  SceneManager::Instance()->FadeCurtainOut();
  co_await FadeTo(group, 1, 0.3f);
  // The kitchen stays active under the table until the fade has ended, so there is no empty screen
  // between them.
  topController->Node().SetActive(false);
}

}  // namespace velumen
