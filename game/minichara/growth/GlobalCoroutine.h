#pragma once

#include "engine/objects/SingletonComponent.h"
#include "engine/time/Routine.h"

namespace velumen {

/// Runs a routine whatever becomes of the screen that began it: it goes on while that is switched off, and
/// through changes of scene. Like every routine it ends with the component whose member it is.
class GlobalCoroutine : public ManagerComponent<GlobalCoroutine> {
 public:
  static Running Run(Routine routine) { return Instance()->Start(std::move(routine)); }
};

}  // namespace velumen
