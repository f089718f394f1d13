/*
 * Builds, rearranges and takes down the tree of objects, and runs the hooks of their components.
 * An object owns its children and components through unique pointers, while look-ups hand out
 * handles. A new component is held, asked, built and settled, in that order; after that
 * `Component::SettleActive` compares its state with what it should be and calls the enable or
 * disable hook. Hooks may change the tree while these steps run, so handles are checked again
 * after a hook.
 */
#include "engine/objects/Object.h"

#include <algorithm>
#include <stdexcept>

#include "engine/Engine.h"
#include "engine/base/Guard.h"
#include "engine/base/TypeName.h"
#include "engine/time/Tween.h"

namespace velumen {
namespace {

// Callers ask this before they change anything, so the throw leaves the tree as it was.
void RequireLasting(bool ending, const Object& object) {
  if (ending) throw std::logic_error("'" + object.Path() + "' is being destroyed and takes in nothing more");
}

}  // namespace

GoneError::GoneError(const std::type_info& type)
    : std::logic_error("used a handle to a " + TypeName(type) + " that is none") {}

// Below an inactive parent the object starts inactive. The constructor only points up to the
// parent; `PutIn` makes the parent own it.
Object::Object(std::string name, Object* parent, Changes& changes)
    : name(std::move(name)), place(*this, changes), parent(parent), active(!parent || parent->active) {}

Object::~Object() = default;

Ref<Object> Object::AddChild(std::string name, int at) {
  RequireLasting(ending, *this);
  // The constructor is private, out of reach for `std::make_unique`.
  std::unique_ptr<Object> child(new Object(std::move(name), this, place.changes));
  const Ref<Object> made = child.get();
  PutIn(std::move(child), at);
  return made;
}

Ref<Object> Object::Child(std::size_t index) const {
  return index < children.size() ? children[index].get() : nullptr;
}

Ref<Object> Object::Child(std::string_view path) const {
  const std::size_t slash = path.find('/');
  for (const auto& child : children) {
    if (child->name != path.substr(0, slash)) continue;
    if (slash == path.npos) return child.get();
    // Siblings may share a name. If the first "frame" has no "title", the search for "frame/title"
    // goes on with the next "frame".
    if (Ref<Object> found = child->Child(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

std::vector<Ref<Object>> Object::Children() const {
  std::vector<Ref<Object>> all;
  all.reserve(children.size());
  for (const auto& child : children) all.emplace_back(child.get());
  return all;
}

int Object::SiblingIndex() const {
  if (!parent) return 0;
  const auto& siblings = parent->children;
  const auto me = std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
  return static_cast<int>(me - siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  // The index counts in the list without this object: in a, b, c, moving a to 2 first leaves b, c
  // and then gives b, c, a.
  if (parent) parent->PutIn(TakeOut(), index);
}

void Object::SetParent(Ref<Object> to, Keep keep, int at) {
  RequireLasting(ending, *this);
  RequireLasting(to->ending, *to);
  // The walk begins at the new parent itself, so an object can't become its own parent either.
  // Without this check the branch would end up owning itself, cut off from the tree.
  for (const Object* above = &*to; above; above = above->parent) {
    if (above == this) throw std::logic_error("'" + Path() + "' can't be moved below itself");
  }
  // Both values depend on the old parent, so they are read before the object leaves it.
  const Matrix on_screen = place.WorldMatrix();
  const Vec2 size = place.Size();
  std::unique_ptr<Object> me = TakeOut();
  parent = &*to;
  parent->PutIn(std::move(me), at);
  if (keep == Keep::OnScreen) {
    place.SetSize(size);
    place.SetFrom(on_screen);
  }
  // With local values kept, stretched anchors can give another size below the new parent though no
  // setter ran, so the change is noted here.
  if (place.Size() != size) place.NoteResized();
  RefreshActive();
}

// Needs a parent, and leaves `parent` pointing at it. The pointer is moved out before the erase,
// which would otherwise delete the object.
std::unique_ptr<Object> Object::TakeOut() {
  auto& siblings = parent->children;
  const auto at = siblings.begin() + SiblingIndex();
  std::unique_ptr<Object> me = std::move(*at);
  siblings.erase(at);
  place.changes.Note(*parent, LayoutWatcher::Change::Children);
  return me;
}

void Object::PutIn(std::unique_ptr<Object> child, int at) {
  const auto last = static_cast<int>(children.size());
  children.insert(children.begin() + (at < 0 || at > last ? last : at), std::move(child));
  place.changes.Note(*this, LayoutWatcher::Change::Children);
}

void Object::SetActive(bool on) {
  if (switched_on == on) return;
  switched_on = on;
  place.changes.Note(*this, LayoutWatcher::Change::Active);
  RefreshActive();
}

void Object::RefreshActive() {
  // First all the flags, then the hooks: a hook may ask about any object, and change any.
  std::vector<Ref<Component>> affected;
  const auto refresh = [&affected](auto& self, Object& object) -> void {
    const bool now = object.switched_on && !object.ending && (!object.parent || object.parent->active);
    // Objects below depend on this one only through `active`, so the walk can stop where that
    // stays the same. It is set before the children are visited because they read it.
    if (object.active == now) return;
    object.active = now;
    for (const auto& component : object.components) affected.emplace_back(component.get());
    for (const auto& child : object.children) self(self, *child);
  };
  refresh(refresh, *this);
  if (!active) Engine::Get().routines.EndWhatMustNotGoOn();
  for (const Ref<Component>& component : affected) {
    // An earlier hook may have ended this component or switched things back; `SettleActive` looks
    // at the state as it is now.
    if (component) component->SettleActive();
  }
}

void Object::Attach(std::unique_ptr<Component> made, Component::Hooks hooks) {
  const Ref<Component> component = &Hold(std::move(made), hooks);
  AskIfWanted(component);
  BuildIfWanted(component);
  // A component that was not wanted is never built, and `SettleActive` keeps it inactive for that
  // reason.
  if (component) component->SettleActive();
}

Component& Object::Hold(std::unique_ptr<Component> component, Component::Hooks hooks) {
  RequireLasting(ending, *this);
  component->object = this;
  component->hooks = hooks;
  return *components.emplace_back(std::move(component));
}

void Object::AskIfWanted(const Ref<Component>& component) {
  if (component && component->IsWanted()) component->wanted = true;
}

void Object::BuildIfWanted(const Ref<Component>& component) {
  if (!component || !component->wanted) return;
  component->Call("Build", &Component::Build);
  // `Build` may have destroyed the component. If it threw, `Call` has reported that and the
  // component still counts as built.
  if (!component) return;
  component->built = true;
  Engine::Get().Watch(*component);
}

void Object::Destroy(float after) {
  if (after > 0) {
    After(after, {this, &Object::DestroyNow});
  } else {
    DestroyNow();
  }
}

// The order matters: the whole branch is marked before any hook can run, disabling comes before
// `OnDestroy`, and handles hold until the last hook is done.
void Object::DestroyNow() {
  if (ending || !IsAlive(Life())) return;
  MarkEnding();
  RefreshActive();
  CallDestroyHooks();
  EndLives();
  if (parent) Engine::Get().FreeLater(TakeOut());
}

void Object::MarkEnding() {
  ending = true;
  for (const auto& component : components) component->ending = true;
  for (const auto& child : children) child->MarkEnding();
}

void Object::CallDestroyHooks() {
  // Nothing can be added to or taken from an ending object, so its lists stay as they are.
  for (const auto& component : components) {
    if (component->wanted && IsAlive(component->Life())) component->Call("OnDestroy", &Component::OnDestroy);
  }
  for (const auto& child : children) child->CallDestroyHooks();
}

void Object::EndLives() {
  EndLife();
  for (const auto& component : components) component->EndLife();
  for (const auto& child : children) child->EndLives();
}

void Object::DestroyComponent(Component& component) {
  if (component.ending || !IsAlive(component.Life())) return;
  component.ending = true;
  Engine::Get().routines.EndWhatMustNotGoOn();
  component.SettleActive();
  if (component.wanted) component.Call("OnDestroy", &Component::OnDestroy);
  component.EndLife();
  // The hooks above may have added or removed components, so the position is looked up only now.
  const auto at = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
  Engine::Get().FreeLater(std::move(*at));
  components.erase(at);
}

// The name of the topmost object is left out unless it is asked for its own path: root, home, menu
// gives "home/menu".
std::string Object::Path() const { return parent && parent->parent ? parent->Path() + "/" + name : name; }

void Component::Call(const char* name, void (Component::*hook)()) {
  try {
    (this->*hook)();
  } catch (...) {
    ReportException(std::string(name) + " of " + TypeName(typeid(*this)) + " on '" + object->Path() + "'");
  }
}

void Component::SetEnabled(bool on) {
  enabled = on;
  SettleActive();
}

void Component::SettleActive() {
  const bool now = enabled && built && !ending && object->active;
  if (active == now) return;
  // Set before the hooks, so that a hook which gets back here finds the state settled and isn't
  // called again.
  active = now;
  NoteChange();
  if (!now) return Call("OnDisable", &Component::OnDisable);
  if (!started && hooks) Engine::Get().StartLater(*this);
  Call("OnEnable", &Component::OnEnable);
}

void Component::Destroy(float after) {
  if (after > 0) {
    After(after, {this, [this] { Destroy(); }});
  } else {
    object->DestroyComponent(*this);
  }
}

}  // namespace velumen
