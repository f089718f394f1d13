#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/data/player/cooking/Meal.h"

namespace velumen {

class CanvasGroup;
class CookingTopController;

/// The scene "Cooking": the kitchen, and after it the table. Each meal ends with a new load of the scene.
class CookingSceneController : public Component {
 public:
  void OnStart() override { Start(Enter()); }

 private:
  Task Enter();
  Task ChangeEatingDish(Meal meal);

  Link<CookingTopController> topController{this, "top"};
  Link<Object> screens{this, "screens"};
};

}  // namespace velumen
