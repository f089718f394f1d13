/*
 * Fills the popup of a trait and lets it grow and fade in; closing fades it out and then destroys
 * it.
 */
#include "game/ui/traits/MiniTokuseiWin.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/text/Label.h"
#include "game/ui/traits/MiniTokuseiButton.h"

namespace velumen {
namespace {

const Registered<MiniTokuseiWin> registered;

constexpr float kPopTime = 0.2f;

}  // namespace

void MiniTokuseiWin::SetWindow(const CharacteristicTable::Info& trait) {
  const Ref<CanvasGroup> group = Node().Find<CanvasGroup>();
  // Alpha and scale are set to 0 before the tweens start, so the popup grows from nothing.
  group->SetAlpha(0);
  m_rect->place.SetScale(0);
  FadeTo(group, 1, kPopTime);
  ScaleTo(m_rect, {1, 1}, kPopTime);
  ShowTraitIcon(icon, trait.id);
  m_tokuseiName->SetText(trait.name);
  m_tokuseiDes->SetText(trait.description);
}

void MiniTokuseiWin::Close() {
  // The object is destroyed only when the fade is over, or there would be nothing left to fade.
  FadeTo(Node().Find<CanvasGroup>(), 0, kPopTime).Then({this, [this] { Node().Destroy(); }});
}

}  // namespace velumen
