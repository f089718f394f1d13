#include "engine/templates/Registered.h"
#include "game/resources/SceneManager.h"
#include "game/ui/BackKeyManager.h"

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
