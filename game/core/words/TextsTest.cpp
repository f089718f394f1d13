/*
 * Checks the helpers for texts, positions and dates, mostly with tables of inputs and expected
 * results that one loop runs through.
 */
#include <gtest/gtest.h>

#include "engine/values/Strings.h"
#include "game/core/words/Conversions.h"
#include "game/core/words/Dates.h"
#include "game/core/words/Serifu.h"
#include "game/core/words/Texts.h"

namespace velumen {
namespace {

TEST(Serifu, WrapsByWhatIsSeen) {
  // The width is 3. The emoji counts as two units, so "ab" with it would make 4 and the line
  // breaks before it. A closing tag stays with its word: "ghi" fills a line, and the break comes
  // after the tag. A bare "#ff1568" counts as nothing, "#12" as three.
  const std::pair<const char*, const char*> cases[] = {
      {"abcdefg", "abc\ndef\ng"},
      {"一二三四五六", "一二三\n四五六"},
      {" a\n\nbcde \u3000\n", " a\n\nbcd\ne"},
      {"ab😀c", "ab\n😀c"},
      {"<color=#ff1568>AB</color>C", "<color=#ff1568>AB</color>C"},
      {"abcdefg<color=#ff1568>hi</color>j", "abc\ndef\ng<color=#ff1568>hi</color>\nj"},
      {"ab#ff1568c#12", "ab#ff1568c\n#12"},
      {"\n ", ""},
  };
  for (const auto& [text, wrapped] : cases) EXPECT_EQ(StringExtension::GetFormatSerifu(text, 3), wrapped);
  EXPECT_EQ(StringExtension::SplitByNewLine("一二三四五六", 3), "一二三\n四五六");
}

TEST(Texts, PiecesKeepTheirColour) {
  const std::pair<const char*, const char*> cases[] = {
      {"a燈<color=#f00>c火</color>e", "a|燈|<color=#f00>c</color>|<color=#f00>火</color>|e"},
      {"a<color=#f00>bc", "a|<color=#f00>b</color>|<color=#f00>c</color>"},
      {"<color=</color>a", "a"},
      {"<color=", "<|c|o|l|o|r|="},
  };
  for (const auto& [text, pieces] : cases) EXPECT_EQ(Join(Util::GetStringArray(text), "|"), pieces);
}

TEST(Texts, NumbersGoThereAndBack) {
  EXPECT_EQ(Util::Get3DigitSring(-1234567), "-1,234,567");
  EXPECT_EQ(Util::GetRemove3DigitInt("-1,234,567"), -1234567);
  EXPECT_EQ(Util::GetRemove3DigitInt("12a"), 0);
}

TEST(Conversions, PositionsStayOnTheScreen) {
  // Shares from 0 to 1 span -360 to 360 across and -780 to 780 upwards: 0.25 gives -360 + 0.25 *
  // 720 = -180. Values beyond are clamped, a third part is ignored, and what cannot be read gives
  // the zero point.
  const std::pair<const char*, Vec2> cases[] = {
      {"0.5#0", {0, -780}}, {"2#-1", {360, -780}}, {"0.25#1#7", {-180, 780}}, {"0.1", {}}, {"1#up", {}}};
  for (const auto& [text, position] : cases) EXPECT_EQ(Util::GetPosbyString(text), position) << text;
}

TEST(Dates, ReadAsPlayersExpect) {
  EXPECT_EQ(Util::ConvertQxDateTimeLong({2024, 3, 5, 7, 8}), "2024/3/5 07:08");
  // 61239 ms are 1 minute, 1 second and 23 hundredths; the last 9 ms are lost on the way back.
  EXPECT_EQ(Util::ConvertMsToMinutes(61239), (Util::StopwatchTime{1, 1, 23}));
  EXPECT_EQ(Util::ConvertMinutesToMs(1, 1, 23), 61230);
  // Both sides of each change are tried: at 6, 16 and 20 o'clock.
  for (const auto& [hour, suffix] :
       {std::pair{5, "_3"}, {6, "_1"}, {15, "_1"}, {16, "_2"}, {19, "_2"}, {20, "_3"}}) {
    EXPECT_EQ(Util::GetBGTimeString({2024, 3, 5, hour, 59}), suffix) << hour;
  }
}

}  // namespace
}  // namespace velumen
