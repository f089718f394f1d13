#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/templates/Element.h"
#include "engine/templates/Style.h"

namespace velumen {

struct Recipe;

class TemplateError : public std::runtime_error {
 public:
  TemplateError(std::string_view where, std::string_view what)
      : runtime_error(std::string(where) + ": " + std::string(what)) {}
};

/// All .xml files of the tree, each read when it is first wanted. Features use Template.h and Link.h.
class Templates {
 public:
  Templates();
  ~Templates();

  /// Of all templates that can stand by themselves. Those in a folder `pieces` need one round them.
  static std::vector<std::string> Names();

  /// Throws `TemplateError`. On a tall screen, attributes that begin with "tall." take the place of the
  /// others.
  const Recipe& Get(std::string_view name, bool tall);
  /// For the screen as it is now.
  const Recipe& Get(std::string_view name);
  const Style& GetStyle();
  /// Null if there is no such file.
  const Element* FindFile(std::string_view name);

  /// A template, or with the name "style" the style, that stands in no file: for tests.
  void Define(std::string name, std::string_view xml);
  /// What is made from now on comes from the files as they are now.
  void Reload();

  /// What the gallery asks about each template's text keys and picture names.
  struct Checks {
    std::function<bool(std::string_view key)> has_text;
    std::function<bool(std::string_view name)> has_picture;
  };
  /// Opens a template for both shapes of screen, without building its components, and gives its faults:
  /// unfilled links, unknown operations and attributes, missing texts and pictures, colours that have no
  /// name.
  std::vector<std::string> FindFaults(std::string_view name, const Checks& checks);

 private:
  std::map<std::string, Element, std::less<>> files;
  std::map<std::string, const Recipe*, std::less<>> by_name[2];  // normal, tall
  std::vector<std::unique_ptr<Recipe>> recipes;  // also those of before a reload: objects know them
  std::optional<Style> style;
};

}  // namespace velumen
