/*
 * Runs the full-screen view of a card as a small state machine. A tap leads from Default to
 * Moving, or straight to View if nothing moves; from Moving it leads through Curtain to View, and
 * from View to Closing. Dragging and zooming work only in Moving and View, and both end in MoveBy,
 * which keeps the picture within its bounds.
 */
#include "game/cards/detail/PartnerCardPinch.h"

#include <algorithm>

#include "engine/draw/Fades.h"
#include "engine/touch/Input.h"
#include "game/cards/cells/CardIllustration.h"
#include "game/resources/characters/PartnerPicture.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

const Registered<PartnerCardPinch> registered;

constexpr float m_scaleSeconds = 0.2f;
constexpr float m_maxScale = 2;

}  // namespace

void PartnerCardPinch::Init(CardId card_id, bool is_selfcard, Callback<> close) {
  closeAction = std::move(close);
  // Pinching needs two touches at once. OnDestroy switches this off again.
  Service<Input>().SetMultiTouch(true);
  const PartnerArt at_home = PartnerArt::OfCard(card_id);
  art.still = at_home.still;
  if (is_selfcard && !at_home.film.empty() && ResourceManager::CheckFile(at_home.film))
    art.film = at_home.film;
  if (is_selfcard && ResourceManager::Instance()->GetSpriteDirect(at_home.effect))
    art.effect = at_home.effect;

  // Only the still is shown at first. The film or effect waits in `art` for the first tap.
  picture->Show({.still = art.still});
  frame_group->Node().Find<CardIllustration>()->Show(card_id);
  Node().Find<CanvasGroup>()->SetAlpha(0);
  FadeTo(Node().Find<CanvasGroup>(), 1, m_scaleSeconds);
}

void PartnerCardPinch::Close() {
  // The state is set and tested in one step, so a second call during the fade neither destroys
  // twice nor repeats the callback.
  if (std::exchange(m_cardState, ViewCardState::Closing) == ViewCardState::Closing) return;
  FadeTo(Node().Find<CanvasGroup>(), 0, m_scaleSeconds).Then({this, [this] { Node().Destroy(); }});
  // Runs at once, while the picture is still fading out.
  closeAction();
}

void PartnerCardPinch::OnDestroy() {
  if (Engine::IsRunning()) Service<Input>().SetMultiTouch(false);
}

// ---- Taps ----

void PartnerCardPinch::OnPointerDown(const PointerEvent&) { has_moved = false; }

void PartnerCardPinch::OnPointerClick(const PointerEvent&) {
  // With the frame on, has_moved is not asked, so the end of a drag also counts as a tap. Curtain
  // and Closing have no branch and ignore taps.
  if (m_cardState == ViewCardState::Default) {
    const bool moves = !art.film.empty() || !art.effect.empty();
    m_cardState = moves ? ViewCardState::Moving : ViewCardState::View;
    if (moves) picture->Show(art);
    FadeTo(frame_group, 0, 0.3f);
  } else if (has_moved || IsPinching()) {
    return;
  } else if (m_cardState == ViewCardState::Moving) {
    Start(ChangeToStill());
  } else if (m_cardState == ViewCardState::View) {
    Close();
  }
}

Routine PartnerCardPinch::ChangeToStill() {
  m_cardState = ViewCardState::Curtain;
  co_await FadeTo(nonTouchCutain, 1, 0.1f);
  // Swapped while the curtain covers the picture, so that the change is not seen.
  picture->Show({.still = art.still});
  co_await FadeTo(nonTouchCutain, 0, 0.2f);
  // The viewer may have been closed during the fades, and Closing must not be turned back into
  // View.
  if (m_cardState == ViewCardState::Curtain) m_cardState = ViewCardState::View;
}

// ---- Dragging and zooming ----

void PartnerCardPinch::DragBy(Vec2 way) {
  has_moved = true;
  if (IsLoose()) MoveBy(way);
}

Vec2 PartnerCardPinch::PictureSize() const {
  const Place& still = picture->Node().Child("still")->place;
  return still.Size() * still.Scale();
}

void PartnerCardPinch::ZoomBy(float change) {
  if (!IsLoose()) return;
  const Vec2 view = Node().place.Size(), size = PictureSize();
  // The scale at which the whole picture fits: a view of 1000 by 2000 and a picture of 2000 by
  // 2000 give 0.5. The top scale is included so that the lower bound of the clamp never exceeds
  // the upper.
  const float whole = std::min({view.x / size.x, view.y / size.y, m_maxScale});
  Place& place = picture->Node().place;
  place.SetScale(std::clamp(place.Scale().x + change, whole, m_maxScale));
  // A smaller picture may now lie too far out, so its place is bounded anew.
  MoveBy({});
}

void PartnerCardPinch::MoveBy(Vec2 way) {
  Place& place = picture->Node().place;
  // Half of what overhangs the view, as the picture can move that far to either side: 2000 wide in
  // a view of 1000 gives 500.
  const Vec2 spare = (PictureSize() * place.Scale() - Node().place.Size()) * 0.5f;
  place.SetAnchored(Within(place.Anchored() + way, spare));
}

}  // namespace velumen
