#pragma once

#include "engine/Engine.h"
#include "engine/time/Routine.h"
#include "engine/touch/Input.h"

namespace velumen {

/// `co_await Touched()`: until a finger goes down anywhere. The touch that led here does not count.
class Touched : public Wait {
 public:
  bool Begin(Run&) override {
    began_in = Engine::Get().time.frame;
    return false;
  }
  bool IsOver() override { return Engine::Get().time.frame > began_in && Service<Input>().WentDown(); }

 private:
  std::uint64_t began_in = 0;
};

}  // namespace velumen
