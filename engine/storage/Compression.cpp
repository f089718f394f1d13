/*
 * Packs and unpacks whole blocks in memory with libdeflate, liblzma and LZ4. Packing throws at a
 * level or length that the library does not take; unpacking gives nothing if the input cannot be
 * unpacked whole within its limit. When room runs out, DEFLATE starts again in a larger buffer and
 * LZMA goes on in a grown one, while LZ4 has to be told the exact size.
 */
#include "engine/storage/Compression.h"

#include <libdeflate.h>
#include <lz4.h>
#include <lzma.h>
#include <sys/mman.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

#include "engine/base/Guard.h"

namespace velumen {
namespace {

constexpr std::size_t kLeastRoom = 4096;
constexpr std::uint64_t kMostLzmaMemory = 300 << 20;
// Each further byte of an LZ4 length adds at most 255, so 10 packed bytes cannot stand for more
// than 2550. UnpackLz4 thus refuses a false size before it allocates.
constexpr std::size_t kBestLz4Ratio = 255;

/// Memory that is about to be filled comes in large pages. Else the kernel is asked for each 4 KiB of it,
/// which takes as long as unpacking them.
void ExpectToFill(char* memory, std::size_t size) {
  constexpr std::size_t kPage = 4096, kWorthIt = 8 << 20;
  if (size < kWorthIt) return;
  // madvise wants a start on a page boundary: an address 16 bytes past one skips 4080. The call is
  // only a hint, so its result is not looked at.
  const std::size_t skipped = -reinterpret_cast<std::uintptr_t>(memory) % kPage;
  madvise(memory + skipped, size - skipped, MADV_HUGEPAGE);
}

std::optional<Bytes> RunLzma(lzma_stream& stream, BytesView in, std::size_t limit) {
  const Finally end([&] { lzma_end(&stream); });
  stream.next_in = reinterpret_cast<const std::uint8_t*>(in.data());
  stream.avail_in = in.size();
  Bytes out;
  lzma_ret state = LZMA_OK;
  while (state == LZMA_OK && stream.total_out <= limit) {
    if (stream.avail_out == 0) {
      // The byte beyond the limit tells full from too long: with a limit of 100 there is room for
      // 101, and output that reaches the 101st is refused. It also makes the room grow each time,
      // even close to the limit.
      out.resize(std::min(std::max({kLeastRoom, in.size(), out.size()}) * 2, limit) + 1);
      // The resize may have moved the bytes, so the place to go on is worked out anew.
      stream.next_out = reinterpret_cast<std::uint8_t*>(out.data()) + stream.total_out;
      stream.avail_out = out.size() - stream.total_out;
    }
    state = lzma_code(&stream, LZMA_FINISH);
  }
  if (state != LZMA_STREAM_END || stream.total_out > limit) return std::nullopt;
  out.resize(stream.total_out);
  return out;
}

}  // namespace

Bytes Deflate(BytesView bytes, int level) {
  const std::unique_ptr<libdeflate_compressor, decltype(&libdeflate_free_compressor)> packer(
      libdeflate_alloc_compressor(level), libdeflate_free_compressor);
  if (!packer) throw std::invalid_argument("DEFLATE has no such level");
  Bytes out(libdeflate_deflate_compress_bound(packer.get(), bytes.size()), '\0');
  out.resize(libdeflate_deflate_compress(packer.get(), bytes.data(), bytes.size(), out.data(), out.size()));
  return out;
}

std::optional<Bytes> Inflate(BytesView packed, std::size_t limit) {
  const std::unique_ptr<libdeflate_decompressor, decltype(&libdeflate_free_decompressor)> unpacker(
      libdeflate_alloc_decompressor(), libdeflate_free_decompressor);
  // The library starts over when room runs out. So it gets plenty, which costs nothing while it is untouched.
  constexpr std::size_t kGrowth = 16;
  for (std::size_t room = std::max(packed.size(), kLeastRoom);;) {
    // 1000 packed bytes get 4096 * 16 = 65536 at first, then sixteen times that, until a try with
    // the limit itself is the last.
    room = std::min(room * kGrowth, limit);
    const auto out = std::make_unique_for_overwrite<char[]>(room);
    ExpectToFill(out.get(), room);
    std::size_t size = 0;
    const libdeflate_result result =
        libdeflate_deflate_decompress(unpacker.get(), packed.data(), packed.size(), out.get(), room, &size);
    if (result == LIBDEFLATE_SUCCESS) {
      Bytes bytes;
      bytes.reserve(size);
      ExpectToFill(bytes.data(), size);
      return bytes.assign(out.get(), size);
    }
    if (result != LIBDEFLATE_INSUFFICIENT_SPACE || room == limit) return std::nullopt;
  }
}

Bytes PackLzma(BytesView bytes, int level) {
  lzma_options_lzma options;
  lzma_stream stream = LZMA_STREAM_INIT;
  if (lzma_lzma_preset(&options, level) || lzma_alone_encoder(&stream, &options) != LZMA_OK) {
    throw std::invalid_argument("LZMA has no such level");
  }
  // Bytes that do not pack grow only slightly, well within this limit.
  return RunLzma(stream, bytes, bytes.size() * 2 + kLeastRoom).value();
}

std::optional<Bytes> UnpackLzma(BytesView packed, std::size_t limit) {
  lzma_stream stream = LZMA_STREAM_INIT;
  // The dictionary size in the head decides how much memory is needed; above 300 MiB decoding
  // fails instead of allocating it.
  if (lzma_alone_decoder(&stream, kMostLzmaMemory) != LZMA_OK) return std::nullopt;
  return RunLzma(stream, packed, limit);
}

Bytes PackLz4(BytesView bytes) {
  if (bytes.size() > LZ4_MAX_INPUT_SIZE) throw std::length_error("too long for one LZ4 block");
  Bytes out(LZ4_compressBound(bytes.size()), '\0');
  out.resize(LZ4_compress_default(bytes.data(), out.data(), bytes.size(), out.size()));
  return out;
}

std::optional<Bytes> UnpackLz4(BytesView packed, std::size_t size) {
  if (size > kUnpackLimit || packed.size() > LZ4_MAX_INPUT_SIZE || size > packed.size() * kBestLz4Ratio) {
    return std::nullopt;
  }
  Bytes out(size, '\0');
  const int got = LZ4_decompress_safe(packed.data(), out.data(), packed.size(), size);
  // The result is negative for malformed input, else the count of bytes written, so a block that
  // comes out shorter than `size` is refused too.
  return got == static_cast<int>(size) ? std::optional(std::move(out)) : std::nullopt;
}

}  // namespace velumen
