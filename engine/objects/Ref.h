#pragma once

#include <concepts>
#include <stdexcept>
#include <typeinfo>

#include "engine/objects/Life.h"

namespace velumen {

/// Thrown when a handle is used whose thing is gone. It ends the callback that did so, and nothing else.
class GoneError : public std::logic_error {
 public:
  explicit GoneError(const std::type_info& type);
};

/// A handle to an object or component (or to an interface that one implements). It never dangles: once its
/// thing is destroyed it reads as none.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  template <class U>
    requires std::convertible_to<U*, T*>
  Ref(U* thing) : thing(thing), id(thing ? thing->Life() : LifeId{}) {}
  template <class U>
    requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
  Ref(const Ref<U>& other) : thing(other.OrNull()), id(other.Life()) {}

  /// For an interface, which does not know the life of the component that implements it.
  Ref(T* thing, LifeId id) : thing(thing), id(id) {}

  explicit operator bool() const { return IsAlive(id); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!IsAlive(id)) throw GoneError(typeid(T));
    return *thing;
  }

  /// For use within one call only.
  T* OrNull() const { return IsAlive(id) ? thing : nullptr; }

  LifeId Life() const { return id; }

  /// Two handles to things that are gone are equal: both are none.
  friend bool operator==(const Ref& a, const Ref& b) { return a.OrNull() == b.OrNull(); }

 private:
  T* thing = nullptr;
  LifeId id;
};

}  // namespace velumen
