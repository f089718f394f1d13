/*
 * Ends what belongs to a scope: its routines first, then its tweens, each by its own setting.
 */
#include "engine/time/Scope.h"

#include "engine/Engine.h"
#include "engine/time/Motion.h"

namespace velumen {

void Scope::Cancel() const {
  Engine& engine = Engine::Get();
  engine.routines.EndScope(Life());
  // `InScope` returns a list of its own, so end actions may plan tweens during the loop.
  for (const auto& motion : engine.tweens.InScope(Life())) {
    if (motion->on_cancel == OnCancel::Complete) {
      motion->Complete();
    } else {
      motion->Kill();
    }
  }
}

void Scope::CompleteTweens() const {
  for (const auto& motion : Engine::Get().tweens.InScope(Life())) motion->Complete();
}

void Scope::KillTweens() const {
  for (const auto& motion : Engine::Get().tweens.InScope(Life())) motion->Kill();
}

}  // namespace velumen
