#include "engine/particles/Particles.h"
#include "engine/templates/Link.h"

namespace velumen {

/// The particles on its object fly in the same pattern as those of `mainPar`: a spark and its glow.
class ParticleSeedSetter : public Component {
 public:
  void Build() override {
    const Ref<Particles> own = Node().Find<Particles>();
    // All of a template is built before any of it plays, so nothing has to begin again.
    if (MainPar && own) own->SeedLike(*MainPar);
  }

 private:
  OptionalLink<Particles> MainPar{this, "mainPar"};
};

const Registered<ParticleSeedSetter> registered;

}  // namespace velumen
