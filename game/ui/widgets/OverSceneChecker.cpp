#include "engine/templates/Registered.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/ui/buttons/BackKeyManager.h"

namespace velumen {

/// In a scene's template: whichever scene runs first, the managers that act unasked are there.
class OverSceneChecker : public Component {
 public:
  void Build() override {
    SceneManager::Instance();
    BackKeyManager::Instance();
    Destroy(0.5f);
  }
};

const Registered<OverSceneChecker> registered;

}  // namespace velumen
