#pragma once

#include <memory>

#include "engine/objects/Life.h"
#include "engine/sound/LoudnessMeter.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Speaker.h"

namespace velumen {

/// What stands behind a `Sound`, shared by its handles and the mixer. Features don't include this.
class Playback : public Living {
 public:
  explicit Playback(SoundGroup group) : group(group) {}

  const SoundGroup group;
  const std::shared_ptr<Speaker::Wish> wish = std::make_shared<Speaker::Wish>();
  float volume = 1;
  double position = 0;
  bool over = false;
  std::unique_ptr<LoudnessMeter> meter;  ///< made when first asked
};

}  // namespace velumen
