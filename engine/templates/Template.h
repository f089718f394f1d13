#pragma once

#include <string_view>

#include "engine/base/TypeName.h"
#include "engine/objects/Object.h"

namespace velumen {

struct Recipe;

/// A tree of objects as an .xml file describes it, ready to be made any number of times. docs/templates.md
/// says how to write one.
class Template {
 public:
  Template() = default;
  explicit Template(const Recipe* recipe) : recipe(recipe) {}
  /// By the name of its file, without folder and ".xml". Throws if there is none or it is damaged.
  static Template Named(std::string_view name);

  explicit operator bool() const { return recipe; }

  /// Makes it as the last child of `parent`. All its components are built, the inner ones first, and then
  /// enabled.
  Ref<Object> Make(const Ref<Object>& parent) const;
  /// The same; gives the component on its root. A root without one is an error, and gives none.
  template <class T>
  Ref<T> Make(const Ref<Object>& parent) const {
    const Ref<Object> root = Make(parent);
    const Ref<T> made = root ? root->Find<T>() : nullptr;
    if (root && !made) ReportWrongRoot(*root, typeid(T));
    return made;
  }

 protected:
  static void ReportWrongRoot(const Object& root, const std::type_info& wanted);

  const Recipe* recipe = nullptr;
};

inline Ref<Object> Instantiate(std::string_view name, const Ref<Object>& parent) {
  return Template::Named(name).Make(parent);
}

template <class T>
Ref<T> Instantiate(std::string_view name, const Ref<Object>& parent) {
  return Template::Named(name).Make<T>(parent);
}

/// The template that has the name of its class: `Instantiate<ShopWindow>(canvas)`.
template <class T>
Ref<T> Instantiate(const Ref<Object>& parent) {
  return Instantiate<T>(TypeName(typeid(T)), parent);
}

/// A copy of a live object with all below it: what its template gave it, its places and switches as they are
/// now, and what its components show (`CopyLook`). What code has bound to its events stays behind, and so do
/// components of classes that are not registered.
Ref<Object> Copy(const Object& original, const Ref<Object>& parent);

}  // namespace velumen
