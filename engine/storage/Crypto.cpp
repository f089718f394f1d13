/*
 * Hashes, enciphers and draws random bytes through OpenSSL, with `Raw` turning the engine's byte
 * types into the pointers it takes. Both directions of AES run through `RunAes`, and
 * `SecretNumber` draws on `SecretBytes`. No state is kept between calls. A wrong length of key or
 * start vector throws; a failure inside the cipher comes back as none, which `DecryptAes` hands on
 * and `EncryptAes` turns into an exception.
 */
#include "engine/storage/Crypto.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <cstdint>
#include <cstring>
#include <memory>
#include <stdexcept>

namespace velumen {
namespace {

constexpr std::size_t kAesBlock = 16;

unsigned char* Raw(Bytes& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }
// An empty view may hold a null pointer, so a valid one stands in for it.
const unsigned char* Raw(BytesView bytes) {
  return reinterpret_cast<const unsigned char*>(bytes.empty() ? "" : bytes.data());
}

const EVP_CIPHER* AesFor(BytesView key) {
  if (key.size() == 16) return EVP_aes_128_cbc();
  if (key.size() == 24) return EVP_aes_192_cbc();
  if (key.size() == 32) return EVP_aes_256_cbc();
  throw std::invalid_argument("an AES key has 16, 24 or 32 bytes");
}

std::optional<Bytes> RunAes(BytesView in, BytesView key, BytesView iv, bool encrypt) {
  if (iv.size() != kAesBlock) throw std::invalid_argument("an AES start vector has 16 bytes");
  const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                               EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes: 15 bytes become 16, and 16 become 32. One block beyond the input
  // is thus room enough.
  Bytes out(in.size() + kAesBlock, '\0');
  int most = 0, rest = 0;
  // The last step writes behind the `most` bytes that are there already. When deciphering, it is
  // also the one that checks the padding.
  if (!EVP_CipherInit_ex(cipher.get(), AesFor(key), nullptr, Raw(key), Raw(iv), encrypt) ||
      !EVP_CipherUpdate(cipher.get(), Raw(out), &most, Raw(in), in.size()) ||
      !EVP_CipherFinal_ex(cipher.get(), Raw(out) + most, &rest)) {
    return std::nullopt;
  }
  out.resize(most + rest);
  return out;
}

}  // namespace

Bytes Sha256(BytesView bytes) {
  Bytes digest(SHA256_DIGEST_LENGTH, '\0');
  SHA256(Raw(bytes), bytes.size(), Raw(digest));
  return digest;
}

Bytes HmacSha256(BytesView key, BytesView bytes) {
  Bytes digest(SHA256_DIGEST_LENGTH, '\0');
  HMAC(EVP_sha256(), Raw(key), key.size(), Raw(bytes), bytes.size(), Raw(digest), nullptr);
  return digest;
}

Bytes EncryptAes(BytesView plain, BytesView key, BytesView iv) {
  return RunAes(plain, key, iv, true).value();
}

std::optional<Bytes> DecryptAes(BytesView enciphered, BytesView key, BytesView iv) {
  return RunAes(enciphered, key, iv, false);
}

Bytes SecretBytes(std::size_t count) {
  Bytes bytes(count, '\0');
  if (RAND_bytes(Raw(bytes), count) != 1) throw std::runtime_error("the system has no randomness to give");
  return bytes;
}

int SecretNumber(int from, int to) {
  if (to <= from) return from;
  // Twice the bits that the range can have: the remainder favours no number measurably.
  std::uint64_t drawn;
  std::memcpy(&drawn, SecretBytes(sizeof drawn).data(), sizeof drawn);
  // The span is taken in 64 bits, since that from the lowest int to the highest does not fit an
  // int. From -5 to 5 it is 10, and a draw of 27 gives 7 - 5 = 2.
  return static_cast<int>(from + static_cast<std::int64_t>(drawn % (std::int64_t{to} - from)));
}

}  // namespace velumen
