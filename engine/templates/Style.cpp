/*
 * Reads the style file into two tables, named numbers and named sets of attributes, and resolves
 * texts against them. The constructor goes through the file once from top to bottom and uses its
 * own lookups on what it has read so far, so an entry can refer only to earlier ones.
 */
#include "engine/templates/Style.h"

#include "engine/Engine.h"
#include "engine/templates/Templates.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace velumen {

Style::Style(const Element& file) {
  for (const Element& entry : file.children) {
    if (entry.tag == "Values") {
      for (const auto& [name, text] : entry.attributes) {
        const auto numbers = Numbers(text);
        if (!numbers || !values.emplace(name, *numbers).second) {
          throw TemplateError(entry.where, Format("'{0}' is no value, or is given twice", name));
        }
      }
      continue;
    }
    const std::string* name = entry.Find("name");
    const std::string* like = entry.Find("like");
    if (entry.tag != "Style" || !name || Find(*name) || (like && !Find(*like))) {
      throw TemplateError(entry.where, "a <Style> has a name of its own, and may be `like` one above it");
    }
    // A copy of the other style, whose attributes are then replaced one by one by those given
    // here. "name" and "like" are left out, as they are not part of the look.
    Element style = like ? *Find(*like) : Element{};
    for (const auto& [key, value] : entry.attributes) {
      if (key != "name" && key != "like") style.Set(key, value);
    }
    styles.emplace(*name, std::move(style));
  }
}

// Tries each word as a number, then a colour, then a name. With gap="16", "-gap 2" gives -16 and
// 2. One unknown word voids the whole text, while an empty text gives an empty list, not none.
std::optional<std::vector<float>> Style::Numbers(std::string_view text) const {
  std::vector<float> numbers;
  for (const std::string_view word : Words(text)) {
    const bool minus = word.starts_with('-');
    if (const auto number = TryParseFloat(word)) {
      numbers.push_back(*number);
    } else if (const auto color = Color::Parse(word)) {
      numbers.insert(numbers.end(), {color->r, color->g, color->b, color->a});
    } else if (const auto named = values.find(word.substr(minus)); named != values.end()) {
      for (const float value : named->second) numbers.push_back(minus ? -value : value);
    } else {
      return std::nullopt;
    }
  }
  return numbers;
}

const Element* Style::Find(std::string_view style) const {
  const auto found = styles.find(style);
  return found == styles.end() ? nullptr : &found->second;
}

Color StyleColor(std::string_view name) {
  const auto parts = Service<Templates>().GetStyle().Numbers(name);
  // A name that stands for a single number, such as a gap, is refused here too.
  if (!parts || parts->size() != 4)
    throw TemplateError("style.xml", Format("there is no colour '{0}'", name));
  return {(*parts)[0], (*parts)[1], (*parts)[2], (*parts)[3]};
}

}  // namespace velumen
