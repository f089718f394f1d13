#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"
#include "engine/templates/Element.h"

namespace velumen {

/// The names that templates use in place of numbers and colours, and the sets of attributes that `style="…"`
/// stands for. They come from the one file named style.xml.
class Style {
 public:
  Style() = default;
  explicit Style(const Element& file);

  /// Numbers, names and colours between blanks. A name may have a minus before it; a colour counts as four.
  std::optional<std::vector<float>> Numbers(std::string_view text) const;
  /// Null if there is none of that name.
  const Element* Find(std::string_view style) const;

 private:
  std::map<std::string, std::vector<float>, std::less<>> values;
  std::map<std::string, Element, std::less<>> styles;
};

/// For code that changes the look of something: `StyleColor("coral")`. Throws if there is no such name.
Color StyleColor(std::string_view name);

}  // namespace velumen
