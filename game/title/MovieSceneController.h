#pragma once

#include "engine/templates/Link.h"

namespace velumen {

class CanvasGroup;
class Film;

/// The scene "Movie": the opening film. A new player sees it once as a step of the forced tutorial; from then
/// on it comes before the title, behind a notice, and a tap skips it. Without the film the scene passes the
/// player on at once.
class MovieSceneController : public Component {
 public:
  static constexpr const char* kFile = "lunaveil_op_movie.mp4";

  void OnStart() override;

 private:
  bool PrepareFilm();
  Routine WaitTime();
  void TapScreen();
  void GoToTitle();

  Link<Film> film{this, "film"};
  Link<CanvasGroup> warning{this, "warning"};
  Operation tap_screen{this, "TapScreen", &MovieSceneController::TapScreen};
  bool tutorial_started_now = false;
};

}  // namespace velumen
