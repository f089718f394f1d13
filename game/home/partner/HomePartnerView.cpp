/*
 * Shows the chosen partner on the home screen, lets him speak and keeps his size.
 * `SetHomeCharaInfo` clears `load_complete`, starts a model or a picture and leaves it to that
 * one's callback to set the flag again; lines wait for it in `SayWhenLoaded`. Taps pass from `Tap`
 * through `PlayVoice` to `Say`, which keeps a single waiting line. The size slider and the other
 * home buttons take turns by fading, and the size is stored before the slider goes. `Build` has to
 * run before `Open`, which uses the model and the speech found there.
 */
#include "game/home/partner/HomePartnerView.h"

#include "engine/Engine.h"
#include "engine/controls/Slider.h"
#include "engine/draw/CanvasGroup.h"
#include "engine/draw/Fades.h"
#include "engine/values/Format.h"
#include "game/core/endpoints/CardEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/core/requests/ApiManager.h"
#include "game/core/tutorial/TutorialUtil.h"
#include "game/data/filters/LibraryShiboriInfo.h"
#include "game/data/player/training/UserTrainingData.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/home/SpecialIllustTable.h"
#include "game/home/display/HomePartnerSelectWin.h"
#include "game/home/main/HomeMainGameScreen.h"
#include "game/home/partner/HomeEffectController.h"
#include "game/home/partner/PartnerModel.h"
#include "game/home/partner/PartnerSpeech.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/PartnerPicture.h"

namespace velumen {
namespace {

const Registered<HomePartnerView> registered;

constexpr float kModelFadeOut = 0.15f;
constexpr float kSliderFade = 0.3f;
// Up to this alpha the slider counts as hidden, so the button may bring it back.
constexpr float kSliderUnseen = 0.1f;

Ref<HomeMainGameScreen> ScreenOf(const Component& part) {
  return part.Node().FindAbove<HomeMainGameScreen>();
}

void StoreExpand(float value) {
  Util::SaveFloat(PPKeys::HOME_LIVE2D_EXPAND, value);
  Util::Save();
}

}  // namespace

void HomePartnerView::Build() {
  model = Node().Find<PartnerModel>();
  speech = Node().Find<PartnerSpeech>();
}

// ---- With the screen ----

void HomePartnerView::Open() {
  is_open = true;
  ResizeInit();
  SetHomeCharaInfo();
}

void HomePartnerView::SetHomeCharaInfo() {
  const UserTrainingData& chosen = DataManager::user_training_data();
  // On the first showing there is no former row, so the stored size stands. From row 1011 to 1012
  // the lines count as unsaid again and the size returns to 0.
  if (home_row_id && home_row_id != chosen.home_card_id) {
    voices.ForgetPlayed();
    // Stored before `ResizeInit`, which reads the value back into the slider.
    StoreExpand(0);
    ResizeInit();
  }
  home_row_id = chosen.home_card_id;
  // Cleared before anything is shown, so that a line asked for meanwhile waits for the new
  // partner.
  load_complete = false;
  waiting_voice.Stop();  // the line was another's
  speech->FallSilent();
  DestroyLive2D();

  const HomeCardStatus status = chosen.home_card_status;
  const auto& card = DataManager::character_card_table().GetInfo(HomeCardId());
  // The card stays that of the chosen row even for a special illustration; just the character is
  // replaced below.
  speaker = {card.id, card.chara_id, status == HomeCardStatus::SpecialIllust};
  if (speaker.is_special_illust)
    speaker.chara = DataManager::special_illust_table().GetInfo(SpecialIllustInUse()).character_id;

  const Callback<> complete(this, [this] { load_complete = true; });
  const bool is_picture = speaker.is_special_illust || status == HomeCardStatus::CardIllust;
  card_voice_button->SetActive(is_picture);
  if (is_picture) {
    const PartnerArt art = speaker.is_special_illust ? PartnerArt::OfSpecialIllust(SpecialIllustInUse())
                                                     : PartnerArt::OfCard(card.id);
    serif_position = art.serif_position;
    picture->Show(art, complete);
  } else {
    // Set back by hand, or a model would speak with the position of the last picture.
    serif_position = 0;
    model->Show(card.live2d_name, card.chara_id, complete);
  }
  // A damaged row of effects must not keep the screen from opening.
  Callback<>(this, [=, this] { homeEffectController->InactiveEffect(!is_picture); })();
}

void HomePartnerView::Close() {
  // Also releases `CloseChangeHomeKyaraUpdate`, which would otherwise go on waiting for a load.
  is_open = false;
  SaveExpand();
  waiting_voice.Stop();
  speech->FallSilent();
  picture->RemoveEffect();
  // The model is faded, not destroyed; there is none while a picture is shown.
  if (model->Live2D()) model->Live2D()->Fade(0, kModelFadeOut);
}

void HomePartnerView::DestroyLive2D() {
  model->DestroyLive2D();
  picture->Clear();
}

void HomePartnerView::ResetScreen() {
  if (homePartnerSelectWin) homePartnerSelectWin->Close();
}

void HomePartnerView::SetHomeUiActive(bool active) {
  ui->SetActive(active);
  picture->Node().SetActive(active);
}

void HomePartnerView::SetCanShowSerifu(bool can) {
  speech->SetCanShowSerifu(can);
  if (can) return;
  // The size must be stored first: `SaveExpand` does nothing once the slider is inactive.
  SaveExpand();
  PutSliderAway();
}

// ---- Another partner ----

void HomePartnerView::OpenChangeHomeKyara() {
  if (homePartnerSelectWin) return;
  DataManager::library_shibori_info().SetView(LibraryViewMode::home);
  homePartnerSelectWin = Instantiate<HomePartnerSelectWin>(ScreenOf(*this)->winParent);
  const auto closing = [this](Callback<> callback) {
    Start(CloseChangeHomeKyaraUpdate(std::move(callback)));
  };
  const auto restored = [this] {
    // The window may report back after the screen has closed, and then nobody is to be shown.
    if (is_open) SetHomeCharaInfo();
  };
  homePartnerSelectWin->Init({this, closing}, {this, restored});
}

// The new partner is requested first, and the callback runs once he has loaded or the screen has
// closed, so whoever waits for it is not left hanging. He speaks only in a screen that is still
// open.
Task HomePartnerView::CloseChangeHomeKyaraUpdate(Callback<> callback) {
  ScreenOf(*this)->SetHomeUiActive(true);
  SetHomeCharaInfo();
  if (!DataManager::my_card().changed_card_rowids.empty()) Post(TrainingPartyUpdateApi());
  co_await Until([this] { return load_complete || !is_open; });
  callback();
  if (is_open) TapCharaSerifu();
}

// ---- Speaking ----

void HomePartnerView::Tap(std::optional<VoiceType> type) {
  // Touches on head and hand count too, and a complaint overrides their type: the sixth quick tap
  // gives `touch_much` even on the head.
  if (const auto complaint = voices.AddTap(Engine::Get().time.game)) type = complaint;
  PlayVoice(type ? *type : voices.GetVoiceType(speaker));
}

void HomePartnerView::PlayVoice(VoiceType type) {
  // A fully shown slider is put away even when the checks below keep him silent.
  if (slider_canvas_group->Alpha() >= 1) FadeExpandSlider(false);
  const int step = TutorialUtil::TutorialValue();
  if (!is_open || step == TutorialUtil::flag_home1 || step == TutorialUtil::flag_home2) return;
  Say(HomeVoices::Resolve(speaker, type));
}

// A recording of its own, without words for the bubble: the news lies over him.
void HomePartnerView::PlayLoginVoice() {
  if (is_open) Say({"", Format("voice_{0}_login", ToInt(speaker.chara))});
}

void HomePartnerView::Say(HomeLine line) {
  // Without this, two lines asked for during one load would both be said when it ends.
  waiting_voice.Stop();
  waiting_voice = Start(SayWhenLoaded(std::move(line)));
}

Task HomePartnerView::SayWhenLoaded(HomeLine line) {
  if (!load_complete) co_await Until([this] { return load_complete; });
  // Model and position are read after the wait, because neither is settled until the new partner
  // has loaded.
  speech->Say({speaker, model->Live2D(), serif_position}, line);
}

// ---- The slider for his size ----

void HomePartnerView::ResizeKyara() { model->ResizeKyara(resize_slider->Value()); }

void HomePartnerView::ResizeSlider() { resize_slider->SetValue(Util::LoadFloat(PPKeys::HOME_LIVE2D_EXPAND)); }

void HomePartnerView::ResizeInit() {
  ResizeSlider();
  PutSliderAway();
  const Ref<CanvasGroup> buttons = ScreenOf(*this)->fade_ui_canvas_group;
  // The buttons may have been faded out and deactivated for the slider, so both are undone.
  buttons->SetAlpha(1);
  buttons->Node().SetActive(true);
}

void HomePartnerView::ExpandHomeKyara() {
  const float alpha = slider_canvas_group->Alpha();
  // At alpha 0 the slider fades in and at 1 it fades out; at 0.5 it is in the middle of a fade and
  // the press is ignored.
  if (alpha <= kSliderUnseen || alpha >= 1) FadeExpandSlider(alpha < 1);
}

// A picture has no slider: the same button only takes the other buttons out of its way.
void HomePartnerView::FadeExpandSlider(bool shown) {
  const Ref<CanvasGroup> buttons = ScreenOf(*this)->fade_ui_canvas_group;
  if (shown) {
    slider_canvas_group->Node().SetActive(bool(model->Live2D()));
  } else {
    SaveExpand();
    // An earlier fade may have left the buttons inactive, and then the new alpha alone would not
    // show them.
    buttons->Node().SetActive(true);
  }
  slider_back->SetActive(shown);
  const Ref<Object> leaving = shown ? &buttons->Node() : &slider_canvas_group->Node();
  // The old sequence would otherwise still end by deactivating the very group that now fades in.
  slider_seq.Kill();
  // The slider's alpha reaches 1 even for a picture, whose slider stays inactive.
  // `ExpandHomeKyara` reads that alpha, so the next press knows to bring the buttons back.
  slider_seq = Sequence(this)
                   .Append(FadeTo(slider_canvas_group, shown ? 1 : 0, kSliderFade))
                   .Join(FadeTo(buttons, shown ? 0 : 1, kSliderFade))
                   .Call({leaving, [leaving] { leaving->SetActive(false); }});
}

void HomePartnerView::PutSliderAway() {
  slider_seq.Kill();
  slider_canvas_group->SetAlpha(0);
  slider_canvas_group->Node().SetActive(false);
  slider_back->SetActive(false);
}

void HomePartnerView::SaveExpand() const {
  // For a picture the slider is inactive, so the size stored for a model is left as it was.
  if (slider_canvas_group->IsActive()) StoreExpand(resize_slider->Value());
}

}  // namespace velumen
