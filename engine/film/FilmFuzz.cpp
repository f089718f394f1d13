/*
 * Decodes arbitrary bytes as a film; going back from 0.5 to 0.1 can exercise the rewind too.
 */
#include <cstdint>

#include "engine/film/FilmDecoder.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  velumen::FilmDecoder decoder({reinterpret_cast<const char*>(data), size});
  for (const double seconds : {0.0, 0.5, 0.1}) decoder.PictureAt(seconds);
  return 0;
}
