/*
 * Checks the packed form of values against bytes written out in hex, in both directions, then how
 * records cope with arrays of other lengths and with damaged bytes. `Note` serves all three tests,
 * and a failed read shows as an empty optional.
 */
#include <gtest/gtest.h>

#include <array>
#include <map>
#include <vector>

#include "engine/values/MessagePack.h"

namespace velumen {
namespace {

Bytes FromHex(std::string_view hex) {
  Bytes bytes;
  for (std::size_t at = 0; at < hex.size(); at += 2) {
    bytes += static_cast<char>(std::stoi(std::string(hex.substr(at, 2)), nullptr, 16));
  }
  return bytes;
}

template <class T>
void ExpectForm(const T& value, std::string_view hex) {
  EXPECT_EQ(Pack(value), FromHex(hex)) << hex;
  EXPECT_EQ(Unpack<T>(FromHex(hex)), value) << hex;
}

struct Note {
  // The defaults here and in `text` are not zero or empty, so that a position that is lacking can
  // be told from one that was read as nil or zero.
  int number = 7;
  std::string text = "unset";
  std::array<bool, 2> ticks{};
  std::map<int, bool> years;
  std::optional<DateTime> date;
  auto Fields() { return std::tie(number, kNoField, text, ticks, years, date); }
  friend bool operator==(const Note&, const Note&) = default;
};

TEST(MessagePack, WritesTheShortestForm) {
  const std::pair<std::int64_t, const char*> numbers[] = {
      {127, "7f"},
      {255, "ccff"},
      {256, "cd0100"},
      {65536, "ce00010000"},
      {-32, "e0"},
      {-33, "d0df"},
      {-128, "d080"},
      {-129, "d1ff7f"},
      {-32769, "d2ffff7fff"},
      {INT64_MIN, "d38000000000000000"},
  };
  for (const auto& [number, hex] : numbers) ExpectForm(number, hex);
  ExpectForm(1.5f, "ca3fc00000");
  ExpectForm(DateTime(1970, 1, 1, 0, 0, 1), "d6ff00000001");
  // One tick is 100 nanoseconds, and 100 shifted up by 34 bits is 0x19000000000.
  ExpectForm(DateTime(1970, 1, 1) + TimeSpan{1}, "d7ff0000019000000000");
  ExpectForm(DateTime::Min(), "c70cff00000000fffffff1886e0900");
  ExpectForm(DateTime::Max(), "c70cff3b9ac99c0000003afff4417f");
  ExpectForm(Note{1, "a", {true, false}, {{2, true}}}, "9601c0a16192c3c28102c3c0");
  // 32 is the first length that no longer fits into the tag.
  EXPECT_EQ(Pack(std::string(32, 'x')).substr(0, 2), FromHex("d920"));
  EXPECT_EQ(Pack(std::vector<bool>(16)).substr(0, 3), FromHex("dc0010"));
}

TEST(MessagePack, ReadsRecordsOfOtherVersions) {
  EXPECT_EQ(Unpack<Note>(FromHex("9103")), Note{.number = 3});
  // The nil empties the text, and the second tick, which the array lacks, stays false.
  EXPECT_EQ(Unpack<Note>(FromHex("9403c0c091c3")), (Note{3, "", {true, false}}));
  // Something at the position without a field, a tick too many, and a position beyond the last.
  const auto notes =
      Unpack<std::vector<Note>>(FromHex("92"
                                        "9703"
                                        "8101d40000"
                                        "a0"
                                        "93c2c3c3"
                                        "80c0"
                                        "92c401ff90"
                                        "90"));
  // The second note is an empty array and keeps its defaults. It is found only if everything extra
  // in the first was skipped to the exact byte.
  EXPECT_EQ(notes, (std::vector<Note>{{3, "", {false, true}}, {}}));
}

TEST(MessagePack, DamagedBytesAreNoRecord) {
  // The date comes last and is set, so even the loss of one byte cuts into a value.
  const Bytes whole = Pack(Note{300, "text", {}, {{1, true}}, DateTime(2030, 1, 1)});
  for (std::size_t length = 0; length < whole.size(); ++length)
    EXPECT_FALSE(Unpack<Note>(whole.substr(0, length)));
  // In turn: nil, a byte that begins no value, a text for a number, a number too large for an int,
  // a count without contents, and a timestamp beyond the last date.
  for (const char* hex :
       {"c0", "c1", "91a0", "91ceffffffff", "ddffffffff", "9601c0a0c0c0c70cff000000007fffffffffffffff"}) {
    EXPECT_FALSE(Unpack<Note>(FromHex(hex))) << hex;
  }
  // The nested arrays stand at the position without a field, so `Skip` has to go through all
  // 200,000 levels before the bytes run out.
  EXPECT_FALSE(Unpack<Note>(FromHex("9201") + Bytes(200'000, '\x91')));
}

}  // namespace
}  // namespace velumen
