/*
 * Stores the component whose press is under way in a service that all callers share; Take replaces
 * it unchecked, so IsEnabled must be asked first.
 */
#include "game/ui/buttons/ButtonUmpire.h"

#include "engine/Engine.h"

namespace velumen {

bool ButtonUmpire::IsEnabled() { return !Service<ButtonUmpire>().holder; }

void ButtonUmpire::Take(Component& holder) { Service<ButtonUmpire>().holder = &holder; }

void ButtonUmpire::GiveBack(Component& holder) {
  Ref<Component>& now = Service<ButtonUmpire>().holder;
  if (now.OrNull() == &holder) now = nullptr;
}

}  // namespace velumen
