#include "sample/painter/Stencil.h"

#include <cmath>
#include <cstring>

#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/values/Strings.h"
#include "sample/Sources.h"

namespace velumen::sample {
namespace {

/// So much of the way from one "#RRGGBB" to another.
std::string Mix(const std::string& from, const std::string& to, double share) {
  std::string mixed = "#";
  for (int at : {1, 3, 5}) {
    const int a = std::stoi(from.substr(at, 2), nullptr, 16), b = std::stoi(to.substr(at, 2), nullptr, 16);
    mixed += fmt::format("{:02X}", std::lrint(a * (1 - share) + b * share));
  }
  return mixed;
}

/// The side in shade of hair and cloth, and the lips, follow their source unless they are given.
void AddShades(Parameters& parameters, const std::string& head) {
  constexpr struct {
    const char *source, *shade, *towards;
    double share;
  } shades[] = {{"hair", "hair2", "#260E38", .17},
                {"cloth", "cloth2", "#260E38", .35},
                {"skin", "lips", "#9C2F3A", .72}};
  for (const auto& [source, shade, towards, share] : shades) {
    if (!parameters.contains(source) || head.find(fmt::format("<!ENTITY {} ", shade)) == head.npos) continue;
    parameters.emplace(shade, Mix(parameters[source], towards, share));
  }
}

std::string Escaped(std::string text) {
  for (auto [sign, code] : {std::pair{"&", "&amp;"}, {"<", "&lt;"}, {"\"", "&quot;"}, {"%", "&#37;"}}) {
    text = ReplaceAll(text, sign, code);
  }
  return text;
}

bool HasChinese(const std::string& text) {
  constexpr const char* first_bytes = "\xE4\xE5\xE6\xE7\xE8\xE9";
  return std::strpbrk(text.c_str(), first_bytes) != nullptr;
}

/// A picture inside another is drawn at its own size and then stretched, so a small one is given a larger.
std::string AsAddress(const Recipe& recipe, Language language) {
  constexpr int kLeastWidth = 200;
  std::string svg = Stencil(recipe, language).Text();
  if (recipe.width < kLeastWidth) {
    svg.insert(
        svg.find("<svg ") + std::strlen("<svg "),
        fmt::format(R"(width="{}" height="{}" )", kLeastWidth, kLeastWidth * recipe.height / recipe.width));
  }
  return "data:image/svg+xml;base64," + ToBase64(svg);
}

}  // namespace

Stencil::Stencil(const Recipe& recipe, Language language)
    : traditional(ReadSource(recipe.svg)), language(language), width(recipe.width), height(recipe.height) {
  std::string head = traditional.substr(0, traditional.find("<svg "));
  const std::size_t head_size = head.size();
  Parameters given = recipe.parameters;
  AddShades(given, head);

  constexpr std::string_view mark = "<!ENTITY ";
  for (auto at = head.find(mark); at != head.npos; at = head.find(mark, at + 1)) {
    const auto name_at = at + mark.size(), value_at = head.find('"', at) + 1;
    const auto length = head.find('"', value_at) - value_at;
    const std::string name = head.substr(name_at, head.find(' ', name_at) - name_at);
    const std::string value = given.contains(name) ? Escaped(given[name]) : head.substr(value_at, length);
    head.replace(value_at, length, value);
    entities[name] = value;
  }
  traditional.replace(0, head_size, head);

  // Other pictures are taken in whole, so that the key changes with them.
  constexpr std::string_view link = "picture:";
  for (auto at = traditional.find("href=\"picture:"); at != traditional.npos;
       at = traditional.find("href=\"picture:", at)) {
    at = traditional.find(link, at);
    const auto length = traditional.find('"', at) - at;
    const std::string name = Resolve(traditional.substr(at + link.size(), length - link.size()));
    traditional.replace(at, length, AsAddress(FindRecipe(name).value(), language));
  }
  if (language == Language::Simplified && !HasChinese(traditional)) this->language = Language::Traditional;
}

std::string Stencil::Text() const {
  if (language == Language::Traditional) return traditional;
  return ReplaceAll(Translate(traditional, language), "CJK TC", "CJK SC");
}

std::string Stencil::Key() const {
  return fmt::format("{} {}x{} {}", ToHex(Sha256(traditional)), width, height, static_cast<int>(language));
}

std::string Stencil::Resolve(std::string text) const {
  constexpr int deepest = 3;  // an entity may name others
  for (int depth = 0; depth < deepest && Contains(text, "&"); ++depth) {
    for (const auto& [name, value] : entities) text = ReplaceAll(text, "&" + name + ";", value);
  }
  return text;
}

}  // namespace velumen::sample
