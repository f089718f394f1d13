#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class Image;

/// The lanterns that say how a battle has ended, with their sound. Who speaks then is its owner's to say.
class BattleOutcome : public Component {
 public:
  /// From the call to the sound.
  static constexpr float kWinVoice = 0.5f, kLoseVoice = 20.0f / 30;

  void PlayWin();
  void PlayLose();
  /// The Disaster still stands.
  void PlayContinue();

 private:
  Link<Object> winObjects{this, "winObjects"}, loseObjects{this, "loseObjects"},
      loseBGParticle{this, "loseBGParticle"}, lostPlate{this, "lostPlate"};
  Links<Object> winCharImages{this, "winChar"}, loseCharImages{this, "loseChar"},
      loseDotImages{this, "loseDot"};
  Links<Image> winCharBackImages{this, "winCharBack"};
  Link<CanvasGroup> continueGroup{this, "continueGroup"};
};

}  // namespace velumen
