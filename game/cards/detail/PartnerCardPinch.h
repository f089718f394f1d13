#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"
#include "game/home/partner/PartnerArt.h"

namespace velumen {

class CanvasGroup;
class PartnerPicture;

/// A card's illustration on the whole screen. Taps take its frame away, then its film or effect, then close
/// it; without the frame it can be dragged, and zoomed with two fingers or the wheel.
class PartnerCardPinch : public Component, public PressHandler, public DragHandler, public WheelHandler {
 public:
  /// Only the player's own cards move, and only if their files are loaded.
  void Init(CardId card_id, bool is_selfcard, Callback<> close = {});
  void Close();

  void OnFrame() override;
  void OnDestroy() override;
  void OnPointerDown(const PointerEvent&) override;
  void OnPointerClick(const PointerEvent&) override;
  void OnDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent&, float steps) override;

 private:
  enum class ViewCardState { Default, Moving, Curtain, View, Closing };

  Routine ChangeToStill();
  bool IsLoose() const { return m_cardState == ViewCardState::Moving || m_cardState == ViewCardState::View; }
  Vec2 PictureSize() const;
  void Zoom(float by);
  void MoveBy(Vec2 delta);

  Link<PartnerPicture> picture{this, "picture"};
  Link<CanvasGroup> frame_group{this, "frameGroup"};
  Link<CanvasGroup> nonTouchCutain{this, "curtain"};
  Operation close_viewer{this, "CloseViewer", &PartnerCardPinch::Close};

  PartnerArt art;
  ViewCardState m_cardState = ViewCardState::Default;
  Callback<> closeAction;
  /// Between two fingers; 0 while there are fewer.
  float prevDist = 0;
  /// The touch has dragged or pinched, so its end is no tap.
  bool has_moved = false;
};

}  // namespace velumen
