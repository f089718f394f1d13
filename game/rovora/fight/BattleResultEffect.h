#pragma once

#include "engine/objects/Component.h"
#include "engine/templates/Link.h"
#include "engine/time/Scope.h"

namespace velumen {

class Image;

/// The fan that opens over a battle that is won, or sinks over one that is lost.
class BattleResultEffect : public Component {
 public:
  void PlayAnimation(bool isWin);
  void Hide();

 private:
  void PlayWin();
  void PlayLose();
  /// Shows the letters one after another, each falling so far into its place.
  void Drop(const std::vector<Ref<Object>>& letters, float first_frame, float frames_apart, float height);
  void At(float seconds, std::function<void()> deed);

  Link<Object> winResultObject{this, "win"}, loseResultObjects{this, "lose"}, loseBgParticle{this, "dusk"};
  Link<Object> rovoraDisasterLose{this, "loseMoths"};
  Links<Object> winTextImages{this, "winLetter"}, loseTextImages{this, "loseLetter"},
      loseDotImages{this, "dot"};
  Links<Image> winCharBackImages{this, "plate"};
  Scope playing;
};

}  // namespace velumen
