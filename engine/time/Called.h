#pragma once

#include <memory>

#include "engine/time/Routine.h"

namespace velumen {

/// Waits for anything that takes a callback. It is over when the callback is called (true), and also when
/// its last copy is dropped uncalled (false), so a window that is destroyed or a load that is given up leaves
/// no routine behind.
///
///     if (!co_await Called([&](Callback<> ok) { AskOkCancel(text, ok); })) co_return;
///     co_await Called([&](Callback<> closed) { window->Present(closed); });
///
/// `begin` runs at once. It may take a second callback, which ends the wait with false.
class Called : public Wait {
 public:
  template <class Deed>
    requires std::invocable<Deed&, Callback<>> || std::invocable<Deed&, Callback<>, Callback<>>
  explicit Called(Deed begin) {
    const auto token = std::make_shared<char>();
    copies = token;
    const auto ending = [&](bool succeeded) {
      return Callback<>(end.get(), [token, end = end.get(), succeeded] {
        if (!std::exchange(end->came, true)) end->succeeded = succeeded;
      });
    };
    if constexpr (std::invocable<Deed&, Callback<>>) {
      begin(ending(true));
    } else {
      begin(ending(true), ending(false));
    }
  }

  bool Begin(Run&) override { return IsOver(); }
  bool IsOver() override { return end->came || copies.expired(); }
  bool Result() const { return end->succeeded; }

 private:
  struct End : Living {
    bool came = false;
    bool succeeded = false;
  };
  std::shared_ptr<End> end = std::make_shared<End>();
  std::weak_ptr<char> copies;
};

}  // namespace velumen
