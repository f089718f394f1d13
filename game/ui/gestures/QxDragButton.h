#pragma once

#include "game/ui/buttons/QxButton.h"

namespace velumen {

/// A button that also tells of drags. Its press goes on meanwhile, as any button's does.
class QxDragButton : public QxButton, public DragHandler {
 public:
  using Action = Callback<const PointerEvent&>;

  void SetOnBeginDrag(Action action) { onBeginDrag = std::move(action); }
  void SetOnDrag(Action action) { onDrag = std::move(action); }
  void SetOnEndDrag(Action action) { onEndDrag = std::move(action); }

  void OnBeginDrag(const PointerEvent& event) override { Action{onBeginDrag}(event); }
  void OnDrag(const PointerEvent& event) override { Action{onDrag}(event); }
  void OnEndDrag(const PointerEvent& event) override { Action{onEndDrag}(event); }

 private:
  // Called as copies: an action may set the next.
  Action onBeginDrag, onDrag, onEndDrag;
};

}  // namespace velumen
