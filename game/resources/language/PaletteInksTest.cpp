/*
 * Runs loud and quiet colours through PaletteInk beside a dark and a light colour, and compares
 * what comes out.
 */
#include <gtest/gtest.h>

#include "game/resources/language/PaletteInks.h"

namespace velumen {
namespace {

TEST(PaletteInksTest, LoudColoursBecomeThoseOfThePalette) {
  constexpr Color kInk = Color::Hex(0x3A2140), kCream = Color::Hex(0xFFF1CF);
  // The last three are quiet and must come back as they are: two have no channel that reaches 0.6,
  // and white has no spread between its channels.
  const struct {
    int named;
    Color beside;
    int written;
  } cases[] = {{0xFF1568, kInk, 0xC8432F},   {0xFF1568, kCream, 0xFF9880}, {0xBDFF20, kCream, 0xCFEBC4},
               {0x009CFF, kCream, 0x9AC4E4}, {0x3039E0, kInk, 0x1F5470},   {0xF8B20C, kInk, 0xB5803A},
               {0x7F2B49, kInk, 0x7F2B49},   {0x2F3549, kInk, 0x2F3549},   {0xFFFFFF, kCream, 0xFFFFFF}};
  for (const auto& [named, beside, written] : cases)
    EXPECT_EQ(PaletteInk(Color::Hex(named), beside), Color::Hex(written)) << std::hex << named;
}

}  // namespace
}  // namespace velumen
