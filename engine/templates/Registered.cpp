/*
 * Keeps the table from bare class names to the means of making each component. `Registered`
 * objects fill it through `Add`, and lookups by name or by type share the same key.
 */
#include "engine/templates/Registered.h"

#include <map>
#include <stdexcept>
#include <string>

#include "engine/base/TypeName.h"

namespace velumen {
namespace {

/// Filled before `main`, and only read from then on.
auto& Classes() {
  // Local to the function, so that it exists whenever the first `Registered` constructor runs,
  // whatever the order of the files.
  static std::map<std::string, ComponentClass, std::less<>> classes;
  return classes;
}

std::string BareName(const std::type_info& type) {
  const std::string name = TypeName(type);
  // "a::Knob" becomes "Knob"; without a colon, `npos + 1` wraps to 0 and the whole name stays.
  // Classes of equal name in two namespaces therefore collide in `Add`.
  return name.substr(name.rfind(':') + 1);
}

}  // namespace

void ComponentClass::Add(const std::type_info& type, ComponentClass added) {
  if (!Classes().emplace(BareName(type), added).second) {
    throw std::logic_error("two classes are registered as " + BareName(type));
  }
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
  const auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : &found->second;
}

const ComponentClass* ComponentClass::Find(const std::type_info& type) { return Find(BareName(type)); }

}  // namespace velumen
