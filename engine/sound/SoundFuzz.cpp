/*
 * Decodes the bytes that libFuzzer gives to their end, dropping the samples after each read.
 */
#include <cstdint>

#include "engine/sound/SoundDecoder.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  velumen::SoundDecoder decoder({reinterpret_cast<const char*>(data), size});
  for (velumen::SoundDecoder::Samples samples; decoder.Read(samples);) samples.clear();
  return 0;
}
