/*
 * Runs each fuzzer input through both readers; the results are dropped, since only crashes matter.
 */
#include <cstdint>

#include "game/core/preferences/Nrbf.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace velumen;
  const BytesView bytes(reinterpret_cast<const char*>(data), size);
  nrbf::ReadList(bytes);
  nrbf::ReadDictionary(bytes);
  return 0;
}
