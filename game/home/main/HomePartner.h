#pragma once

#include "engine/objects/Component.h"
#include "game/data/VoiceType.h"

namespace velumen {

/// Whoever stands on the main screen, as that screen sees him: the root of the template "HomePartnerView". It
/// fills the screen behind the buttons, and brings its own touch areas, speech bubbles and size slider.
class HomePartner : public Component {
 public:
  static constexpr char kTemplate[] = "HomePartnerView";

  // ---- With the screen ----

  /// Begins to load whom the player has chosen, without a bubble and with the slider put away.
  virtual void Open() = 0;
  /// The screen stays unseen until this holds, so it must come true on every way, also if loading fails.
  virtual bool IsLoaded() const = 0;
  /// The screen begins to fade: keeps the size, falls silent, fades the model.
  virtual void Close() = 0;
  /// The screen is gone.
  virtual void DestroyLive2D() = 0;
  /// Closes the display settings.
  virtual void ResetScreen() = 0;
  /// Off while a window covers the screen: bubbles, touch areas and the still picture.
  virtual void SetHomeUiActive(bool active) = 0;
  /// Off while all buttons are hidden: bubble and slider fade, and no line is shown until it is on again.
  virtual void SetCanShowSerifu(bool can) = 0;

  // ---- Speaking ----

  virtual void TapCharaSerifu() = 0;
  virtual void AddVoiceType(VoiceType type) = 0;
  /// The greeting after a login bonus, as soon as he is loaded.
  virtual void PlayLoginVoice() = 0;

  // ---- The screen's buttons for him ----

  virtual void OpenChangeHomeKyara() = 0;
  virtual void ExpandHomeKyara() = 0;
  /// Puts the slider to the size that was saved.
  virtual void ResizeSlider() = 0;
};

}  // namespace velumen
