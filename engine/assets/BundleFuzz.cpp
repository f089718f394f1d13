#include <libdeflate.h>

#include "engine/assets/Bundle.h"

using namespace velumen;

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const Bytes input(data, data + size);
  Bundle::Open(input);
  UnpackPicture(input);

  // With a beginning and a checksum that are right, or hardly any input would get past them.
  Bytes file = "VLB1" + input;
  const std::uint32_t checksum = libdeflate_crc32(0, file.data(), file.size());
  file.append(reinterpret_cast<const char*>(&checksum), sizeof checksum);
  if (const auto bundle = Bundle::Open(file)) {
    for (const Bundle::Asset& asset : bundle->Assets()) bundle->GetPicture(asset.name);
  }
  return 0;
}
