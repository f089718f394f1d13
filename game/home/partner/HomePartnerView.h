/*
 * Declares the home screen's partner. The overrides are the side that the screen calls, while the
 * `Operation` members bind named actions to the handlers for taps and resizing. Both sides share
 * `is_open`, `load_complete` and `speaker`: whom to show is settled first, and lines are then
 * chosen for that speaker and held until he has loaded.
 */
#pragma once

#include <optional>

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/home/main/HomePartner.h"
#include "game/home/partner/HomeVoices.h"

namespace velumen {

class CanvasGroup;
class HomeEffectController;
class HomePartnerSelectWin;
class PartnerModel;
class PartnerPicture;
class PartnerSpeech;
class Slider;

/// The partner (kyara) on the main screen. It decides whom to show and answers the player; a `PartnerModel`
/// or a `PartnerPicture` shows him, `HomeVoices` chooses his lines and `PartnerSpeech` says them.
class HomePartnerView : public HomePartner {
 public:
  void Build() override;

  void Open() override;
  bool IsLoaded() const override { return load_complete; }
  void Close() override;
  void DestroyLive2D() override;
  void ResetScreen() override;
  void SetHomeUiActive(bool active) override;
  void SetCanShowSerifu(bool can) override;

  void TapCharaSerifu() override { Tap(std::nullopt); }
  void AddVoiceType(VoiceType type) override { voices.AddVoiceType(type); }
  void PlayLoginVoice() override;

  void OpenChangeHomeKyara() override;
  void ExpandHomeKyara() override;
  void ResizeSlider() override;

 private:
  // Starts loading the chosen partner anew, even if he is the one already shown.
  void SetHomeCharaInfo();
  Task CloseChangeHomeKyaraUpdate(Callback<> callback);

  void TapKyaraHead() { Tap(VoiceType::touch_head); }
  void TapKyaraHand() { Tap(VoiceType::touch_hand); }
  /// Without a type, whatever he has to say.
  void Tap(std::optional<VoiceType> type);
  // Stays silent on a closed screen and at two steps of the tutorial.
  void PlayVoice(VoiceType type);
  void Say(HomeLine line);
  Task SayWhenLoaded(HomeLine line);

  void ResizeKyara();
  void ResizeInit();
  // Hiding also stores the size; showing does not.
  void FadeExpandSlider(bool shown);
  // Works at once and stores nothing, so call `SaveExpand` before it if the size matters.
  void PutSliderAway();
  void SaveExpand() const;

  Link<PartnerPicture> picture{this, "picture"};
  Link<HomeEffectController> homeEffectController{this, "effects"};
  Link<Object> ui{this, "partnerUi"};
  Link<Object> card_voice_button{this, "card_voice_button"};
  Link<CanvasGroup> slider_canvas_group{this, "slider_canvas_group"};
  Link<Slider> resize_slider{this, "resize_slider"};
  Link<Object> slider_back{this, "slider_back"};
  Operation expand{this, "ExpandHomeKyara", &HomePartnerView::ExpandHomeKyara};
  Operation tap{this, "TapCharaSerifu", &HomePartnerView::TapCharaSerifu};
  Operation tap_head{this, "TapKyaraHead", &HomePartnerView::TapKyaraHead};
  Operation tap_hand{this, "TapKyaraHand", &HomePartnerView::TapKyaraHand};
  Operation resize{this, "ResizeKyara", &HomePartnerView::ResizeKyara};

  // Empty until `Build` has found it, like `speech`.
  Ref<PartnerModel> model;
  Ref<PartnerSpeech> speech;
  // While it is set, no second window opens.
  Ref<HomePartnerSelectWin> homePartnerSelectWin;
  HomeVoices voices;

  std::optional<int> home_row_id;  // none until somebody has been shown
  HomeSpeaker speaker;
  // Comes from the picture's art, and is 0 for a model.
  int serif_position = 0;
  bool is_open = false;
  bool load_complete = false;
  // The one line that may be waiting for a load; a newer one stops it.
  Running waiting_voice;
  Tween slider_seq;
};

}  // namespace velumen
