#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Object.h"
#include "engine/templates/Recipe.h"
#include "engine/templates/Templates.h"

namespace velumen {

/// The making of one tree of objects, from a template or as a copy. It goes in steps, each for all
/// components: make, fill links and read, build (the inner ones first), enable.
class Assembly {
 public:
  static Ref<Object> Make(const Recipe& recipe, Object& parent);
  static Ref<Object> Copy(const Object& original, Object& parent);
  /// Stops before anything is built, and adds what was wrong to `faults`.
  static void Check(const Recipe& recipe, const Templates::Checks& checks, std::vector<std::string>& faults);

  // For `Attributes`:

  /// The object of this name that a component of `from`, which stands on `at`, means.
  Ref<Object> FindObject(const RecipeNode& from, int scope, const Object& at, std::string_view path) const;
  static std::optional<Callback<>> FindOperation(const Object& from, std::string_view call);
  void Complain(const RecipeNode& node, std::string_view what);

  const Templates::Checks* checks = nullptr;

 private:
  struct Made {
    Ref<Component> component;
    const RecipeNode* node;  // null in a copy of what code added
    const RecipePart* part;
    Ref<Component> original;
    int index;  // of its object
    int end;    // behind the last object below that
  };

  void MakeObjects(const Recipe& recipe, Object& parent);
  void CopyObjects(const Object& original, Object& parent, const Object* except);
  void Add(Object& to, const ComponentClass& kind, Made entry);
  void Read();
  void Build();
  void CheckAttributes(const Recipe& recipe);

  std::vector<Ref<Object>> objects;  // of a template: by the index of their node
  std::vector<Made> made;
  bool is_copy = false;
  std::vector<std::string>* faults = nullptr;
};

}  // namespace velumen
