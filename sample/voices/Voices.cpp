/*
 * Makes a WAV file for a sound's name. Names that end in their speaker are rewritten so that the
 * speaker's is the first number, and go through Voice again. The name then gives a mood, a
 * character and a line, either written in the tables or a stock one; where the name hints at no
 * mood, the line's punctuation decides it. Character, mood and line, with the speakers' table,
 * form the cache key for the finished sound.
 */
#include "sample/voices/Voices.h"

#include <fnmatch.h>

#include <cstdint>
#include <numeric>

#include "engine/values/Strings.h"
#include "sample/Cache.h"
#include "sample/Sources.h"
#include "sample/stories/Stories.h"
#include "sample/tables/SampleTables.h"
#include "sample/voices/Speech.h"

namespace velumen::sample {
namespace {

// Words are passed over, so "card_voice_74_1_1" gives 74, 1, 1 and callers count numbers, not
// pieces.
std::vector<int> NumbersIn(std::string_view name) {
  std::vector<int> numbers;
  for (std::string_view piece : Split(name, '_')) {
    if (const auto number = TryParseInt(piece)) numbers.push_back(*number);
  }
  return numbers;
}

int CharacterOf(std::string_view name) {
  constexpr int kPlayer = 22, kFirstTwin = 5, kSecondTwin = 6, kGrownUp = 23;
  const std::vector<int> numbers = NumbersIn(name);
  if (numbers.empty()) return kPlayer;
  int character = numbers[0];
  // The division drops the card's last digit: card 74 is spoken by character 7.
  if (Contains(name, "card_voice")) character = numbers[0] / 10;
  // Ten in a row share a character, counted from 1: 1 to 10 give 1, and 11 gives 2.
  if (Contains(name, "missionchara")) character = (numbers[0] + 9) / 10;
  const bool is_grown_twin =
      name.ends_with("_adult") && (character == kFirstTwin || character == kSecondTwin);
  // The grown twins are characters 28 and 29.
  return character + (is_grown_twin ? kGrownUp : 0);
}

/// Both tables begin: id, enabled, type, num, text.
std::optional<std::string> WrittenLine(std::string_view name) {
  if (name.starts_with("title_voice_")) return "紙燈，夜話。";
  if (name.starts_with("story_voice_")) return StoryLine(name);
  const bool of_card = name.starts_with("card_voice_");
  const std::vector<int> numbers = NumbersIn(name);
  if (numbers.size() != 3 || !(of_card || name.starts_with("voice_"))) return std::nullopt;
  const Bytes table =
      ReadSource(of_card ? "tables/053-CardVoiceTextTable.csv" : "tables/012-CharacterVoiceTable.csv");
  // "voice_7_1_2" looks for "7,1,1,2,". The fixed 1 passes over rows that are not enabled, and the
  // last comma keeps num 2 from matching 20.
  const std::string beginning = fmt::format("{},1,{},{},", numbers[0], numbers[1], numbers[2]);
  for (std::string_view line : LinesOf(table)) {
    if (!line.starts_with(beginning)) continue;
    const std::vector<std::string> row = ReadCsv(line).at(0);
    // Child and adult rows can share their beginning, so a row of the wrong age lets the search go
    // on. Cards never reach the sixth column.
    if (of_card || (row.at(5) == "1") == name.ends_with("_adult")) return row.at(4);
  }
  return std::nullopt;
}

std::optional<Mood> MoodOfName(const std::string& name) {
  constexpr std::pair<Mood, const char*> kHints[] = {
      {Mood::Sad, "failure|lose|stamina_1|feel_[45]|_57_|_68_|continue|interruption|_trap_"},
      {Mood::Cross, "_39_|_40_|_66_"},
      {Mood::Glad,
       "success|_win|_get_|rank_up|class_up|cardlimit|stamina_3|feel_[23]|_3[45]_|_4[24]_|_5[14]_|_65_|_12["
       "67]_"},
      {Mood::Shout, "skill|mission_start|dungeon_start|disaster_select"},
      {Mood::Soft, "_[56]_|_69_|_73_|droplet"}};
  // Past the speaker's number, which tells nothing of the mood.
  const std::size_t kind_begins = name.starts_with("voice_") ? name.find('_', 6) : 0;
  // The underscore before the kind stays, since hints such as "_39_" need it: "voice_7_39_1"
  // leaves "_39_1".
  const std::string kind = kind_begins == name.npos ? "" : name.substr(kind_begins);
  // The first list that matches wins, so a name with both "lose" and "skill" is Sad.
  for (const auto& [mood, hints] : kHints) {
    if (fnmatch(fmt::format("*@({})*", hints).c_str(), kind.c_str(), FNM_EXTMATCH) == 0) return mood;
  }
  return std::nullopt;
}

Mood MoodOfText(std::string_view text) {
  const std::size_t cries = Split(text, "！").size() - 1;
  // Cries outweigh a leading "…": "……做到了！" is Glad, and a second "！" would make it Shout.
  return cries > 1 ? Mood::Shout : cries == 1 ? Mood::Glad : text.starts_with("…") ? Mood::Soft : Mood::Calm;
}

std::string Something(std::string_view name, Mood mood) {
  // In the order of `Mood`.
  constexpr const char* kLines[][3] = {
      {"燈還亮著。", "走吧，跟著光。", "茶還熱著。"},   {"做到了！", "看，亮了！", "今天手氣不錯。"},
      {"……再來一次。", "先歇一會兒。", "燈芯又短了。"}, {"別鬧了。", "夠了，手拿開。", "再戳就破了。"},
      {"晚安，燈留著。", "……噓，聽。", "再坐一會兒。"}, {"看我的！", "站到燈前面來！", "點燈！"}};
  // The sum of the name's characters picks the line, so a name keeps its words from run to run. A
  // new Mood needs a row above, or this reads past the table.
  return kLines[static_cast<int>(mood)][std::accumulate(name.begin(), name.end(), 0u) % 3];
}

// Samples must lie within -1 and 1 to fit 16 bits. Numbers are copied in the machine's byte order,
// which has to be little-endian for RIFF.
Bytes ToWav(const std::vector<float>& samples) {
  const auto number = [](std::uint32_t value) {
    return Bytes(reinterpret_cast<const char*>(&value), sizeof value);
  };
  std::vector<std::int16_t> whole;
  whole.reserve(samples.size());
  for (float sample : samples) whole.push_back(static_cast<std::int16_t>(sample * INT16_MAX));
  const Bytes data(reinterpret_cast<const char*>(whole.data()), whole.size() * 2);
  // Two 16-bit fields share a number, the earlier in the low half: PCM and one channel, then two
  // bytes a frame and 16 bits a sample.
  constexpr std::uint32_t kPlainMono = 1 | 1 << 16, kTwoBytesOfSixteenBits = 2 | 16 << 16;
  const Bytes format =
      number(kPlainMono) + number(kVoiceRate) + number(kVoiceRate * 2) + number(kTwoBytesOfSixteenBits);
  const Bytes body = "WAVEfmt " + number(format.size()) + format + "data" + number(data.size()) + data;
  // The size leaves out "RIFF" and itself: 1000 samples give 2000 bytes of data and a size of
  // 2036.
  return "RIFF" + number(body.size()) + body;
}

}  // namespace

std::optional<Bytes> Voice(std::string_view name) {
  // The calls of the April games, "title_call_af_4th_7", end in their speaker.
  if (Contains(name, "_af_3rd_") || Contains(name, "_af_4th_")) {
    const char* kind = name.starts_with("title_") ? "title_voice_" : "skill_voice_";
    return Voice(kind + std::string(name.substr(name.rfind('_') + 1)));
  }
  // So do those of a climb, "dungeon_trap_rovora_7", and the greeting in the beast's nook.
  const std::size_t last_word = name.rfind('_') + 1;
  if ((name.starts_with("dungeon_") || name.starts_with("fureai_login_")) && last_word < name.size() &&
      std::isdigit(static_cast<unsigned char>(name[last_word])))
    return Voice(fmt::format("voice_{}_{}call", name.substr(last_word), name.substr(0, last_word)));
  const bool is_voice = Contains(name, "voice_") || name.starts_with("before_cooking_");
  if (!IsPlainName(name) || !is_voice) return std::nullopt;
  const std::optional<Mood> hinted = MoodOfName(std::string(name));
  const std::string text = WrittenLine(name).value_or(Something(name, hinted.value_or(Mood::Calm)));
  const Mood mood = hinted.value_or(MoodOfText(text));
  const int character = CharacterOf(name);
  // The whole of people.csv is in the key, so a changed row there cannot bring back a sound made
  // with the old one.
  const std::string key = fmt::format("voice 1 {} {} {} {}", character, static_cast<int>(mood), text,
                                      ReadSource("voices/people.csv"));
  return Cache().Get(key, [&] { return ToWav(Speak(text, SpeakerOf(character), mood)); });
}

}  // namespace velumen::sample
