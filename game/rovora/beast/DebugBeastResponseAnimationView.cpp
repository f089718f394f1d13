#include "engine/controls/Dropdown.h"
#include "engine/templates/Registered.h"
#include "game/rovora/beast/BeastResponseAnimationView.h"
#include "game/rovora/beast/EventBeast.h"

namespace velumen {
namespace {

/// For those who tune the beast: plays any reaction. `distance`, `seconds` and `ease` in its template take
/// the place of the move's own. No screen of the game holds it; `./look BeastReactions` does.
class DebugBeastResponseAnimationView : public Component {
 public:
  void OnStart() override {
    std::vector<std::string> names;
    for (const auto& reaction : BeastResponseConstantData::Reactions()) names.push_back(reaction.motion);
    _motionDropdown->SetOptions(std::move(names));
    Start(nest->Show(EventBeast().beast_Id));
  }

 private:
  void TestPlayAnimation() {
    playing.Stop();
    playing = Start(DebugPlayAnimation(BeastResponseConstantData::Reactions()[_motionDropdown->Value()]));
  }

  Task DebugPlayAnimation(BeastResponseConstantData::Reaction reaction) {
    if (distance > 0) reaction.move.distance = distance;
    if (seconds > 0) reaction.move.seconds = seconds;
    if (!ease->empty()) reaction.move.ease = EaseByName(*ease);
    co_await nest->PlayEndAnimation();
    co_await nest->PlayAnimation(reaction);
  }

  Link<BeastResponseAnimationView> nest{this, "nest"};
  Link<Dropdown> _motionDropdown{this, "motions"};
  Setting<float> distance{this, "distance"}, seconds{this, "seconds"};
  Setting<std::string> ease{this, "ease"};
  Operation play{this, "Play", &DebugBeastResponseAnimationView::TestPlayAnimation};
  Running playing;
};

const Registered<DebugBeastResponseAnimationView> registered;

}  // namespace

}  // namespace velumen
