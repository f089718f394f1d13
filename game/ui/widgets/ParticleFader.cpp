#include "engine/Engine.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Material.h"
#include "engine/templates/Link.h"

namespace velumen {

/// Tells the shader of the graphic on its object when it began ("_StartTime") and what time it is
/// ("_GameTime"). With `reset` the clock starts at its first activation instead of when it is made.
class ParticleFader : public Component {
 public:
  void Build() override { Restart(); }
  void OnEnable() override {
    if (reset) Restart();
    reset = false;
  }
  void OnFrame() override { Tell("_GameTime"); }

 private:
  void Restart() {
    Tell("_StartTime");
    Tell("_GameTime");
  }
  void Tell(std::string_view value) const {
    const Ref<Graphic> graphic = Node().Find<Graphic>();
    if (graphic) graphic->GetMaterial().Set(value, static_cast<float>(Engine::Get().time.game));
  }

  Setting<bool> reset{this, "reset", false};
};

const Registered<ParticleFader> registered;

}  // namespace velumen
