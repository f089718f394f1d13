#pragma once

#include <memory>
#include <string_view>
#include <typeinfo>

#include "engine/objects/Component.h"

namespace velumen {

/// A class of component that templates can name.
struct ComponentClass {
  std::unique_ptr<Component> (*make)();
  Component::Hooks hooks;

  template <class T>
  static ComponentClass Of() {
    return {[]() -> std::unique_ptr<Component> { return std::make_unique<T>(); }, Component::HooksOf<T>()};
  }

  static void Add(const std::type_info& type, ComponentClass added);
  /// Null if there is none.
  static const ComponentClass* Find(std::string_view name);
  static const ComponentClass* Find(const std::type_info& type);
};

/// Lets templates use these classes by their names. One line in the class's .cpp:
///
///     const Registered<ShopWindow, ShopCell> registered;
template <class... Classes>
struct Registered {
  Registered() { (ComponentClass::Add(typeid(Classes), ComponentClass::Of<Classes>()), ...); }
};

}  // namespace velumen
