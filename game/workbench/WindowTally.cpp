#include "game/workbench/WindowTally.h"

#include <fmt/format.h>

#include "engine/Engine.h"
#include "engine/base/TypeName.h"
#include "engine/templates/Templates.h"

namespace velumen {
namespace {

bool IsPlayersWindow(const std::string& name) {
  const std::string& root = Service<Templates>().FindFile(name)->tag;
  if (root == "DebugWindow" || name.find("Debug") != name.npos || name.ends_with("Showing")) return false;
  return root == "WindowFrame" || root == "NoticeFrame" || name.ends_with("Win") ||
         name.ends_with("Window") || name.ends_with("WindowController") || name.ends_with("Popup");
}

}  // namespace

void WindowTally::Look() {
  if (windows == 0) {
    for (const std::string& name : Templates::Names()) {
      if (IsPlayersWindow(name)) unseen.insert(name);
    }
    windows = unseen.size();
  }
  LookBelow(Engine::Get().Top());
}

void WindowTally::LookBelow(const Object& object) {
  if (!object.IsActive()) return;
  unseen.erase(object.name);
  // One that stands inside another template has another name there, but its class tells.
  object.EachComponent([this](const Component& component) {
    if (!classes_seen.insert(&typeid(component)).second) return;
    const std::string name = TypeName(typeid(component));
    unseen.erase(name.substr(name.rfind(':') + 1));
  });
  object.EachChild([this](const Object& child) { LookBelow(child); });
}

std::string WindowTally::Report() const {
  return fmt::format("{} of {} windows\nNot opened: {}", windows - unseen.size(), windows,
                     fmt::join(unseen, " "));
}

}  // namespace velumen
