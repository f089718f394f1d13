/*
 * Turns the text of an XML file into a tree of `Element`s that no longer needs the parser's
 * document. `Parse` loads the text, then `Convert` walks it depth first and copies tags,
 * attributes and children, while one shared `Lines` gives each element its file and line. Other
 * code then looks up, replaces and takes out attributes by name.
 */
#include "engine/templates/Element.h"

#include <algorithm>
#include <pugixml.hpp>

#include "engine/templates/Templates.h"
#include "engine/values/Format.h"

namespace velumen {
namespace {

// Bounds the recursion of `Convert`. The root has depth 0, so an element at depth 64 still passes
// and one at 65 throws.
constexpr int kDeepest = 64;

/// Elements are met in the order of the file, so lines are counted only once.
class Lines {
 public:
  Lines(std::string_view xml, const std::string& file) : xml(xml), file(file) {}

  // Counts just the newlines since the last offset, so the line never goes back: an offset before
  // `counted` is clamped and gives the line already reached.
  std::string Where(std::ptrdiff_t offset) {
    const auto to = std::clamp<std::ptrdiff_t>(offset, counted, std::ssize(xml));
    line += std::count(xml.begin() + std::exchange(counted, to), xml.begin() + to, '\n');
    return Format("{0}:{1}", file, line);
  }

 private:
  std::string_view xml;
  const std::string& file;
  std::ptrdiff_t counted = 0;
  std::ptrdiff_t line = 1;
};

Element Convert(pugi::xml_node node, Lines& lines, int depth) {
  Element element{node.name(), lines.Where(node.offset_debug())};
  if (depth > kDeepest) throw TemplateError(element.where, "it is nested too deeply");
  for (const pugi::xml_attribute attribute : node.attributes()) {
    if (element.Find(attribute.name())) {
      throw TemplateError(element.where, Format("'{0}' is given twice", attribute.name()));
    }
    element.attributes.emplace_back(attribute.name(), attribute.value());
  }
  for (const pugi::xml_node child : node.children()) {
    // Comments and blank text don't get here, because `parse_default` drops them; other text,
    // CDATA too, is refused.
    if (child.type() != pugi::node_element)
      throw TemplateError(element.where, "text stands between its elements");
    element.children.push_back(Convert(child, lines, depth + 1));
  }
  return element;
}

}  // namespace

Element Element::Parse(std::string_view xml, const std::string& file) {
  Lines lines(xml, file);
  pugi::xml_document document;
  const auto result = document.load_buffer(xml.data(), xml.size(), pugi::parse_default, pugi::encoding_utf8);
  if (!result) throw TemplateError(lines.Where(result.offset), result.description());
  return Convert(document.document_element(), lines, 0);
}

const std::string* Element::Find(std::string_view name) const {
  for (const auto& [key, value] : attributes) {
    if (key == name) return &value;
  }
  return nullptr;
}

// A replaced attribute moves to the end of the list.
void Element::Set(std::string_view name, std::string value) {
  Remove(name);
  attributes.emplace_back(name, std::move(value));
}

void Element::Remove(std::string_view name) {
  std::erase_if(attributes, [name](const auto& attribute) { return attribute.first == name; });
}

}  // namespace velumen
