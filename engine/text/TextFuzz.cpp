#include <cstdlib>

#include "engine/Engine.h"
#include "engine/text/TextLayout.h"

using namespace velumen;

/// The first byte is the width of the lines; the rest is a text with tags.
extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  static Engine* const engine = new Engine;  // opening the fonts for each input would be all that it did
  if (!engine || size == 0) return 0;
  const ShapedText text(ReadTags({reinterpret_cast<const char*>(data + 1), size - 1}), Typeface::Serif);
  const TextLayout layout = LayOut(text, {.wrap = true, .smallest = 28}, {static_cast<float>(data[0]), 100});
  if (layout.characters.size() != text.steps.size()) std::abort();
  return 0;
}
