#include <cmath>

#include "engine/Engine.h"
#include "engine/templates/Link.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"

namespace velumen {

/// For those who time the cut-ins: the seconds and frames since it was switched on, "09 : 29".
class MissionFrameCounter : public Component {
 public:
  void OnFrame() override {
    elapsedTime += Engine::Get().time.delta;
    const int frames = static_cast<int>(elapsedTime * 30);
    message->SetText(Format("{0:D2} : {1:D2}", frames / 30, frames % 30));
  }

 private:
  Link<Label> message{this, "message"};
  double elapsedTime = 0;
};

namespace {
const Registered<MissionFrameCounter> registered;
}

}  // namespace velumen
