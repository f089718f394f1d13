/*
 * Animates the machine from the Sound that Play leaves in `voice`: its loudness swells the horn,
 * and while it plays the record turns and notes appear.
 */
#include "game/house/voices/Gramophone.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/templates/Registered.h"

namespace velumen {
namespace {

const Registered<Gramophone> registered;

constexpr float kTurnASecond = -120, kHornSwell = 0.2f, kNotePause = 0.4f;

}  // namespace

void Gramophone::OnFrame() {
  // Loudness 0.1 gives scale 1.02; from 0.15 on it stays at 1.03.
  horn->place.SetScale(1 + std::min(voice.Loudness() * kHornSwell, 0.03f));
  if (!voice.IsPlaying()) return;
  const float delta = Engine::Get().time.delta;
  record->place.SetAngle(record->place.Angle() + kTurnASecond * delta);
  if ((next_note -= delta) > 0) return;
  next_note = kNotePause;
  note.Make(&Node());
}

}  // namespace velumen
