#pragma once

#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"

namespace velumen {

class Image;

/// The pictures behind the story lists. Several take turns.
class StoryBackground : public Component {
 public:
  /// Those that can't be loaded are left out; without any, the picture stays.
  void SetBackground(std::vector<std::string> names);
  void Stop();

 private:
  Task Slideshow(std::vector<std::string> names);

  Link<Image> behind{this, "behind"}, coming{this, "coming"};
  std::vector<std::string> shown;
  Running slideshow;
};

}  // namespace velumen
