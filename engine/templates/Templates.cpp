/*
 * Finds the .xml templates of the tree by name, turns them into recipes on demand, and hands those
 * to `Template` to build objects from. A request for a recipe goes through three stores: a lookup
 * by name for each shape of screen, then `Compile`, which is given this object and so can ask
 * `FindFile` and `GetStyle` for what it needs. `Define` and `Reload` empty the lookups but leave
 * the compiled recipes in `recipes`, so pointers that were given out before stay good.
 */
#include "engine/templates/Templates.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Root.h"
#include "engine/draw/Screen.h"
#include "engine/templates/Assembly.h"
#include "engine/templates/Compile.h"
#include "engine/templates/Template.h"

namespace velumen {
namespace {

constexpr std::string_view kStyle = "style";

using Paths = std::map<std::string, std::string, std::less<>>;

// Walks the three folders and maps each file's stem to its path below the root, so
// "game/shop/Card.xml" is found as "Card". Folders don't count in the name, which is why a second
// file with the same stem throws.
Paths FindPaths() {
  Paths paths;
  const std::size_t root = FromRoot("").size();
  for (const char* room : {"engine", "game", "app"}) {
    // With an error code in hand, a folder that does not exist gives an empty walk instead of an
    // exception.
    std::error_code no_such_room;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(FromRoot(room), no_such_room)) {
      if (entry.path().extension() != ".xml") continue;
      const std::string path = entry.path().string().substr(root);
      const auto [there, added] = paths.emplace(entry.path().stem(), path);
      if (!added) throw TemplateError(path, "it has the same name as " + there->second);
    }
  }
  return paths;
}

/// From the root of the tree, by the name of the template.
const Paths& AllPaths() {
  // Scanned once in a process: `Reload` reads known files anew but does not find files added
  // since. If the scan throws, the next call scans again.
  static const Paths paths = FindPaths();
  return paths;
}

}  // namespace

Templates::Templates() = default;
Templates::~Templates() = default;

std::vector<std::string> Templates::Names() {
  std::vector<std::string> names;
  for (const auto& [name, path] : AllPaths()) {
    if (name != kStyle && path.find("/pieces/") == path.npos) names.push_back(name);
  }
  return names;
}

// What `Define` put into `files` is met first and so hides a file of the same name. The pointer
// holds until `Reload` clears the map; adding other entries does not move it.
const Element* Templates::FindFile(std::string_view name) {
  if (const auto read = files.find(name); read != files.end()) return &read->second;
  const auto path = AllPaths().find(name);
  if (path == AllPaths().end()) return nullptr;
  std::ostringstream xml;
  xml << std::ifstream(FromRoot(path->second)).rdbuf();
  return &files.emplace(name, Element::Parse(xml.str(), path->second)).first->second;
}

const Style& Templates::GetStyle() {
  if (!style) {
    const Element* file = FindFile(kStyle);
    style = file ? Style(*file) : Style();
  }
  return *style;
}

const Recipe& Templates::Get(std::string_view name, bool tall) {
  auto& known = by_name[tall];
  if (const auto found = known.find(name); found != known.end()) return *found->second;
  // The recipe is owned through a pointer, so it stays in place when the vector grows. If
  // `Compile` throws, nothing is remembered and the next call compiles again.
  recipes.push_back(Compile(*this, name, tall));
  return *known.emplace(name, recipes.back().get()).first->second;
}

const Recipe& Templates::Get(std::string_view name) { return Get(name, Service<Screen>().IsTall()); }

void Templates::Define(std::string name, std::string_view xml) {
  // Parsed before the entry is made, so XML that throws leaves `files` as it was.
  files[name] = Element::Parse(xml, name);
  if (name == kStyle) style.reset();
  // Forgets the other names too, since a recipe may have been compiled with the help of this file.
  for (auto& known : by_name) known.clear();
}

// Also drops what `Define` added, as that lives in `files` alone.
void Templates::Reload() {
  files.clear();
  style.reset();
  for (auto& known : by_name) known.clear();
}

std::vector<std::string> Templates::FindFaults(std::string_view name, const Checks& checks) {
  std::vector<std::string> faults;
  try {
    // An exception ends the check for both shapes: if the normal one throws, the tall one is not
    // tried, and the message joins the faults found so far.
    for (const bool tall : {false, true}) Assembly::Check(Get(name, tall), checks, faults);
  } catch (const std::exception& error) { faults.push_back(error.what()); }
  // A fault that both shapes share is listed once. `unique` drops only equal neighbours, so the
  // sort must come first.
  std::ranges::sort(faults);
  faults.erase(std::ranges::unique(faults).begin(), faults.end());
  return faults;
}

// For "game::Card" the last colon is at 5, so the name starts at 6: "Card". Without a colon,
// `rfind` gives `npos`, and adding 1 wraps to 0, which keeps the whole name.
Template Template::Named(std::string_view name) {
  // The template of a class in an inner namespace has the class's bare name.
  return Template(&Service<Templates>().Get(name.substr(name.rfind(':') + 1)));
}

Ref<Object> Template::Make(const Ref<Object>& parent) const {
  if (!recipe) throw GoneError(typeid(Template));
  return Assembly::Make(*recipe, *parent);
}

void Template::ReportWrongRoot(const Object& root, const std::type_info& wanted) {
  log::Error("there is no " + TypeName(wanted) + " on the root of '" + root.Path() + "'");
}

Ref<Object> Copy(const Object& original, const Ref<Object>& parent) {
  return Assembly::Copy(original, *parent);
}

}  // namespace velumen
