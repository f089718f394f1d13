/*
 * Runs the layout's settling under a flag that keeps nested `Settle` calls from starting it again,
 * and counts changes from outside the tree while an engine is running.
 */
#include "engine/objects/Changes.h"

#include "engine/Engine.h"

namespace velumen {

void Changes::SettleNow() {
  settling = true;
  if (layout) Guarded("layout", [this] { layout->Settle(); });
  settling = unsettled = false;
}

void NoteChange() {
  if (Engine::IsRunning()) Engine::Get().changes.Note();
}

}  // namespace velumen
