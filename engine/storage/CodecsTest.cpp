/*
 * Sends the same bytes through each codec and back, then holds the encodings, hashes and AES to
 * known results. Cut, oversized or malformed input has to give an empty optional, not wrong bytes.
 */
#include <gtest/gtest.h>

#include "engine/storage/Compression.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"

namespace velumen {
namespace {

TEST(Compression, WholeBytesComeBackAndCutOrOversizedOnesDoNot) {
  const struct {
    const char* name;
    Bytes (*pack)(BytesView);
    std::optional<Bytes> (*unpack)(BytesView, std::size_t);
  } codecs[] = {{"DEFLATE", [](BytesView bytes) { return Deflate(bytes); }, Inflate},
                {"LZMA", [](BytesView bytes) { return PackLzma(bytes); }, UnpackLzma},
                {"LZ4", PackLz4, UnpackLz4}};
  for (const auto& [name, pack, unpack] : codecs) {
    for (const Bytes& plain : {Bytes(), Bytes(300'000, 'a'), SecretBytes(20'000)}) {
      SCOPED_TRACE(name + (" of " + std::to_string(plain.size())));
      const Bytes packed = pack(plain);
      EXPECT_TRUE(unpack(packed, plain.size()) == plain);
      EXPECT_FALSE(unpack(packed.substr(0, packed.size() / 2), plain.size()));
      // The exact size is room enough, and one byte less is not. For LZ4 the number is the size
      // expected rather than a limit, and has to match.
      if (!plain.empty()) EXPECT_FALSE(unpack(packed, plain.size() - 1));
    }
  }
}

TEST(Compression, TheLengthInAnLzmaHeaderIsNotBelieved) {
  Bytes packed = PackLzma("short");
  // The head is one byte of properties, four of dictionary size and eight of length, lowest byte
  // first. 0x10 in the fifth byte of the length means 16 * 2^32. The text has zeros in it, so its
  // size is given.
  packed.replace(5, 8, "\0\0\0\0\x10\0\0\0", 8);  // 64 GB
  EXPECT_FALSE(UnpackLzma(packed));
}

TEST(Encodings, AreTheStandardOnes) {
  EXPECT_EQ(ToBase64("foob"), "Zm9vYg==");
  EXPECT_EQ(FromBase64("Zm9v\r\nYmE="), "fooba");
  for (const char* bad : {"Zm9", "Zm=v", "====", "Zm9*"}) EXPECT_FALSE(FromBase64(bad)) << bad;
  EXPECT_EQ(PercentEncode("a b&c=賢~"), "a%20b%26c%3D%E8%B3%A2~");
  for (const char* bad : {"%", "%4", "%4g", "%-1"}) EXPECT_FALSE(PercentDecode(bad)) << bad;
}

TEST(Crypto, GivesThePublishedResults) {
  EXPECT_EQ(ToHex(Sha256("abc")), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
  EXPECT_EQ(ToHex(HmacSha256("Jefe", "what do ya want for nothing?")),
            "5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843");

  const Bytes zeros(16, '\0');
  const Bytes enciphered = EncryptAes(zeros, zeros, zeros);
  EXPECT_EQ(ToHex(enciphered.substr(0, 16)), "66e94bd4ef8a2c3b884cfa59ca342b2e");
  EXPECT_EQ(DecryptAes(enciphered, zeros, zeros), zeros);
  // 20 bytes are not a whole number of 16-byte blocks.
  EXPECT_FALSE(DecryptAes(enciphered.substr(0, 20), zeros, zeros));
}

}  // namespace
}  // namespace velumen
