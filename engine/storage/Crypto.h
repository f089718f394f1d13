#pragma once

#include <cstddef>
#include <optional>

#include "engine/base/Bytes.h"

namespace velumen {

/// The 32 bytes of the digest; `ToHex` makes text of them.
Bytes Sha256(BytesView bytes);
Bytes HmacSha256(BytesView key, BytesView bytes);

/// AES in CBC mode with PKCS#7 padding. The key has 16, 24 or 32 bytes and `iv` 16; other lengths throw.
Bytes EncryptAes(BytesView plain, BytesView key, BytesView iv);
/// None if the bytes are cut or the padding is wrong.
std::optional<Bytes> DecryptAes(BytesView enciphered, BytesView key, BytesView iv);

/// For secrets: nobody can foresee these, and no test can script them.
Bytes SecretBytes(std::size_t count);
/// From `from` up to, but without, `to`.
int SecretNumber(int from, int to);

}  // namespace velumen
