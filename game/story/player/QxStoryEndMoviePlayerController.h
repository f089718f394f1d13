#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Film;
class QxMenuController;
class StoryReader;

/// The film at the end of a main story. Its file is on the device only while that story is.
class QxStoryEndMoviePlayerController : public Component {
 public:
  /// Empty: the story has none. The scene fetches it with the story's other files.
  std::string movieFileName;

  Routine PlayWaitCommand();
  void Pause(bool paused);
  void OnDestroy() override { UnloadResource(); }

 private:
  void EndAction() { isEndFlag = true; }
  void UnloadResource();

  Link<Object> screen{this, "screen"};
  Link<Film> videoPlayer{this, "videoPlayer"};
  Link<StoryReader> reader{this, "reader"};
  Link<QxMenuController> menu{this, "menuController"};
  bool isEndFlag = false;
};

}  // namespace velumen
