/*
 * Turns a template file into a flat recipe. `Write` first expands the elements into a tree of
 * `Written`: it resolves parameters, puts the contents of other files in place of the elements
 * that name them, and moves the children of such a use into its slot. `Flatten` then lays that
 * tree out with parents before children, merges styles in, and makes a recipe of its own for each
 * inner template. Scopes keep the files apart: each use of a file gets a new number, the outermost
 * being 0.
 */
#include "engine/templates/Compile.h"

#include <algorithm>
#include <set>

#include "engine/templates/ReadPlace.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Templates.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"

namespace velumen {
namespace {

constexpr std::string_view kTall = "tall.";
// Files can multiply without standing in themselves: if each names the next twice, the twelfth
// level brings the sum to 8190 uses.
constexpr int kMostUses = 5000;

/// An element in which no other template is named any more.
struct Written {
  Element own;  // without its children
  int scope = 0;
  std::vector<RecipePart> parts;
  std::vector<Written> children;
};

/// One use of one file.
struct Use {
  std::string_view file;
  int scope;
  const Element& arguments;
  const Use* outer;
  std::set<std::string, std::less<>> parameters;  // those that the file asks for
};

class Compiler {
 public:
  Compiler(Templates& templates, bool tall) : templates(templates), tall(tall) {}

  std::unique_ptr<Recipe> Compile(std::string_view name) {
    const Element* file = templates.FindFile(name);
    if (!file) throw TemplateError(name, "there is no such template");
    const Element no_arguments;
    Use use{name, 0, no_arguments, nullptr};
    Written root = WriteRoot(*file, use);
    if (!root.own.Find("name")) root.own.Set("name", std::string(name));
    return Flatten(root);
  }

 private:
  /// "$text" is what the user of the file says for `text`; "$text|OK" has a default. None: it says nothing.
  static std::optional<std::string> Resolve(const std::string& value, Use& use) {
    if (!value.starts_with('$')) return value;
    // For "$text|OK" the bar is at 5, the parameter is "text" and the default "OK". Without a bar,
    // its place is the end of the value, and there is no default.
    const std::size_t bar = std::min(value.find('|'), value.size());
    const std::string parameter = value.substr(1, bar - 1);
    use.parameters.insert(parameter);
    if (const std::string* given = use.arguments.Find(parameter)) return *given;
    return bar < value.size() ? std::optional(value.substr(bar + 1)) : std::nullopt;
  }

  Element OwnAttributes(const Element& element, Use& use) const {
    Element own{element.tag, element.where};
    // Plain attributes go first, so that a "tall." one replaces its plain namesake wherever it
    // stands in the element. Both kinds are resolved whatever `tall` is, which notes their
    // parameters.
    for (const bool for_tall : {false, true}) {
      for (const auto& [name, value] : element.attributes) {
        if (name.starts_with(kTall) != for_tall) continue;
        auto resolved = Resolve(value, use);
        if (resolved && (tall || !for_tall)) own.Set(name.substr(for_tall ? kTall.size() : 0), *resolved);
      }
    }
    return own;
  }

  static bool IsWanted(const Element& element, Use& use) {
    const std::string* condition = element.Find("if");
    // A parameter without a value counts as "false", and any other word than that keeps the
    // element.
    return !condition || Resolve(*condition, use).value_or("false") != "false";
  }

  /// What is left out still has parameters, and they are not meant for the root.
  static void NoteParameters(const Element& element, Use& use) {
    for (const auto& [name, value] : element.attributes) Resolve(value, use);
    for (const Element& child : element.children) NoteParameters(child, use);
  }

  static RecipePart PartNamed(std::string_view name, const Element& element, const Use& use) {
    const ComponentClass* kind = ComponentClass::Find(name);
    if (!kind)
      throw TemplateError(element.where, Format("'{0}' is no template and no registered class", name));
    return {kind, use.scope};
  }

  Written WriteRoot(const Element& file, Use& use) {
    NoteParameters(file, use);
    return Write(file, use);
  }

  Written Write(const Element& element, Use& use) {
    Element own = OwnAttributes(element, use);
    const std::string with = own.Find("with") ? *own.Find("with") : "";
    // These two are spent here, or they would pass on as arguments or attributes.
    own.Remove("with");
    own.Remove("if");

    // Inside a file its own name means the class.
    const Element* file = element.tag == use.file ? nullptr : templates.FindFile(element.tag);
    Written written = file ? WriteUse(*file, own, use) : Written{std::move(own), use.scope};
    for (const std::string_view name : Words(with)) written.parts.push_back(PartNamed(name, element, use));
    if (!file && element.tag != "Object" && element.tag != "Template") {
      written.parts.push_back(PartNamed(element.tag, element, use));
    }

    Written* slot = file ? FindSlot(written) : nullptr;
    // A filled slot loses its mark, so that the file around this one doesn't find it in place of
    // its own. The pointer holds because children are added below the slot, not beside it.
    if (slot) slot->own.Remove("slot");
    for (const Element& child : element.children) {
      if (IsWanted(child, use)) (slot ? *slot : written).children.push_back(Write(child, use));
    }
    return written;
  }

  Written WriteUse(const Element& file, const Element& arguments, const Use& outer) {
    // Catches circles through other files, as when one file names a second and that one names the
    // first.
    for (const Use* above = &outer; above; above = above->outer) {
      if (above->file == arguments.tag)
        throw TemplateError(arguments.where, "a template can't stand in itself");
    }
    if (++uses > kMostUses) throw TemplateError(arguments.where, "too many templates stand in this one");
    Use use{arguments.tag, uses, arguments, &outer};
    Written root = WriteRoot(file, use);
    for (const auto& [name, value] : arguments.attributes) {
      // What the file asks for is filled in where it asks; the rest goes to its root and replaces
      // what stood there. If a file asks for `text` only, width="40" lands on the root.
      if (!use.parameters.contains(name)) root.own.Set(name, value);
    }
    root.own.where = arguments.where;
    // A name given by the user belongs to the user's file, so links there can find the root under
    // it.
    if (arguments.Find("name")) root.scope = outer.scope;
    return root;
  }

  static Written* FindSlot(Written& written) {
    for (Written& child : written.children) {
      // Children go first, so a slot further in wins over one around it.
      if (Written* slot = FindSlot(child)) return slot;
    }
    return written.own.Find("slot") ? &written : nullptr;
  }

  std::unique_ptr<Recipe> Flatten(const Written& root) {
    auto recipe = std::make_unique<Recipe>();
    Flatten(root, -1, *recipe);
    return recipe;
  }

  void Flatten(const Written& written, int parent, Recipe& recipe) {
    const int index = static_cast<int>(recipe.nodes.size());
    RecipeNode& node = recipe.nodes.emplace_back(NodeOf(written));
    node.recipe = &recipe;
    node.index = index;
    node.parent = parent;
    for (const Written& child : written.children) {
      if (child.own.tag != "Template") {
        Flatten(child, index, recipe);
        continue;
      }
      const std::string* name = child.own.Find("name");
      if (!name || child.children.size() != 1) {
        throw TemplateError(child.own.where, "a <Template> has a name and one element in it");
      }
      recipe.inner.push_back({*name, child.scope, index, Flatten(child.children[0])});
    }
    // The recursion may have moved the nodes in memory, so `node` can't be used here any more.
    // `end` is one behind the last node below this one.
    recipe.nodes[index].end = static_cast<int>(recipe.nodes.size());
  }

  RecipeNode NodeOf(const Written& written) {
    const Element& own = written.own;
    const Style& style = templates.GetStyle();
    Element all{own.tag, own.where};
    if (const std::string* names = own.Find("style")) {
      for (const std::string_view name : Words(*names)) {
        const Element* found = style.Find(name);
        if (!found) throw TemplateError(own.where, Format("there is no style '{0}'", name));
        // Later styles replace earlier ones, and the element's own attributes, set afterwards,
        // replace both: size 20 from a style and 24 from the element give 24.
        for (const auto& [key, value] : found->attributes) all.Set(key, value);
      }
    }
    for (const auto& [key, value] : own.attributes) all.Set(key, value);

    RecipeNode node{.scope = written.scope, .where = own.where, .parts = written.parts};
    if (const std::string* name = all.Find("name")) node.name = *name;
    if (const std::string* active = all.Find("active")) node.active = *active != "false";
    node.place = TakePlace(all, style);
    for (const char* taken : {"name", "active", "style", "slot"}) all.Remove(taken);
    // The last value marks what came from a style alone, which `CheckAttributes` passes over.
    for (auto& [key, value] : all.attributes)
      node.attributes.push_back({key, std::move(value), !own.Find(key)});
    return node;
  }

  Templates& templates;
  const bool tall;
  int uses = 0;
};

}  // namespace

const RecipeAttribute* RecipeNode::Find(std::string_view attribute) const {
  for (const RecipeAttribute& each : attributes) {
    if (each.name == attribute) return &each;
  }
  return nullptr;
}

std::unique_ptr<Recipe> Compile(Templates& templates, std::string_view name, bool tall) {
  return Compiler(templates, tall).Compile(name);
}

}  // namespace velumen
