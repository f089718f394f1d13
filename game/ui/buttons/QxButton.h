#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Event.h"
#include "engine/objects/Object.h"
#include "engine/time/Routine.h"
#include "engine/touch/Handlers.h"
#include "game/resources/sound/CommonSounds.h"
#include "game/ui/buttons/PressMotion.h"

namespace velumen {

class Image;

/// The button of every screen. Only one is pressed at a time, and each rests 0.3 s after a press. Below a
/// canvas group that is not interactable it takes no press. The dressed ones are in game/ui/pieces.
///
///     <QxButton with="Image" sprite="pin_place" onClickSprite="pin_here" clickSE="tap" onClick="Select 2"/>
class QxButton : public Component, public PressHandler {
 public:
  Event<> OnClick;
  /// With `long_click`: in place of the click, after a second, or when let go after 0.9 s.
  Event<> OnLongClick;

  /// `longClick`. Without this or the next, a button gives up after it was held for 1.8 s.
  bool long_click = false;
  /// `unlimitedClick`: held for 0.5 s, it clicks in every frame.
  bool unlimited_click = false;
  /// `onClickSprite`: the picture it shows while it is held.
  std::string on_click_spr;

  void SetClickSe(CommonSE effect) { clickSE = effect; }
  void PlayClickSE() const;

  /// The image on its own object; may be none.
  Ref<Image> TargetImage() const;
  void SetColor(Color color) const;

  void ReadTemplate(Attributes& attributes) override;
  void OnStart() override;
  void OnDisable() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;

 protected:
  /// It may be clicked or pressed; false from a release until it has rested.
  bool is_enabled = true;
  /// From the press until it has rested.
  bool is_pressed = false;

  /// Ends the press without a click.
  virtual void GiveUp();
  virtual Clock RestClock() const { return Clock::Real; }
  void Release();

 private:
  Routine Hold();
  void Click(Vec2 at);
  void ShowHeldSprite();
  void SprungBack();

  CommonSE clickSE = CommonSE::none;
  PressMotion motion;
  Sprite main_spr, held_spr;
  double press_time = 0;
  Vec2 longClickBeginPos;
  Running holding;
  Tween resting;
};

/// The button that covers the screen of a draw and skips it: a press that slid off or was held too long still
/// clicks if it ends soon after, and it rests in game time.
class QxButtonGachaSkip : public QxButton {
 protected:
  void GiveUp() override { Release(); }
  Clock RestClock() const override { return Clock::Game; }
};

}  // namespace velumen
