#pragma once

#include <cstddef>
#include <optional>

#include "engine/base/Bytes.h"

namespace velumen {

/// Packing and unpacking, on any thread. Unpacking gives none for bytes that are damaged or cut, and for
/// those that would grow beyond `limit`: no length that the bytes themselves claim is believed.

inline constexpr std::size_t kUnpackLimit = std::size_t{512} << 20;

/// Raw DEFLATE, without a header. `level`: from 1, quick, to 12, small.
Bytes Deflate(BytesView bytes, int level = 6);
std::optional<Bytes> Inflate(BytesView packed, std::size_t limit = kUnpackLimit);

/// LZMA in its "alone" layout: 5 bytes of properties, 8 of length, the stream. `level`: from 0 to 9.
Bytes PackLzma(BytesView bytes, int level = 0);
std::optional<Bytes> UnpackLzma(BytesView packed, std::size_t limit = kUnpackLimit);

/// One LZ4 block. It does not hold its length: whoever stores it stores `size`, too.
Bytes PackLz4(BytesView bytes);
std::optional<Bytes> UnpackLz4(BytesView packed, std::size_t size);

}  // namespace velumen
