/*
 * Lets the player drag a copy of a piece while the piece itself stays where it is. The copy hangs
 * under the outermost canvas, follows the pointer and snaps to a cell below it. On release it
 * passes to that cell, which destroys its former piece, or is destroyed if there is no cell.
 */
#include "game/home/toys/ChoiceMass.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Stage.h"
#include "engine/templates/Registered.h"
#include "engine/templates/Template.h"

namespace velumen {
namespace {

const Registered<ChoiceMass, DropMass> registered;

Ref<DropMass> CellAt(Vec2 point) {
  // The dragged copy can lie under the pointer too, so the hits are searched until one belongs to
  // a cell.
  for (const Ref<Graphic>& hit : GraphicsAt(point)) {
    if (const Ref<DropMass> cell = hit->Node().Find<DropMass>()) return cell;
  }
  return nullptr;
}

}  // namespace

void DropMass::SetChoiceMass(const Ref<Object>& piece) {
  if (currentChoiceMass) currentChoiceMass->Destroy();
  currentChoiceMass = piece;
}

void ChoiceMass::OnBeginDrag(const PointerEvent&) {
  target = nullptr;
  duplicate = Copy(Node(), &Canvas::Outermost(Node())->Node());
  duplicate->place.SetWorld(Node().place.World());
}

void ChoiceMass::OnDrag(const PointerEvent& event) {
  if (!duplicate) return;
  target = CellAt(event.position);
  duplicate->place.SetLocal(FromScreen(*duplicate->Parent(), event.position));
  if (target) duplicate->place.SetWorld(target->Node().place.World());
  // Worked out from the original's alpha on each move, so the halving doesn't add up: 0.8 is 0.4
  // over a cell, however long the drag, and 0.8 again beside it.
  duplicate->Find<Image>()->SetAlpha(Node().Find<Image>()->Alpha() * (target ? 0.5f : 1));
}

void ChoiceMass::OnEndDrag(const PointerEvent&) {
  const Ref<Object> piece = std::exchange(duplicate, nullptr);
  if (piece) target ? target->SetChoiceMass(piece) : piece->Destroy();
}

}  // namespace velumen
