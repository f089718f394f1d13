/*
 * Decodes just enough to learn a sound's length, and turns away bytes without one, so an opened
 * clip's length is above 0.
 */
#include "engine/sound/Clip.h"

#include "engine/base/Log.h"
#include "engine/sound/SoundDecoder.h"

namespace velumen {

ClipRef OpenClip(std::string name, Bytes file) {
  const auto length = static_cast<float>(SoundDecoder(file).Length());
  if (length <= 0) {
    log::Warning("the sound '" + name + "' is damaged");
    return nullptr;
  }
  return std::make_shared<Clip>(Clip{std::move(name), std::move(file), length});
}

}  // namespace velumen
