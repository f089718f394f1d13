#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/resources/characters/PartnerArt.h"

namespace velumen {

class CanvasGroup;
class PartnerPicture;

/// Takes the display settings and the bars out of the way of one picture, until the player taps it.
class DisplayPreview : public Component {
 public:
  /// Does nothing while it is loading or fading.
  void Enter(PartnerArt art);
  /// At once, for a window that is closed from outside.
  void Abandon();

 private:
  Task Show(PartnerArt art);
  void Leave();
  Task Hide();

  Link<CanvasGroup> winPrefabCanvas{this, "winPrefabCanvas"};
  Link<PartnerPicture> picture{this, "previewPicture"};
  Link<Object> tap_area{this, "tapToReturn"};
  Operation leave{this, "LeavePreview", &DisplayPreview::Leave};

  Running transition;
};

}  // namespace velumen
