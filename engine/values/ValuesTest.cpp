/*
 * Pins down how the value helpers behave at their edges: patterns, dates, JSON, text, rounding and
 * dice. Larger tests walk through a table of inputs and wanted results, where "none" stands for a
 * date that was refused. Each test builds its own values, so they share no state and can run in
 * any order.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/values/Format.h"
#include "engine/values/Json.h"
#include "engine/values/Numbers.h"
#include "engine/values/Random.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

// The float nearest 1.005 lies slightly below it, yet 1.01 is wanted, so rounding must not go by
// the exact binary value. -0.04 rounds to zero and loses its minus. Placeholders without an
// argument, unknown names and an unclosed brace stay as they were written.
TEST(FormatTest, FillsPatterns) {
  const std::pair<std::string, const char*> cases[] = {
      {Format("{1}{0}", 7, "Lv."), "Lv.7"},
      {Format("{0:#,0} {1:#,0} {2:N0}", -1234567, 0, 999.5), "-1,234,567 0 1,000"},
      {Format("{0:0.00} {1:0.0} {2:0.0}", 1.005f, 9.96f, -0.04f), "1.01 10.0 0.0"},
      {Format("{0:D2}:{1:00} {2:D2} {3:X2}", 5, 123, -5, 10), "05:123 -05 0A"},
      {Format("{0:#.##} {1:#.##} [{2:#.##}]", 1.5f, 0.256f, 0), "1.5 .26 []"},
      {Format("{0} {1} {2} {3}", 0.1f, 1.0f / 3, 100.0f, 0.0f), "0.1 0.3333333 100 0"},
      {Format("{0:+0;-0} {1:+0;-0}", 3, -3), "+3 -3"},
      {Format("[{0,3}] [{0,-3}]", "貓"), "[  貓] [貓  ]"},
      {Format("{0:yyyy/M/d HH:mm} {0:u}", DateTime(2024, 3, 9, 4, 5)), "2024/3/9 04:05 2024-03-09 04:05:00Z"},
      {Format("{{{0}}} {1} {name} {", 1), "{1} {1} {name} {"},
  };
  for (const auto& [made, wanted] : cases) EXPECT_EQ(made, wanted);
}

// An offset such as +09:00 is accepted but shifts nothing: 23:59:59.25 stays as it is. With
// slashes and the year last, the month comes first, so 13/9/2024 is refused. A missing day means
// the first.
TEST(DateTimeTest, ReadsWhatServersAndTablesWrite) {
  const std::pair<const char*, const char*> cases[] = {
      {"2024-02-29 23:59:59", "2024-02-29 23:59:59.000"},
      {" 2024/3/9 4:00 ", "2024-03-09 04:00:00.000"},
      {"0001-01-01", "0001-01-01 00:00:00.000"},
      {"9999-12-31T23:59:59.25+09:00", "9999-12-31 23:59:59.250"},
      {"3/9/2024 4:05 PM", "2024-03-09 16:05:00.000"},
      {"march 9, 2024 12:05:06 AM", "2024-03-09 00:05:06.000"},
      {"Sat, 09 Mar 2024 04:05:06 GMT", "2024-03-09 04:05:06.000"},
      {"2024年3月9日 04:05", "2024-03-09 04:05:00.000"},
      {"2024-03", "2024-03-01 00:00:00.000"},
      {"13/9/2024", "none"},
      {"2023-02-29", "none"},
      {"0000-00-00 00:00:00", "none"},
      {"2024-01-01 24:00", "none"},
      {"2024-01-01 x", "none"},
      {"", "none"},
  };
  for (const auto& [text, wanted] : cases) {
    const auto date = DateTime::TryParse(text);
    EXPECT_EQ(date ? date->ToString("yyyy-MM-dd HH:mm:ss.fff") : "none", wanted) << text;
  }
  EXPECT_EQ(DateTime::TryParseExact("202403090400", "yyyyMMddHHmm"), DateTime(2024, 3, 9, 4));
  // Ten digits cannot fill a pattern of twelve; the missing minutes are not taken as zero.
  EXPECT_EQ(DateTime::TryParseExact("2024030904", "yyyyMMddHHmm"), std::nullopt);
}

TEST(DateTimeTest, CountsAndStaysWithinItsEnds) {
  EXPECT_EQ(DateTime(2024, 3, 10).DayOfWeek(), 0);
  // February 2024 has no 31st, so the day falls back to the 29th and the hour is kept.
  EXPECT_EQ(DateTime(2024, 1, 31, 5).AddMonths(1), DateTime(2024, 2, 29, 5));
  EXPECT_EQ(DateTime::FromUnixSeconds(86400), DateTime(1970, 1, 2));
  EXPECT_EQ(DateTime::Min().AddHours(-4), DateTime::Min());
  EXPECT_EQ(DateTime::Max().AddDays(1e30).ToString(), "9999-12-31 23:59:59");
  // The difference is minus 36 hours and 30 minutes. Each part carries the sign: -1 day, -12
  // hours, -30 minutes.
  const TimeSpan back = DateTime(2024, 1, 1) - DateTime(2024, 1, 2, 12, 30);
  EXPECT_EQ(std::tuple(back.Days(), back.Hours(), back.Minutes()), std::tuple(-1, -12, -30));
}

TEST(JsonTest, KeepsItsOrderAlsoWhenAMemberIsSetAgain) {
  Json json = Json::Parse(R"({"z":1,"a":[true,null,1.5,"貓\n"],"m":{}})");
  json.Set("z", std::vector{1, 2});
  json.Set("b", Json::Object({{"rate", 0.1f}, {"on", false}}));
  EXPECT_EQ(json.Dump(), R"({"z":[1,2],"a":[true,null,1.5,"貓\n"],"m":{},"b":{"rate":0.1,"on":false}})");
  // The new value comes out of the very object that it replaces, so the assignment must not lose
  // it on the way.
  json = json["b"];
  EXPECT_EQ(json.Get<float>("rate"), 0.1f);
}

TEST(JsonTest, ReadsSayWhatTheyWant) {
  const Json json = Json::Parse(R"({"n":3,"none":null,"text":"3","large":5000000000,"half":0.5})");
  EXPECT_EQ(json.Get<float>("n"), 3);
  // A default stands in for null as well as for a missing key: 7 + 1 = 8. It does not excuse a
  // wrong type, as the text below shows.
  EXPECT_EQ(json.Get("none", 7) + json.Get("missing", 1), 8);
  EXPECT_EQ(json["n"].ToText(), json["text"].ToText());
  // 5000000000 is beyond int and 0.5 is not whole; both throw rather than being cut to fit.
  for (const char* key : {"none", "missing", "text", "large", "half"})
    EXPECT_THROW(json.Get<int>(key), JsonError);
  EXPECT_THROW(json.Get("text", 0), JsonError);
  EXPECT_THROW(json[0], JsonError);
}

TEST(JsonTest, HalfAnEmojiIsOneUnknownCharacter) {
  const std::pair<const char*, const char*> cases[] = {{R"("a\ud83d")", "a\uFFFD"},
                                                       {R"("\uDE00\ud83d\ud83d\ude00")", "\uFFFD\uFFFD😀"},
                                                       {R"("\ud83d\u0041")", "\uFFFDA"},
                                                       {R"("\\ud83d")", "\\ud83d"}};
  for (const auto& [text, wanted] : cases) EXPECT_EQ(Json::Parse(text).As<std::string>(), wanted) << text;
}

TEST(JsonTest, AnEmptyArrayIsAnEmptyMapToo) {
  const Json json = Json::Parse(R"({"empty":[],"full":[1]})");
  EXPECT_TRUE(json["empty"].Members().empty());
  EXPECT_THROW(json["full"].Members(), JsonError);
}

// The brackets nested 100,000 deep are well formed, so they have to be refused for their depth
// alone.
TEST(JsonTest, RefusesWhatIsCutOrBottomless) {
  for (const std::string& text : {std::string(), std::string(R"({"a":)"), std::string("{} x"),
                                  std::string(100'000, '[') + std::string(100'000, ']')}) {
    EXPECT_FALSE(Json::TryParse(text));
  }
}

TEST(StringsTest, CountsAndCutsByUnitsWithoutHalvingACharacter) {
  EXPECT_EQ(Utf16Length("a貓😀"), 4);
  EXPECT_EQ(Utf16Prefix("a貓😀b", 3), "a貓");
  // E8 B2 are the first two of the three bytes of 貓; together they give one U+FFFD, not two.
  EXPECT_EQ(FromCharacters(ToCharacters("a\xE8\xB2")), "a\uFFFD");
}

TEST(StringsTest, ANumberIsTheWholeText) {
  EXPECT_EQ(TryParseInt(" +12 "), 12);
  // 2147483648 is one more than the largest int.
  for (const char* text : {"", "1.0", "12a", "+-1", "2147483648"}) EXPECT_FALSE(TryParseInt(text)) << text;
  EXPECT_FALSE(TryParseFloat("nan"));
}

TEST(NumbersTest, RoundingIsDefinedEverywhere) {
  EXPECT_EQ(std::tuple(RoundHalfToEven(2.5), RoundHalfAway(-2.5), FloorToInt(-0.5)), std::tuple(2, -3, -1));
  // Casting NaN or infinity to int is undefined in C++, so the results are fixed here.
  EXPECT_EQ(std::tuple(FloorToInt(NAN), FloorToInt(INFINITY)), std::tuple(0, INT_MAX));
}

TEST(DiceTest, FollowsItsScriptAndThenReachesTheWholeRangeAndNoMore) {
  Dice dice;
  dice.Script({4, 9});
  EXPECT_EQ(dice.Range(0, 5), 4);
  // 9 lies outside 0 to 4. The refused result must also leave the script, or the draws below would
  // meet it again.
  EXPECT_THROW(dice.Range(0, 5), std::logic_error);
  std::set<int> seen;
  // With three equally likely values, 1000 draws practically never miss one.
  for (int i = 0; i < 1000; ++i) seen.insert(dice.Range(-1, 2));
  EXPECT_EQ(seen, (std::set{-1, 0, 1}));
}

}  // namespace
}  // namespace velumen
