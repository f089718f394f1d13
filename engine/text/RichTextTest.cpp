#include <gtest/gtest.h>

#include "engine/text/RichText.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

/// Each character, and after it in brackets what its tags say: R red, G green, its size, b, i.
std::string Described(const RichText& rich) {
  std::string told;
  for (std::size_t at = 0; at < rich.characters.size(); ++at) {
    AppendCharacter(told, rich.characters[at].code);
    const Emphasis& emphasis = rich.EmphasisAt(at);
    if (emphasis == Emphasis{}) continue;
    told += '[';
    if (emphasis.color) told += emphasis.color->r == 1 ? "R" : "G";
    if (emphasis.size > 0) told += std::to_string(static_cast<int>(emphasis.size));
    told += std::string(emphasis.bold ? "b" : "") + (emphasis.italic ? "i" : "") + "]";
  }
  return told;
}

TEST(RichText, ReadsTags) {
  const std::pair<const char*, const char*> cases[] = {
      {"甲<color=#ff0000>乙<color=#00ff00>丙</color>丁</color>戊", "甲乙[R]丙[G]丁[R]戊"},
      {"<b>a<size=21><i>b</b>c</size></i>d", "a[b]b[21bi]c[21i]d"},
      {"<color=#ff0000>ab", "a[R]b[R]"},
      {"<size=99999>a", "a[400]"},
      // Malformed ones are swallowed, and their closers do not end the tag round them.
      {"<color=#ff0000><color=mud>a</color>b</color>c", "a[R]b[R]c"},
      {"<size=-3>a</size><size=nan>b<size>c<color=紅>d", "abcd"},
      {"</color></b>a<b>b", "ab[b]"},
      {"燈<color=#ff00火", "燈火"},
      {"a</color", "a"},
      // These are no tags.
      {"1 < 2 >_< a<b <3 <Lv.5> <big>", "1 < 2 >_< a<b <3 <Lv.5> <big>"},
      {"a\r\nb\xff", "a\nb\uFFFD"},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(Described(ReadTags(text)), expected) << text;
}

}  // namespace
}  // namespace velumen
