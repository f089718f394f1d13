#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Place.h"
#include "engine/objects/Ref.h"

namespace velumen {

class Arranger;

/// One node of the tree that holds everything there is: a name, a place, components, children.
///
/// Look-ups give handles; one that found nothing reads as none. The order of children is also the order in
/// which they are drawn: the last lies on top.
class Object final : public Living {
 public:
  ~Object();

  std::string name;
  Place place;
  /// Its row, column, grid or fit, if it has one.
  Arranger* arranger = nullptr;

  /// `at`: the place among its siblings, -1 for the last.
  Ref<Object> AddChild(std::string name, int at = -1);

  Ref<Object> Parent() const { return parent; }
  std::size_t ChildCount() const { return children.size(); }
  Ref<Object> Child(std::size_t index) const;
  /// "frame/title": a child by name, or one further down.
  Ref<Object> Child(std::string_view path) const;
  /// A copy, so that the tree may change while you go through it.
  std::vector<Ref<Object>> Children() const;

  /// Without a copy, for walks that leave the tree as it is.
  template <class Visit>
  void EachChild(Visit&& visit) const {
    for (const auto& child : children) visit(*child);
  }
  template <class Visit>
  void EachComponent(Visit&& visit) const {
    for (const auto& component : components) visit(*component);
  }

  int SiblingIndex() const;
  /// Beyond the last means the last, and so does -1.
  void SetSiblingIndex(int index);

  enum class Keep { OnScreen, LocalValues };
  /// Moves it below another parent, there at place `at`. Nothing can be moved below itself.
  void SetParent(Ref<Object> parent, Keep keep, int at = -1);

  /// Its own switch. It acts only while everything above is active, too.
  bool IsSwitchedOn() const { return switched_on; }
  bool IsActive() const { return active; }
  void SetActive(bool on);

  /// Ends it with all that it holds. The hooks run inside the call; from then on it is out of the tree and
  /// handles read as none. With seconds of game time it lives on wholly until those are over. Asking twice
  /// does no harm.
  void Destroy(float after = 0);

  /// Adds a component. Gives none if the component took itself away again while it was built.
  template <class T, class... Args>
  Ref<T> Add(Args&&... args) {
    auto made = std::make_unique<T>(std::forward<Args>(args)...);
    const Ref<T> component = made.get();
    Attach(std::move(made), Component::HooksOf<T>());
    return component;
  }

  /// The first component of this type, or one that implements this interface: here; here or in the nearest
  /// object above; here or below, in the order of the tree. Inactive ones count.
  template <class T>
  Ref<T> Find() const {
    for (const auto& component : components) {
      if (auto* found = dynamic_cast<T*>(component.get())) return RefTo(found, *component);
    }
    return nullptr;
  }
  template <class T>
  Ref<T> FindAbove() const {
    for (const Object* at = this; at; at = at->parent) {
      if (Ref<T> found = at->Find<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  Ref<T> FindBelow() const {
    if (Ref<T> found = Find<T>()) return found;
    for (const auto& child : children) {
      if (Ref<T> found = child->FindBelow<T>()) return found;
    }
    return nullptr;
  }

  /// All of this type on the object itself.
  template <class T>
  std::vector<Ref<T>> FindAll() const {
    std::vector<Ref<T>> all;
    for (const auto& component : components) {
      if (auto* found = dynamic_cast<T*>(component.get())) all.push_back(RefTo(found, *component));
    }
    return all;
  }

  /// "home/menu/closeButton", for messages to developers.
  std::string Path() const;

 private:
  friend class Assembly;
  friend class Component;
  friend class Engine;
  friend class Place;

  Object(std::string name, Object* parent, Changes& changes);

  template <class T>
  static Ref<T> RefTo(T* found, Component& component) {
    return Ref<T>(found, component.Life());
  }

  void Attach(std::unique_ptr<Component> component, Component::Hooks hooks);
  // The steps of `Attach`. A template takes each of them for all its components before the next.
  Component& Hold(std::unique_ptr<Component> component, Component::Hooks hooks);
  static void AskIfWanted(const Ref<Component>& component);
  static void BuildIfWanted(const Ref<Component>& component);
  void RefreshActive();
  void DestroyNow();
  void DestroyComponent(Component& component);
  void MarkEnding();
  void CallDestroyHooks();
  void EndLives();
  std::unique_ptr<Object> TakeOut();
  void PutIn(std::unique_ptr<Object> child, int at);

  Object* parent;
  std::vector<std::unique_ptr<Object>> children;
  std::vector<std::unique_ptr<Component>> components;
  bool switched_on = true;
  bool active;
  bool ending = false;
};

}  // namespace velumen
