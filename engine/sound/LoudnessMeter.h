#pragma once

#include <vector>

#include "engine/sound/Clip.h"
#include "engine/sound/SoundDecoder.h"

namespace velumen {

/// How loud a clip is over time. It decodes only as far as it is asked, which for a mouth is one frame's
/// worth a frame.
class LoudnessMeter {
 public:
  explicit LoudnessMeter(ClipRef clip) : clip(std::move(clip)), decoder(this->clip->file) {}

  /// The root mean square of the 20 ms around this moment, 0 to 1.
  float At(double seconds);

 private:
  bool MeasureNext();

  ClipRef clip;
  SoundDecoder decoder;
  SoundDecoder::Samples unmeasured;
  std::vector<float> measured;
};

}  // namespace velumen
