#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace velumen {

/// An element of an XML file, as it is written.
struct Element {
  std::string tag;
  std::string where;  ///< file and line
  std::vector<std::pair<std::string, std::string>> attributes;
  std::vector<Element> children;

  /// Throws `TemplateError`.
  static Element Parse(std::string_view xml, const std::string& file);

  /// Null if it has none of that name.
  const std::string* Find(std::string_view name) const;
  /// Takes the place of one of the same name.
  void Set(std::string_view name, std::string value);
  void Remove(std::string_view name);
};

}  // namespace velumen
