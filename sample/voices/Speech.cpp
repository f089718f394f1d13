/*
 * Turns a text into sung syllables, one for each spoken sign. `PhrasesOf` cuts the text at its
 * stops, `Speak` gives each sign a time, a note, a vowel and an onset from the speaker's columns
 * and the mood, and `Sing` makes the samples. Vowels and onsets come from a checksum of the sign
 * instead of a random number, so a text sounds the same each time.
 */
#include "sample/voices/Speech.h"

#include <libdeflate.h>

#include <algorithm>
#include <cmath>

#include "engine/values/Strings.h"
#include "sample/Sources.h"

namespace velumen::sample {
namespace {

struct Manner {
  double lift;  // half tones
  double pace, loudness, drift, breath;
};

/// In the order of `Mood`.
constexpr Manner kManners[] = {{0, 1, 0, 0, 1},       {2, 1.1, 1.5, 1, 0.8},  {-2, 0.8, -2.5, -1, 1.6},
                               {1, 1.15, 2, -1, 0.7}, {-1, 0.85, -3, 0, 1.9}, {4, 1.1, 3, 1, 0.6}};

/// D E A B through six octaves.
constexpr int kRungs = 24;
int Rung(int number) {
  constexpr int kNotes[] = {26, 28, 33, 35};
  // Numbers outside 0 to 23 stay at the ends. Number 5 is the second note, one octave up: 28 + 12
  // = 40.
  number = std::clamp(number, 0, kRungs - 1);
  return kNotes[number % 4] + 12 * (number / 4);
}

int NearestRung(double pitch) {
  int best = 0;
  for (int rung = 1; rung < kRungs; ++rung) {
    if (std::abs(Rung(rung) - pitch) < std::abs(Rung(best) - pitch)) best = rung;
  }
  return best;
}

bool IsOneOf(char32_t sign, std::u32string_view signs) { return signs.find(sign) != signs.npos; }

struct Phrase {
  std::u32string signs, stops;
};

/// Tags and brackets are not spoken; "#" is a line break.
std::vector<Phrase> PhrasesOf(std::string_view text) {
  std::vector<Phrase> phrases(1);
  bool in_tag = false;
  for (const char32_t sign : ToCharacters(text)) {
    // The closing ">" already ends the tag here, so it has to be among the signs skipped below.
    in_tag = sign == '<' || (in_tag && sign != '>');
    if (in_tag || IsOneOf(sign, U"> 　「」『』（）～")) continue;
    if (IsOneOf(sign, U"，。？！、：；…─—#")) {
      phrases.back().stops += sign == '#' ? U'，' : sign;
    } else {
      // A new phrase waits for the next spoken sign, so several stops in a row gather in one
      // phrase.
      if (!phrases.back().stops.empty()) phrases.emplace_back();
      phrases.back().signs += sign;
    }
  }
  return phrases;
}

std::uint32_t Chance(char32_t sign) {
  const std::string salted = FromCharacters({&sign, 1}) + "lamp";
  return libdeflate_crc32(0, salted.data(), salted.size());
}

int StepAtEnd(char32_t stop) {
  return stop == U'？' ? 2 : stop == U'！' ? 1 : IsOneOf(stop, U"。…") ? -1 : 0;
}
double PauseAfter(char32_t stop) { return IsOneOf(stop, U"，、：；") ? 0.13 : 0.26; }

}  // namespace

Speaker SpeakerOf(int character) {
  const Bytes table = ReadSource("voices/people.csv");
  const auto lines = LinesOf(table);
  // The comma keeps character 1 from matching the row of 12. A character without a row gets the
  // last one.
  const std::string beginning = std::to_string(character) + ",";
  const auto own =
      std::ranges::find_if(lines, [&](std::string_view line) { return line.starts_with(beginning); });
  const auto columns = Split(lines[0], ','), row = Split(own == lines.end() ? lines.back() : *own, ',');
  const auto text = [&](std::string_view column) {
    return std::string(row.at(std::ranges::find(columns, column) - columns.begin()));
  };
  const auto number = [&](std::string_view column) { return std::stod(text(column)); };

  Speaker speaker{
      number("pitch"), number("range"),
      number("speed"), {number("size"), number("breath"), number("paper"), number("soft"), number("tremble")},
      text("vowels"),  text("onsets")};
  for (const std::string& step : WordsOf(text("tune"))) speaker.tune.push_back(ParseInt(step));
  return speaker;
}

std::vector<float> Speak(std::string_view text, const Speaker& speaker, Mood mood) {
  const Manner& manner = kManners[static_cast<int>(mood)];
  // A pitch of 220 Hz is note 57, which is rung 10; a lift of 4 makes it 61, nearest to 62, rung
  // 12. Steps from here on count in rungs, not half tones.
  const int home = NearestRung(69 + 12 * std::log2(speaker.pitch / 440) + manner.lift);
  std::vector<Syllable> syllables;
  double time = 0.02;
  for (const auto& [signs, stops] : PhrasesOf(text)) {
    const char32_t stop = stops.empty() ? U'。' : stops[0];
    for (std::size_t i = 0; i < signs.size(); ++i) {
      const std::uint32_t chance = Chance(signs[i]);
      const bool last = i + 1 == signs.size();
      const double along = static_cast<double>(i) / std::max<std::size_t>(1, signs.size() - 1);
      // The tune runs on from phrase to phrase, as its index counts all syllables so far. It must
      // hold at least one step, since a remainder by 0 is undefined.
      const double step = speaker.tune[syllables.size() % speaker.tune.size()] * speaker.range +
                          manner.drift * along + (last ? StepAtEnd(stop) : 0);
      constexpr double kBeats[] = {0.8, 1, 1.25, 0.9};
      const double beats = !last ? kBeats[chance / 4096 % 4] : IsOneOf(stop, U"…─—") ? 2.5 : 1.7;
      // `time` moves on by this length while the syllable sounds 4% longer, so neighbours within a
      // phrase overlap a little.
      const double length = beats / (speaker.speed * manner.pace);
      syllables.push_back(
          {.start = time,
           .length = length * 1.04,
           .pitch = Rung(home + std::lrint(step)),
           .vowel = speaker.vowels[chance % speaker.vowels.size()],
           .onset = speaker.onsets[chance / 64 % speaker.onsets.size()],
           .loudness = manner.loudness + (i == 0 ? 1.5 : 0) - 2.5 * along + (stop == U'！' ? 2 : 0)});
      time += length;
    }
    time += PauseAfter(stop) / manner.pace + (stops.size() > 1 ? 0.12 : 0);
  }
  // Text without a spoken sign still gets two hums; given no syllables, `Sing` would return no
  // samples.
  if (syllables.empty())
    syllables = {{0.02, 0.5, Rung(home), 'm', 'm', -4}, {0.55, 0.6, Rung(home - 1), 'm', ' ', -7}};

  Throat throat = speaker.throat;
  throat.breath = std::min(0.9, throat.breath * manner.breath);
  return Sing(syllables, throat);
}

}  // namespace velumen::sample
