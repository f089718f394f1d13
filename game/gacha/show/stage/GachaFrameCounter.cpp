#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/core/start/Environment.h"

namespace velumen {

/// For developers: the time since the presentation began, in seconds and thirtieths.
class GachaFrameCounter : public Component {
 public:
  void Build() override { Node().SetActive(Util::IsDebug()); }
  void OnStep() override {
    constexpr int kStepsASecond = 60;
    ++steps;
    Node().Find<Label>()->SetText(
        Format("{0:D2} : {1:D2}", steps / kStepsASecond, steps % kStepsASecond / 2));
  }

 private:
  int steps = 0;
};

namespace {
const Registered<GachaFrameCounter> registered;
}  // namespace

}  // namespace velumen
