#pragma once

#include <map>
#include <string>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/story/StoryCommand.h"

namespace velumen {

/// Plays the commands of one group of a story script. It overrides one of the two ways to do so.
class StorySingleController : public Component {
 public:
  /// The script waits for this; one that waits for nothing costs no frame.
  virtual Routine PlayWaitCommand(StoryCommand command) {
    PlayCommand(command);
    co_return;
  }
  virtual void PlayCommand(const StoryCommand&) {}

  /// A factor on the times of figures, pictures and waits: 2 is slower.
  float play_speed = 1;

 protected:
  float ParseFadeTime(float time) const { return time * play_speed; }
};

/// What stands on a stage, by the names that the script gave it.
template <class Shown>
struct StageRegistry : std::map<std::string, Ref<Shown>> {
  /// None if there is no such name, or its thing is gone.
  Ref<Shown> Find(const std::string& name) const {
    const auto found = this->find(name);
    return found == this->end() ? nullptr : found->second;
  }
  /// Takes the name away; its thing is the caller's to end.
  Ref<Shown> Take(const std::string& name) {
    const Ref<Shown> shown = Find(name);
    if (shown) this->erase(name);
    return shown;
  }
  /// What had this name before is gone at once.
  void Put(const std::string& name, const Ref<Shown>& shown) {
    if (const Ref<Shown> old = Find(name)) old->Node().Destroy();
    (*this)[name] = shown;
  }
};

}  // namespace velumen
