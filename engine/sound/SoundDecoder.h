#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/base/Bytes.h"

namespace velumen {

/// Turns a sound file (Ogg, WAV, MP3, FLAC, or the sound of a film) into samples, a little at a time. A
/// damaged file ends where it stops making sense. The bytes must outlive the decoder.
class SoundDecoder {
 public:
  /// Whatever the file holds comes out as pairs of left and right at this rate.
  static constexpr int kRate = 48000;
  static constexpr int kChannels = 2;
  using Samples = std::vector<std::int16_t>;

  explicit SoundDecoder(BytesView file);
  ~SoundDecoder();

  /// In seconds, as the file says; 0 if it is no sound.
  double Length() const;
  /// Appends the next few milliseconds. False at the end.
  bool Read(Samples& into);

 private:
  struct Parts;
  std::unique_ptr<Parts> parts;  // none if the file is no sound
};

}  // namespace velumen
