#include <cstdint>

#include "game/story/StoryScripts.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  velumen::LoadStory({reinterpret_cast<const char*>(data), size});
  return 0;
}
