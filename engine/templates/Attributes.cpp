/*
 * Gives a component the attributes of its template node as typed values. The reads go through
 * `Text` or `Numbers`, which find the attribute and mark it as read; `Assembly::CheckAttributes`
 * later reports those without a mark. `Numbers` also keeps what it parsed in the recipe, so the
 * next object made from it needn't parse again. Objects, operations and templates are found by
 * name, with scopes telling apart the names of different files.
 */
#include "engine/templates/Attributes.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/templates/Assembly.h"
#include "engine/values/Format.h"
#include "engine/values/Numbers.h"
#include "engine/values/Strings.h"

namespace velumen {

void Attributes::Complain(std::string_view what) const { assembly.Complain(node, what); }

std::optional<std::string_view> Attributes::Text(std::string_view name) {
  const RecipeAttribute* attribute = node.Find(name);
  if (!attribute) return std::nullopt;
  attribute->was_read = true;
  return attribute->value;
}

std::optional<std::span<const float>> Attributes::Numbers(std::string_view name,
                                                          std::initializer_list<std::size_t> counts) {
  const RecipeAttribute* attribute = node.Find(name);
  if (!attribute) return std::nullopt;
  attribute->was_read = true;
  auto& numbers = attribute->numbers;
  if (!numbers) numbers = Service<Templates>().GetStyle().Numbers(attribute->value);
  // An empty `counts` means that any number of them will do. The span points into the attribute's
  // own numbers, so nothing is copied.
  if (numbers && (counts.size() == 0 || std::ranges::count(counts, numbers->size()))) return *numbers;
  Complain(Format("{0}=\"{1}\" can't be read", name, attribute->value));
  return std::nullopt;
}

std::optional<int> Attributes::Choice(std::string_view name, std::initializer_list<std::string_view> words) {
  const auto text = Text(name);
  if (!text) return std::nullopt;
  const auto* chosen = std::ranges::find(words, *text);
  // The place in the list is the value: of "right" and "up", "up" gives 1.
  if (chosen != words.end()) return static_cast<int>(chosen - words.begin());
  Complain(Format("{0}=\"{1}\" is none of: {2}", name, *text, Join(words, ", ")));
  return std::nullopt;
}

bool Attributes::Read(std::string_view name, bool& into) { return ReadChoice(name, into, {"false", "true"}); }

bool Attributes::Read(std::string_view name, int& into) {
  const auto read = Numbers(name, {1});
  if (read) into = RoundHalfAway(read->front());
  return read.has_value();
}

bool Attributes::Read(std::string_view name, float& into) {
  const auto read = Numbers(name, {1});
  if (read) into = read->front();
  return read.has_value();
}

bool Attributes::Read(std::string_view name, Vec2& into) {
  const auto read = Numbers(name, {1, 2});
  // With one number front and back are the same, so "8" gives 8 and 8.
  if (read) into = {read->front(), read->back()};
  return read.has_value();
}

bool Attributes::Read(std::string_view name, Edges& into) {
  const auto read = Numbers(name, {1, 2, 4});
  // The index wraps around: "10 4" gives 10, 4, 10, 4 for left, top, right, bottom. Three numbers
  // aren't allowed, as the bottom would then take the left one.
  const auto side = [&read](std::size_t index) { return (*read)[index % read->size()]; };
  if (read) into = {side(0), side(1), side(2), side(3)};
  return read.has_value();
}

bool Attributes::Read(std::string_view name, Color& into) {
  // A colour is four numbers, its own alpha last. A fifth, as in "ink 0.5", replaces that alpha,
  // and `back` fits both cases.
  const auto read = Numbers(name, {4, 5});
  if (read) into = {(*read)[0], (*read)[1], (*read)[2], read->back()};
  return read.has_value();
}

bool Attributes::Read(std::string_view name, Ease& into) {
  const auto text = Text(name);
  if (!text) return false;
  const Ease ease = EaseByName(*text);
  if (ease == Ease::Unset) {
    Complain(Format("there is no ease '{0}'", *text));
    return false;
  }
  into = ease;
  return true;
}

bool Attributes::Read(std::string_view name, Curve& into) {
  const auto read = Numbers(name, {});
  if (!read) return false;
  if (read->size() % 3 != 0) Complain(Format("each key of '{0}' is a time, a value and a slope", name));
  into.keys.clear();
  // Keys are cut off three numbers at a time, and the one slope fills both last members of a key.
  // Of seven numbers the last belongs to no key and is dropped.
  for (auto key = *read; key.size() >= 3; key = key.subspan(3))
    into.keys.push_back({key[0], key[1], key[2], key[2]});
  return true;
}

bool Attributes::Read(std::string_view name, std::string& into) {
  const auto text = Text(name);
  if (text) into = *text;
  return text.has_value();
}

bool Attributes::Read(std::string_view name, std::vector<float>& into) {
  const auto read = Numbers(name, {});
  if (read) into.assign(read->begin(), read->end());
  return read.has_value();
}

bool Attributes::Read(std::string_view name, std::vector<std::string>& into) {
  const auto text = Text(name);
  if (!text) return false;
  const std::vector<std::string_view> words = Words(*text);
  into.assign(words.begin(), words.end());
  return true;
}

std::optional<std::string_view> Attributes::TextKey(std::string_view name) {
  const auto key = Text(name);
  // Only a check asks whether the text exists, and the key is given back either way.
  if (key && assembly.checks && !assembly.checks->has_text(*key))
    Complain(Format("there is no text {0}", *key));
  return key;
}

std::optional<std::string_view> Attributes::PictureName(std::string_view name) {
  if (assembly.checks) PictureNames(name);
  return Text(name);
}

std::vector<std::string> Attributes::PictureNames(std::string_view name) {
  std::vector<std::string> pictures;
  Read(name, pictures);
  for (const std::string& picture : pictures) {
    if (assembly.checks && !assembly.checks->has_picture(picture)) Complain("there is no picture " + picture);
  }
  return pictures;
}

std::optional<Callback<>> Attributes::BoundOperation(std::string_view name) {
  const auto call = Text(name);
  if (!call) return std::nullopt;
  // The search begins at the component's own object. `Read` runs when the whole tree is made, so
  // operations above are there already.
  auto deed = Assembly::FindOperation(component.Node(), *call);
  if (!deed) Complain(Format("nothing above has the operation '{0}'", *call));
  return deed;
}

Ref<Object> Attributes::FindObject(std::string_view name) {
  const auto other = Text(name);
  // Whoever wrote the attribute meant a name of his own file.
  return assembly.FindObject(node, other ? node.scope : part.scope, component.Node(), other.value_or(name));
}

std::vector<Ref<Object>> Attributes::FindObjects(std::string_view name) {
  std::vector<Ref<Object>> found;
  if (const auto listed = Text(name)) {
    for (const std::string_view each : Words(*listed)) {
      // A name that isn't found leaves an empty reference, so the others keep their places in the
      // list.
      found.push_back(assembly.FindObject(node, node.scope, component.Node(), each));
    }
    return found;
  }
  // Counts up until the first gap: with cell0, cell1 and cell3 it finds two.
  while (const Ref<Object> next = FindObject(std::string(name) + std::to_string(found.size())))
    found.push_back(next);
  return found;
}

const Recipe* Attributes::FindTemplate(std::string_view name) {
  const auto other = Text(name);
  // One of the same file counts most; then one that stands inside the element, so each list has its own
  // "cell".
  const Recipe* best = nullptr;
  int best_rank = -1;
  for (const Recipe::Inner& inner : node.recipe->inner) {
    if (inner.name != other.value_or(name)) continue;
    const bool is_inside = inner.parent >= node.index && inner.parent < node.end;
    // The same file gives 2 and standing inside the element 1, so a template of the same file
    // outside (2) beats a foreign one inside (1). At equal rank the first in the recipe stays.
    const int rank = (inner.scope == (other ? node.scope : part.scope) ? 2 : 0) + is_inside;
    if (rank <= best_rank) continue;
    best = inner.recipe.get();
    best_rank = rank;
  }
  // Only a name given by an attribute may also mean a file; without one a missing template is just
  // null.
  if (best || !other) return best;
  Templates& templates = Service<Templates>();
  return templates.FindFile(*other) ? &templates.Get(*other) : nullptr;
}

}  // namespace velumen
