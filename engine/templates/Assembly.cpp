/*
 * Turns a recipe, or a live tree, into new objects with components. Both ways fill the lists
 * `objects` and `made`, then share the same steps: `Read` fills links and attributes, `Build`
 * builds and activates. The whole tree has to stand before `Read`, since a link may point to an
 * object later in the file. `Check` goes as far as `Read` and then gathers faults instead of
 * building. Names are looked up among the recipe's nodes, and the node found is then turned into a
 * live object.
 */
#include "engine/templates/Assembly.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/templates/Link.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

void Put(Place& place, const RecipePlace& to) {
  place.SetAnchors(to.anchor_min, to.anchor_max);
  place.SetPivot(to.pivot);
  place.SetAnchored(to.anchored);
  place.SetSizeOffset(to.size_offset);
  place.SetScale(to.scale);
  place.SetAngle(to.angle);
}

/// The nearest in the file: among the names of its own file below it, then any below it, then its file's
/// others.
const RecipeNode* FindNode(const RecipeNode& from, int scope, std::string_view name) {
  const std::vector<RecipeNode>& nodes = from.recipe->nodes;
  const RecipeNode* of_other_file = nullptr;
  for (int i = from.index; i < from.end; ++i) {
    if (nodes[i].name != name) continue;
    if (nodes[i].scope == scope) return &nodes[i];
    // Under a foreign scope `from` itself doesn't count, or its own name would hide a namesake
    // below it.
    if (!of_other_file && i != from.index) of_other_file = &nodes[i];
  }
  if (of_other_file) return of_other_file;
  for (int above = from.parent; above >= 0; above = nodes[above].parent) {
    for (int i = above; i < nodes[above].end; ++i) {
      if (nodes[i].scope == scope && nodes[i].name == name) return &nodes[i];
    }
  }
  return nullptr;
}

/// A live tree has grown and shrunk since it was made, so a copy goes by the names on the way from one node
/// to the other, and among namesakes by their order.
Ref<Object> Follow(const RecipeNode& from, const RecipeNode& to, const Object& at) {
  const std::vector<RecipeNode>& nodes = from.recipe->nodes;
  if (&from == &to) return const_cast<Object*>(&at);
  if (to.index < from.index || to.index >= from.end) {
    // The root's range spans the whole recipe, so a node that misses its target has a parent
    // there. The live side climbs along, from the top of a copy into whatever the copy was put
    // below.
    return at.Parent() ? Follow(nodes[from.parent], to, *at.Parent()) : nullptr;
  }
  const Ref<Object> parent = Follow(from, nodes[to.parent], at);
  if (!parent) return nullptr;
  // For the third "cell" under one parent this gives 2, so the loop below passes two children of
  // that name and takes the next.
  auto namesakes = std::count_if(&nodes[to.parent], &to, [&to](const RecipeNode& node) {
    return node.parent == to.parent && node.name == to.name;
  });
  for (const Ref<Object>& child : parent->Children()) {
    if (child->name == to.name && namesakes-- == 0) return child;
  }
  return nullptr;
}

}  // namespace

Ref<Object> Assembly::Make(const Recipe& recipe, Object& parent) {
  Assembly assembly;
  assembly.MakeObjects(recipe, parent);
  assembly.Read();
  assembly.Build();
  return assembly.objects.front();
}

Ref<Object> Assembly::Copy(const Object& original, Object& parent) {
  Assembly assembly;
  assembly.is_copy = true;
  assembly.CopyObjects(original, parent, nullptr);
  assembly.Read();
  assembly.Build();
  return assembly.objects.front();
}

void Assembly::Check(const Recipe& recipe, const Templates::Checks& checks,
                     std::vector<std::string>& faults) {
  const Ref<Object> bench = Engine::Get().Kept()->AddChild("gallery");
  const Finally clear([&] { bench->Destroy(); });
  // An inner template is made below its outer one, whose operations it may call.
  const auto check = [&](auto& self, const Recipe& checked, Object& parent) -> void {
    Assembly assembly;
    assembly.checks = &checks;
    assembly.faults = &faults;
    assembly.MakeObjects(checked, parent);
    assembly.Read();
    // `Read` sets the marks that this looks at, so it goes first.
    assembly.CheckAttributes(checked);
    for (const Recipe::Inner& inner : checked.inner) self(self, *inner.recipe, *assembly.objects.front());
  };
  check(check, recipe, *bench);
}

void Assembly::MakeObjects(const Recipe& recipe, Object& parent) {
  objects.reserve(recipe.nodes.size());
  made.reserve(recipe.nodes.size());
  // Parents come before their children, so `objects[node.parent]` exists already, and each object
  // gets the index of its node, on which `FindObject` relies.
  for (const RecipeNode& node : recipe.nodes) {
    Object& object =
        *objects.emplace_back((node.parent < 0 ? parent : *objects[node.parent]).AddChild(node.name));
    Put(object.place, node.place);
    object.SetActive(node.active);
    for (const RecipePart& part : node.parts)
      Add(object, *part.kind, {{}, &node, &part, {}, node.index, node.end});
  }
}

void Assembly::CopyObjects(const Object& original, Object& parent, const Object* except) {
  const int index = static_cast<int>(objects.size());
  const std::size_t first_own = made.size();
  Object& object = *objects.emplace_back(parent.AddChild(original.name));
  const Place& place = original.place;
  Put(object.place, {place.AnchorMin(), place.AnchorMax(), place.Pivot(), place.Anchored(),
                     place.SizeOffset(), place.Scale(), place.Angle()});
  object.place.SetTurn(place.Turn());
  object.SetActive(original.IsSwitchedOn());
  for (const auto& held : original.components) {
    Component& component = *held;
    const ComponentClass* kind = ComponentClass::Find(typeid(component));
    if (!kind) continue;
    // Through the origin that `Add` stored, a copy reads its template's attributes again. It is
    // null for what code added, and `Read` passes that over.
    const RecipeNode* node = component.origin;
    const RecipePart* part = node ? &*std::ranges::find(node->parts, kind, &RecipePart::kind) : nullptr;
    Add(object, *kind, {{}, node, part, &component, index});
    made.back().component->enabled = component.enabled;
  }
  // The copy may be made below its original, and must not be copied in turn.
  if (!except) except = &object;
  for (const Ref<Object>& child : original.Children()) {
    if (&*child != except) CopyObjects(*child, object, except);
  }
  // Only now is `end` known: with two objects below the one at index 4 it is 7. Entries of
  // children lie behind the own ones, so the first other index ends the loop.
  for (std::size_t i = first_own; i < made.size() && made[i].index == index; ++i) {
    made[i].end = static_cast<int>(objects.size());
  }
}

void Assembly::Add(Object& to, const ComponentClass& kind, Made entry) {
  Component& component = to.Hold(kind.make(), kind.hooks);
  component.origin = entry.node;
  entry.component = &component;
  made.push_back(entry);
}

void Assembly::Read() {
  for (const Made& each : made) {
    if (!each.node) continue;
    Component& component = *each.component;
    Attributes attributes(*this, *each.node, *each.part, component);
    for (Field* field = component.fields; field; field = field->before) {
      if (field->fill) field->fill(*field, attributes);
    }
    // An exception ends the reading of this component only.
    try {
      component.ReadTemplate(attributes);
    } catch (const std::exception& error) { Complain(*each.node, error.what()); }
  }
}

void Assembly::Build() {
  for (const Made& each : made) Object::AskIfWanted(each.component);

  // Each object after all that is below it. Siblings, and the components of one object, keep their order.
  std::vector<const Made*> order;
  order.reserve(made.size());
  for (const Made& each : made) order.push_back(&each);
  // An outer object ends no earlier than those inside it, and at equal ends the higher index lies
  // deeper. With a root 0 to 3 and children 1 to 2 and 2 to 3, the keys (3, 0), (2, -1) and (3,
  // -2) give child 1, child 2, root. The address in `made` keeps the components of one object in
  // order.
  std::ranges::sort(order, {}, [](const Made* each) { return std::tuple(each->end, -each->index, each); });
  for (const Made* each : order) Object::BuildIfWanted(each->component);

  // Looks follow once the whole copy is built, and the components turn active last of all.
  for (const Made& each : made) {
    if (each.component && each.original) each.component->CopyLook(*each.original);
  }
  for (const Made& each : made) {
    if (each.component) each.component->SettleActive();
  }
}

void Assembly::CheckAttributes(const Recipe& recipe) {
  for (const RecipeNode& node : recipe.nodes) {
    const bool given = node.Find("given");
    for (const RecipeAttribute& attribute : node.attributes) {
      if (attribute.from_style || attribute.name == "given") continue;
      if (!attribute.was_read) Complain(node, Format("nothing here knows '{0}'", attribute.name));
      // Only a value that was read as numbers has `numbers`, so a text such as "#1" isn't taken
      // for a colour.
      if (attribute.numbers && attribute.value.starts_with('#') && !given) {
        Complain(node, Format("{0} wants a name in style.xml, or given=\"true\"", attribute.value));
      }
    }
  }
}

Ref<Object> Assembly::FindObject(const RecipeNode& from, int scope, const Object& at,
                                 std::string_view path) const {
  const RecipeNode* found = &from;
  while (found && !path.empty()) {
    const std::string_view name = path.substr(0, path.find('/'));
    path.remove_prefix(std::min(name.size() + 1, path.size()));
    const RecipeNode* above = std::exchange(found, FindNode(*found, scope, name));
    // `FindNode` also climbs, so from the second name on, a hit outside the object before it
    // counts as none.
    if (found && above != &from && (found->index < above->index || found->index >= above->end))
      found = nullptr;
  }
  if (!found) return nullptr;
  // The objects of a copy follow the live tree, so node indices don't fit them.
  return is_copy ? Follow(from, *found, at) : objects[found->index];
}

std::optional<Callback<>> Assembly::FindOperation(const Object& from, std::string_view call) {
  const std::string_view name = call.substr(0, call.find(' '));
  const std::string argument(Trim(call.substr(name.size())));
  for (const Object* at = &from; at; at = at->parent) {
    for (const auto& component : at->components) {
      for (Field* field = component->fields; field; field = field->before) {
        if (field->kind != Field::Kind::Operation || field->name != name) continue;
        const auto* operation = static_cast<const Operation*>(field);
        // If the nearest operation of that name wants a number and gets none, as in "Select two",
        // the search ends without looking further up.
        const std::optional<int> number = operation->takes_number ? TryParseInt(argument) : 0;
        if (!number) return std::nullopt;
        return Callback<>(component.get(), [=] { operation->call(*number, argument); });
      }
    }
  }
  return std::nullopt;
}

void Assembly::Complain(const RecipeNode& node, std::string_view what) {
  const std::string fault = Format("{0}: {1}", node.where, what);
  if (faults) {
    faults->push_back(fault);
  } else {
    log::Error(fault);
  }
}

}  // namespace velumen
