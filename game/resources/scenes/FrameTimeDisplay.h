#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class Label;

/// How long a frame takes, in a corner of builds that are not for players.
class FrameTimeDisplay : public Component {
 public:
  void OnStart() override;
  void OnFrame() override;

 private:
  Link<Label> label{this, "label"};
  double last_frame_at = 0;
  float deltaTime = 0;
};

}  // namespace velumen
