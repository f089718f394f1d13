#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/resources/characters/PartnerArt.h"
#include "game/ui/gestures/PinchArea.h"

namespace velumen {

class CanvasGroup;
class PartnerPicture;

/// A card's illustration on the whole screen. Taps take its frame away, then its film or effect, then close
/// it; without the frame it can be dragged, and zoomed with two fingers or the wheel.
class PartnerCardPinch : public PinchArea, public PressHandler {
 public:
  /// Only the player's own cards move, and only if their files are loaded.
  void Init(CardId card_id, bool is_selfcard, Callback<> close = {});
  void Close();

  void OnDestroy() override;
  void OnPointerDown(const PointerEvent&) override;
  void OnPointerClick(const PointerEvent&) override;

 private:
  enum class ViewCardState { Default, Moving, Curtain, View, Closing };

  Routine ChangeToStill();
  bool IsLoose() const { return m_cardState == ViewCardState::Moving || m_cardState == ViewCardState::View; }
  Vec2 PictureSize() const;
  void DragBy(Vec2 way) override;
  void ZoomBy(float change) override;
  void MoveBy(Vec2 way);

  Link<PartnerPicture> picture{this, "picture"};
  Link<CanvasGroup> frame_group{this, "frameGroup"};
  Link<CanvasGroup> nonTouchCutain{this, "curtain"};
  Operation close_viewer{this, "CloseViewer", &PartnerCardPinch::Close};

  PartnerArt art;
  ViewCardState m_cardState = ViewCardState::Default;
  Callback<> closeAction;
  /// The touch has dragged, so its end is no tap.
  bool has_moved = false;
};

}  // namespace velumen
