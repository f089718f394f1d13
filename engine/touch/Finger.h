#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class Object;

/// One finger from its press to its release: it tells the handlers what it does to them.
class Finger {
 public:
  Finger(int id, Vec2 at) : event{id, at, at} {}

  int Id() const { return event.finger; }
  Vec2 Position() const { return event.position; }

 private:
  friend class Input;

  void Press();
  void MoveTo(Vec2 to);
  void Lift(bool may_click);

  void Hover(const Ref<Object>& hit);
  void ConsiderDrag();
  void EndPress();
  template <class Handler>
  void Send(const Ref<Object>& to, void (Handler::*what)(const PointerEvent&)) const;

  PointerEvent event;
  Ref<Object> first_hit;
  Ref<Object> pressed;
  Ref<Object> dragged;
  std::vector<Ref<Object>> entered;
  /// A scroll view or the like has it now: it presses and enters nothing any more.
  bool taken_over = false;
};

}  // namespace velumen
