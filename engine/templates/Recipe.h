#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Vec2.h"

namespace velumen {

struct ComponentClass;

struct RecipeAttribute {
  std::string name;
  std::string value;
  bool from_style = false;
  // Filled at the first reading, so that the thousandth cell parses nothing.
  mutable std::optional<std::vector<float>> numbers;
  mutable bool was_read = false;
};

struct RecipePart {
  const ComponentClass* kind;
  int scope;  ///< see `RecipeNode::scope`
};

struct RecipePlace {
  Vec2 anchor_min{0.5f, 0.5f};
  Vec2 anchor_max{0.5f, 0.5f};
  Vec2 pivot{0.5f, 0.5f};
  Vec2 anchored;
  Vec2 size_offset;
  Vec2 scale{1, 1};
  float angle = 0;
};

struct Recipe;

/// One element of a template.
struct RecipeNode {
  std::string name;
  /// Which use of which file gave it its name. A link looks among the names of its own file first, so a
  /// window's "title" is not the one inside a button that it uses.
  int scope = 0;
  std::string where;  ///< "game/ui/Tab.xml:3"
  RecipePlace place;
  bool active = true;
  std::vector<RecipePart> parts;
  std::vector<RecipeAttribute> attributes;

  const Recipe* recipe = nullptr;
  int index = 0;
  int parent = -1;
  int end = 0;  ///< behind the last node below it

  const RecipeAttribute* Find(std::string_view attribute) const;
};

/// A template with all that it takes from others and from the style file written out.
struct Recipe {
  std::vector<RecipeNode> nodes;  ///< each before those below it

  /// A `<Template>` inside it.
  struct Inner {
    std::string name;
    int scope;
    int parent;  ///< the node that it stands in
    std::unique_ptr<Recipe> recipe;
  };
  std::vector<Inner> inner;
};

}  // namespace velumen
