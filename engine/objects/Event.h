#pragma once

#include <memory>
#include <source_location>
#include <utility>
#include <vector>

#include "engine/objects/Callback.h"

namespace velumen {

/// A list of callbacks that are called in the order added. The list may change while it fires: the change
/// counts from the next time.
template <class... Args>
class Event {
 public:
  void Add(Callback<Args...> listener) {
    auto changed = std::make_shared<Listeners>();
    changed->reserve(added ? added->size() + 1 : 1);
    if (added) {
      for (const auto& old : *added) {
        if (old.OwnerLives()) changed->push_back(old);
      }
    }
    changed->push_back(std::move(listener));
    added = std::move(changed);
  }

  template <class Owner, class Deed>
  void Add(Owner owner, Deed deed, std::source_location from = std::source_location::current()) {
    Add(Callback<Args...>(owner, std::move(deed), from));
  }

  /// Puts this one in the place of all that were added.
  template <class Owner, class Deed>
  void Replace(Owner owner, Deed deed, std::source_location from = std::source_location::current()) {
    Clear();
    Add(owner, std::move(deed), from);
  }

  void Clear() { added.reset(); }

  void Fire(Args... args) const {
    const std::shared_ptr<const Listeners> now = added;
    if (!now) return;
    for (const auto& listener : *now) listener(args...);
  }

 private:
  using Listeners = std::vector<Callback<Args...>>;
  std::shared_ptr<const Listeners> added;
};

}  // namespace velumen
