#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"

namespace velumen {

class Image;

/// Six fixed banners to try a carousel with: they slide on every two seconds or at a swipe, and a tap opens
/// the home screen of the one on show. Put `<TestBannerController/>` into a home screen's template.
class TestBannerController : public Component, public DragHandler {
 public:
  void OnEnable() override { Init(); }
  void OnBeginDrag(const PointerEvent& event) override;

  /// From the first banner.
  void Init();
  void Stop() { slide_cor.Stop(); }
  /// Without a slide. -1 goes back, all else on.
  void SetCurrentNum(int conversion);
  std::string ScreenName() const;

 private:
  Routine SlideOn(float first_pause);
  void Slide(bool to_the_right);
  void OnChangeScreen();

  /// The first stands in the middle, or is on its way there; they change roles with each slide.
  Links<Image> slots{this, "slot"};
  PictureList m_sprites{this, "banners"};
  Setting<float> m_bannerMovement{this, "movement", 300};
  Setting<float> m_movingSeconds{this, "seconds", 0.5f};
  Setting<bool> m_isRight{this, "isRight", false};
  Operation change_screen{this, "OpenScreen", &TestBannerController::OnChangeScreen};

  int m_currentSpriteNum = 0;
  Running slide_cor;
  Tween sliding;
};

}  // namespace velumen
