#pragma once

#include <functional>
#include <source_location>
#include <type_traits>
#include <utility>

#include "engine/base/Guard.h"
#include "engine/objects/Ref.h"

namespace velumen {

/// A function that may be called after the one who gave it is gone: an answer, a finished load, the end of a
/// tween. It therefore names its owner and does nothing once the owner is gone. What it throws is logged and
/// ends only this call.
///
///     Post(HomeApi{}, {this, &Title::Next});
///     Load(name, {this, [this](Picture picture) { … }});
///
/// The function may take the arguments or none of them.
template <class... Args>
class Callback {
 public:
  Callback() = default;

  template <class Owner, class Deed>
    requires std::derived_from<Owner, Living>
  Callback(Owner* owner, Deed deed, std::source_location from = std::source_location::current())
      : owner(owner->Life()), from(from), deed(Bind(owner, std::move(deed))) {}

  template <class Owner, class Deed>
    requires std::derived_from<Owner, Living>
  Callback(const Ref<Owner>& owner, Deed deed, std::source_location from = std::source_location::current())
      : Callback(&*owner, std::move(deed), from) {}

  void operator()(Args... args) const {
    if (!OwnerLives()) return;
    Guarded(from, [&] { deed(std::forward<Args>(args)...); });
  }

  bool OwnerLives() const { return IsAlive(owner); }
  LifeId Owner() const { return owner; }

 private:
  template <class Owner, class Deed>
  static std::function<void(Args...)> Bind(Owner* owner, Deed deed) {
    if constexpr (std::is_member_function_pointer_v<Deed>) {
      if constexpr (std::is_invocable_v<Deed, Owner*, Args...>) {
        return [owner, deed](Args... args) { std::invoke(deed, owner, std::forward<Args>(args)...); };
      } else {
        return [owner, deed](Args...) { std::invoke(deed, owner); };
      }
    } else if constexpr (std::is_invocable_v<Deed&, Args...>) {
      return deed;
    } else {
      return [deed = std::move(deed)](Args...) mutable { deed(); };
    }
  }

  LifeId owner;
  std::source_location from;
  std::function<void(Args...)> deed;
};

}  // namespace velumen
