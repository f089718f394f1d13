#include "app/Options.h"

#include <charconv>
#include <stdexcept>

namespace velumen {
namespace {

double Seconds(std::string_view text) {
  constexpr double kLongest = 3600;
  double seconds = 0;
  const auto [end, error] = std::from_chars(text.begin(), text.end(), seconds);
  if (error != std::errc() || end != text.end() || !(seconds >= 0 && seconds <= kLongest)) {
    throw std::invalid_argument("'" + std::string(text) + "' is no number of seconds");
  }
  return seconds;
}

}  // namespace

Options Options::Parse(std::span<char* const> arguments) {
  Options options;
  bool looks = false;
  for (auto next = arguments.begin(); next != arguments.end();) {
    const std::string word = *next++;
    const auto value = [&] {
      if (next == arguments.end()) throw std::invalid_argument(word + " wants a value");
      return *next++;
    };
    if (word == "--look") {
      looks = true;
    } else if (word == "--walk") {
      options.walk = true;
    } else if (word == "--first-frame") {
      options.first_frame = FirstFrame::OfTheGame;
    } else if (word == "--empty-frame") {
      options.first_frame = FirstFrame::OfAnEmptyWindow;
    } else if (options.walk && !word.starts_with('-') && options.picture.empty()) {
      options.picture = word;
    } else if (word == "--server") {
      options.server = value();
    } else if (word == "--settings") {
      options.settings = value();
    } else if (word == "--debug") {
      options.debug = true;
    } else if (word == "--at") {
      options.seconds = Seconds(value());
    } else if (word == "--tall") {
      options.tall = true;
    } else if (word == "--cn") {
      options.simplified_chinese = true;
    } else if (looks && !word.starts_with('-') && options.picture.empty()) {
      (options.look_at.empty() ? options.look_at : options.picture) = word;
    } else {
      throw std::invalid_argument("what is '" + word + "'?");
    }
  }
  if (looks && options.look_at.empty()) throw std::invalid_argument("look at what?");
  return options;
}

}  // namespace velumen
