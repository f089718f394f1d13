/*
 * Runs arbitrary bytes through the unpackers and decoders, with the unpacked size bounded, and
 * traps if Base64 or percent encoding does not give the same bytes back.
 */
#include <cstdint>

#include "engine/storage/Compression.h"
#include "engine/storage/Encodings.h"

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  using namespace velumen;
  constexpr std::size_t kLimit = 1 << 16;
  const BytesView bytes(reinterpret_cast<const char*>(data), size);
  Inflate(bytes, kLimit);
  UnpackLzma(bytes, kLimit);
  UnpackLz4(bytes, size * 2);
  FromBase64(bytes);
  PercentDecode(bytes);
  if (FromBase64(ToBase64(bytes)) != bytes || PercentDecode(PercentEncode(bytes)) != bytes) __builtin_trap();
  return 0;
}
