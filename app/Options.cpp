/*
 * Turns the words of the command line into Options, and later the patterns among the names into
 * real names. Parse goes once from left to right, and some words are understood only after --look
 * or --walk, so these must come before them. Checks that need the whole line, and the choice
 * between picture and folder, follow after the loop.
 */
#include "app/Options.h"

#include <fnmatch.h>

#include <charconv>
#include <stdexcept>

#include "engine/values/Strings.h"

namespace velumen {
namespace {

double Seconds(std::string_view text) {
  constexpr double kLongest = 3600;
  double seconds = 0;
  const auto [end, error] = std::from_chars(text.begin(), text.end(), seconds);
  // The whole text must be used up, so "5s" is refused. The range is written as a negated "and"
  // because from_chars also reads "nan", for which every comparison is false.
  if (error != std::errc() || end != text.end() || !(seconds >= 0 && seconds <= kLongest)) {
    throw std::invalid_argument("'" + std::string(text) + "' is no number of seconds");
  }
  return seconds;
}

int Count(std::string_view text) {
  const std::optional<int> count = TryParseInt(text);
  // The upper limit lets PlayAtRandom add the first seed and the number of runs: at most
  // 2,000,000,000, which still fits an int.
  if (!count || *count < 1 || *count > 1'000'000'000)
    throw std::invalid_argument("'" + std::string(text) + "' is no count");
  return *count;
}

}  // namespace

// Expects the words without the program's name, which would be refused as an unknown word.
Options Options::Parse(std::span<char* const> arguments) {
  Options options;
  for (auto next = arguments.begin(); next != arguments.end();) {
    const std::string word = *next++;
    // Takes the next word whatever it looks like: "--settings --debug" names a file "--debug". It
    // moves `next` itself, which is why the loop has no step of its own.
    const auto value = [&] {
      if (next == arguments.end()) throw std::invalid_argument(word + " wants a value");
      return *next++;
    };
    if (word == "--look") {
      options.look = true;
    } else if (word == "--walk") {
      options.walk = true;
    } else if (word == "--first-frame") {
      options.first_frame = FirstFrame::OfTheGame;
    } else if (word == "--empty-frame") {
      // Only the first bare word after --walk becomes the folder. A second one falls through to
      // the branches below and is refused unless --look was given too.
      options.first_frame = FirstFrame::OfAnEmptyWindow;
    } else if (options.walk && !word.starts_with('-') && options.folder.empty()) {
      options.folder = word;
    } else if (options.walk && word == "--list") {
      options.list = true;
    } else if (options.walk && word == "--only") {
      options.names.emplace_back(value());
    } else if (word == "--server") {
      options.server = value();
    } else if (word == "--date") {
      options.date = DateTime::TryParseExact(value(), "yyyy-MM-dd");
      if (!options.date) throw std::invalid_argument("--date wants a day such as 2027-04-01");
    } else if (word == "--settings") {
      options.settings = value();
    } else if (word == "--help" || word == "-h") {
      // Leaves at once with fresh options, so the checks below can't turn a plea for help into an
      // error.
      return {.help = true};
    } else if (word == "--random") {
      options.random_runs = Count(value());
    } else if (word == "--seed") {
      options.seed = Count(value());
    } else if (word == "--from") {
      options.names.emplace_back(value());
    } else if (word == "--debug") {
      options.debug = true;
    } else if (word == "--at") {
      options.seconds = Seconds(value());
    } else if (word == "--tall") {
      options.tall = true;
    } else if (word == "--cn") {
      options.simplified_chinese = true;
    } else if (options.look && !word.starts_with('-')) {
      options.names.push_back(word);
    } else {
      throw std::invalid_argument("what is '" + word + "'?");
    }
  }
  if (options.date && !options.server.empty()) throw std::invalid_argument("--date is for the sample server");
  if (options.look && options.names.empty()) throw std::invalid_argument("look at what?");
  if (options.look && options.names.size() > 1) {
    // "Home out.png" draws one picture. "Home Title out.png" has three words, so "out.png" is
    // taken as a folder, as is "out" in "Home out".
    const bool is_one = options.names.size() == 2 && options.names.back().ends_with(".png");
    (is_one ? options.picture : options.folder) = options.names.back();
    options.names.pop_back();
  }
  return options;
}

std::vector<std::string> Options::NamesAmong(const std::vector<std::string>& known) const {
  std::vector<std::string> found;
  for (const std::string& name : names) {
    // A name without * or ? is kept unchecked, even if `known` lacks it. The result follows the
    // order of the names, and one that is both written out and matched by a pattern comes twice.
    if (name.find_first_of("*?") == std::string::npos) {
      found.push_back(name);
      continue;
    }
    const std::size_t before = found.size();
    for (const std::string& each : known) {
      if (fnmatch(name.c_str(), each.c_str(), 0) == 0) found.push_back(each);
    }
    if (found.size() == before) throw std::runtime_error("no name fits '" + name + "'");
  }
  return found;
}

}  // namespace velumen
