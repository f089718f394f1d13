/*
 * Gives each height one overlay canvas among the objects the engine keeps: the first call makes
 * it, later ones find it by name, such as "OverScene1500" for the notices.
 */
#include "game/ui/dialogs/OverScene.h"

#include "engine/Engine.h"
#include "engine/draw/Canvas.h"

namespace velumen {

Ref<Object> CanvasOver(OverScene height) {
  const int order = static_cast<int>(height);
  const std::string name = "OverScene" + std::to_string(order);
  const Ref<Object> kept = Engine::Get().Kept();
  if (const Ref<Object> there = kept->Child(name)) return there;
  const Ref<Object> canvas = kept->AddChild(name);
  canvas->Add<Canvas>(Canvas::Kind::Overlay)->SetOrderNumber(order);
  return canvas;
}

}  // namespace velumen
