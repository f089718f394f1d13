#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/Object.h"

namespace velumen {

/// The base of a list's cell: it holds the row that it shows now. It may also stand alone, outside any list.
template <class T>
class LoopContentBase : public Component {
 public:
  /// The screen's callbacks; a cell's k-th control calls the k-th.
  using Funcs = std::vector<Callback<T>>;

  /// Once, before its first row: the place to `Wire` its controls.
  virtual void Init(const Funcs& /*func*/) {}

  const T& Info() const { return info; }
  /// Only stores it.
  void SetInfo(const T& to) { info = to; }

  Vec2 GetPos() const { return Node().place.Anchored(); }
  void SetPos(Vec2 localPos) { Node().place.SetAnchored(localPos); }
  void SetScale(float scale) { Node().place.SetScale(scale); }
  /// With its scale.
  Vec2 GetContentSize() const { return Node().place.Size() * Node().place.Scale(); }
  float GetContentSizeWidth() const { return GetContentSize().x; }
  float GetContentSizeHeight() const { return GetContentSize().y; }

 protected:
  /// `Wire(button->OnClick, func, 0)`: the event calls that callback, if there is one, with the row that the
  /// cell shows at that moment.
  void Wire(Event<>& event, const Funcs& func, std::size_t index) {
    if (index < func.size()) event.Add(this, [this, call = func[index]] { call(info); });
  }

  T info{};
};

}  // namespace velumen
