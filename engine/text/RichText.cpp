/*
 * Turns marked-up text into characters, each pointing to the emphasis that held when it was read.
 * One pass goes from front to back: at a "<" the tag reader either cuts a tag off the front of the
 * view or leaves the view as it was, and then the "<" is read as a character. Tags only change the
 * stacks and depths of what is open; the result learns of them when the next character arrives.
 */
#include "engine/text/RichText.h"

#include <algorithm>
#include <charconv>

#include "engine/values/Strings.h"

namespace velumen {
namespace {

struct Tag {
  std::string_view name;
  std::string_view value;
  bool closes = false;
  bool is_whole = false;  // it has its ">"
};

bool MayStandInValue(char c) {
  return c == '#' || c == '.' || c == '"' || c == '%' || c == '+' || c == '-' || (c >= '0' && c <= '9') ||
         (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

/// What follows "=": up to the ">". Where none comes in this line, only what looks like a value, so that the
/// words after a cut tag are still shown.
std::string_view TakeValue(std::string_view& text) {
  std::size_t length = text.find_first_of("<>\n");
  // In "<color=#ff00火" no ">" comes, so the value ends at the first byte of "火", which is then
  // read as text.
  if (length == text.npos || text[length] != '>') {
    length = std::ranges::find_if_not(text, MayStandInValue) - text.begin();
  }
  std::string_view value = text.substr(0, length);
  text.remove_prefix(length);
  if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
    value = value.substr(1, value.size() - 2);
  return value;
}

bool Take(std::string_view& text, std::string_view start) {
  if (!text.starts_with(start)) return false;
  text.remove_prefix(start.size());
  return true;
}

std::optional<Tag> TakeTag(std::string_view& text) {
  // Works on a copy: `text` moves on only at the end, once this is known to be a tag.
  std::string_view rest = text;
  if (!Take(rest, "<")) return std::nullopt;
  Tag tag{.closes = Take(rest, "/")};
  tag.name = rest.substr(0, rest.find_first_not_of("abcdefghijklmnopqrstuvwxyz"));
  rest.remove_prefix(tag.name.size());
  const bool has_value = Take(rest, "=");
  if (has_value) tag.value = TakeValue(rest);
  tag.is_whole = Take(rest, ">");

  const bool is_long_name = tag.name == "color" || tag.name == "size";
  const bool is_letter = tag.name == "b" || tag.name == "i";
  // "a<b" is no cut tag.
  if (!is_long_name && !(is_letter && (tag.is_whole || tag.closes))) return std::nullopt;
  text = rest;
  return tag;
}

std::optional<float> ParseSize(std::string_view text) {
  float size = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
  // Written as !(size >= 1) so that NaN fails too. "21px" fails because the number must reach to
  // the end.
  if (error != std::errc() || end != text.data() + text.size() || !(size >= 1)) return std::nullopt;
  return std::min(size, kLargestTextSize);
}

/// The tags that are open. One with a bad value repeats what holds outside it, so that its closer does not
/// end the tag round it.
class OpenTags {
 public:
  void Apply(const Tag& tag) {
    // A tag without its ">" is taken out of the text but changes nothing.
    if (!tag.is_whole) return;
    if (tag.name == "color") {
      const std::optional<Color> color = Color::Parse(tag.value);
      Change(colors, tag, color ? color : Now().color);
    } else if (tag.name == "size") {
      Change(sizes, tag, ParseSize(tag.value).value_or(Now().size));
    } else {
      int& depth = tag.name == "b" ? bold : italic;
      // Stops at 0, or a stray "</b>" would cancel the "<b>" after it.
      depth = std::max(0, depth + (tag.closes ? -1 : 1));
    }
  }

  Emphasis Now() const {
    return {.color = colors.empty() ? std::nullopt : colors.back(),
            .size = sizes.empty() ? 0 : sizes.back(),
            .bold = bold > 0,
            .italic = italic > 0};
  }

 private:
  template <class T>
  static void Change(std::vector<T>& open, const Tag& tag, T value) {
    if (!tag.closes) {
      open.push_back(value);
    } else if (!open.empty()) {
      open.pop_back();
    }
  }

  std::vector<std::optional<Color>> colors;
  std::vector<float> sizes;
  int bold = 0;
  int italic = 0;
};

RichText Read(std::string_view text, bool with_tags) {
  // Place 0 is plain, so that characters before any tag have an emphasis to point to.
  RichText rich{.emphases = {Emphasis{}}};
  rich.characters.reserve(text.size());
  OpenTags open;
  bool tags_changed = false;
  while (!text.empty()) {
    if (const auto tag = with_tags && text.front() == '<' ? TakeTag(text) : std::nullopt) {
      open.Apply(*tag);
      tags_changed = true;
      continue;
    }
    // Compared with the last entry only: "a<b>b</b>c" gives plain, bold, plain, while "a<b></b>c"
    // adds nothing.
    if (tags_changed && open.Now() != rich.emphases.back()) rich.emphases.push_back(open.Now());
    tags_changed = false;
    const char32_t code = TakeCharacter(text);
    if (code != U'\r')
      rich.characters.push_back({code, static_cast<std::uint32_t>(rich.emphases.size() - 1)});
  }
  return rich;
}

}  // namespace

RichText ReadTags(std::string_view text) { return Read(text, true); }
RichText WithoutReadingTags(std::string_view text) { return Read(text, false); }

}  // namespace velumen
