/*
 * Leads a visit to a room from its loading to its closing. `Initialize` settles who is visited and
 * starts `Enter`, which fetches records, background and model, shows the room, plays a greeting
 * and starts the timers. During the visit, `mode` decides which controls are in sight, and
 * together with the gaze whether a touch is answered. Touches pass through `NadeGesture` to
 * `React`, and answers of every kind end in `PlayVoice_And_Anim_And_AddRikaido`. Whatever counts
 * as activity sets `countUpTime` back to 0. `Close` stops the timers, tells the caller and clears
 * the room for the next visit.
 */
#include "game/house/room/RoomController.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/controls/Slider.h"
#include "engine/sound/Clip.h"
#include "engine/templates/Registered.h"
#include "engine/text/Label.h"
#include "engine/time/Called.h"
#include "engine/values/Random.h"
#include "game/core/endpoints/HouseEndpoints.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/PreferenceLists.h"
#include "game/core/requests/Posted.h"
#include "game/core/words/Dates.h"
#include "game/data/player/home/HomeScreenDisplayInfo.h"
#include "game/data/player/home/MagicalHouseScreenStatus.h"
#include "game/data/player/house/RoomCharaInfo.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/characters/CharacterVoiceTable.h"
#include "game/data/tables/characters/CostumeTable.h"
#include "game/house/character/DoubleTapCatcher.h"
#include "game/house/character/MagicalHouseLive2DController.h"
#include "game/house/character/ShowGroup.h"
#include "game/house/room/RoomTutorial.h"
#include "game/house/understanding/RoomDroplet.h"
#include "game/house/understanding/RoomUnderstanding.h"
#include "game/house/wardrobe/RoomRewards.h"
#include "game/house/wardrobe/WizardRoomFaceChoicePanel.h"
#include "game/resources/characters/CharacterZoom.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/language/Localized.h"
#include "game/resources/scenes/LeadTo.h"
#include "game/resources/scenes/SceneManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/resources/sound/CountryMusic.h"
#include "game/ui/buttons/TouchBlock.h"
#include "game/ui/dialogs/Dialogs.h"
#include "game/ui/tutorials/HelpWindow.h"

namespace velumen {
namespace {

const Registered<RoomController> registered;

constexpr int countUpBaseCount = 60;
/// The rooms whose light does not follow the hour.
constexpr int kWithOneLight[] = {1, 4, 5, 7, 8, 9, 10, 14, 15, 17};

bool IsTwin(CharaId chara) { return chara == CharaId::nora || chara == CharaId::noen; }
// Gives nora for everyone but nora, so it makes sense only for the twins.
CharaId OtherTwin(CharaId chara) { return chara == CharaId::nora ? CharaId::noen : CharaId::nora; }

// Both twins use the picture with nora's id. Room 4 is in the list above and gets
// "houseroom4_bg_1" at any hour; a room outside it gets the ending for the present time.
std::string BackgroundOf(CharaId chara) {
  const int id = ToInt(IsTwin(chara) ? CharaId::nora : chara);
  return Format("houseroom{0}_bg{1}", id,
                std::ranges::count(kWithOneLight, id) ? "_1" : Util::GetBGTimeString());
}

}  // namespace

void RoomController::Build() {
  tutorial = Node().Find<RoomTutorial>();
  resize_slider->OnChanged.Add(this, &RoomController::OnValueChanged_KakusyukuSlider);
  // While the controls are hidden, a single tap only counts as activity, and it takes a double tap
  // to bring them back.
  uiOffButtonObj->OnTap.Add(this, &RoomController::ResetIdle);
  uiOffButtonObj->OnDoubleTap.Add(this, &RoomController::OnTapShowUi);
}

// ---- Coming and going ----

void RoomController::Initialize(CharaId chara, Callback<> closed) {
  // A call that comes while a room is still being entered is dropped, and its `closed` is never
  // called.
  if (!entering.IsOver()) return;
  // The twins share a room, whose door shows the one who was visited last.
  if (chara == CharaId::nora && Util::LoadInt(PPKeys::WizardRoom_isPimrothRoom, 1) == 0)
    chara = CharaId::noen;
  // Stores 1 for nora and 0 for noen, which the check above reads when nora's door is opened next
  // time.
  if (IsTwin(chara)) Util::SaveInt(PPKeys::WizardRoom_isPimrothRoom, chara == CharaId::nora);
  Util::Save();
  charaId = chara;
  closeCallback = std::move(closed);
  // The room may still be open with the other twin, whose timers must not run on into this visit.
  StopTimers();
  entering = Start(Enter());
}

Task RoomController::Enter() {
  std::optional<TouchBlock> block(std::in_place);
  const std::string background = BackgroundOf(charaId);
  // The records are requested only while there are none at all; later visits use those already
  // held.
  const bool is_known = !DataManager::room_chara_info().dict.empty() || co_await Posted(WizardRoomInfoAPI());
  if (is_known) {
    co_await Called(
        [&](Callback<> loaded) { ResourceManager::Instance()->LoadSpritesbyList({background}, loaded); });
    co_await InitLive2D();
  }
  SceneManager::Instance()->FadeCurtainOut();
  // There are two ways to fail: without records the room closes with no notice from here, and
  // without a model the player is told that nobody is in. Both go through `Close`, so the caller
  // gets its callback.
  if (!is_known || !live2DController->Live2D()) {
    if (is_known) ShowNotice(Localized("HOUSE_ROOM_NOBODY_IN"));
    co_return Close();
  }
  bgImage->SetSprite(background);
  ShowRoom();

  float voice_length = 0;
  co_await Called([&](Callback<> started) {
    const auto measure = [&voice_length, started](Sound voice) {
      // Without a clip the length stays 0, but `started` is called all the same, as `Enter` would
      // otherwise wait for ever.
      if (const ClipRef clip = voice.GetClip()) voice_length = clip->length;
      started();
    };
    live2DController->PlayVoiceAndAnimation(GreetingVoice(false), "", {this, measure}, Live2DType::Animation);
  });
  RoomRewards::NewRoomReward(charaId);
  if (tutorial->Prepare()) {
    // The guide waits until the greeting has been spoken. On such a visit the two counters below
    // aren't started from here.
    co_await Seconds(voice_length);
    co_return tutorial->Open();
  }
  understanding->StartCountDown();
  countUp1MinitesCoroutine = Start(CountUp1Minites());
}

void RoomController::ShowRoom() {
  const auto& profile = DataManager::chara_info_table().GetCharaInfo(charaId);
  charaNameText->SetText(Localized("WIZARD_ROOM_CHARA_NAME", profile.chara_name));
  hyoujouImage->SetSprite(Format("face_{0}_smile", charaId));
  twinSwitch->SetActive(IsTwin(charaId));
  if (IsTwin(charaId)) twinSwitchImage->SetSprite(Format("face_{0}_normal", OtherTwin(charaId)));
  AudioManager::Instance()->PlayBgm(MusicOf(profile.kuni));
  SetGaze(false);
  // With 0 seconds the controls are set at once, before the node is switched on at the end.
  SetMode(Mode::Usual, 0);
  understanding->Show();
  droplet->Show();
  Node().SetActive(true);
}

Task RoomController::InitLive2D() {
  const RoomCharaInfo::Info room = FindOr(DataManager::room_chara_info().dict, charaId);
  const std::string file = DataManager::room_chara_info().ModelOf(charaId);
  co_await Called([&](Callback<> loaded) { ResourceManager::Instance()->LoadObjectbyList({file}, loaded); });
  // Card 0 means that no card is worn, and then the table isn't asked. The flag has to be set
  // before the model is adopted and before a voice is chosen, since both depend on it.
  isAdult = room.wearing_card_id != 0 &&
            DataManager::character_card_table().GetInfo(CardId{room.wearing_card_id}).adult_flag;
  live2DController->ResetLive2D();
  const auto model = live2DController->InitLive2D(charaId, file);
  // `Enter` notices the missing model by asking the controller for it.
  if (!model) co_return;
  Node().SetActive(true);  // first: a model that is switched on starts with its plain face
  SetKakusyukuSize(GetKakusyukuSize());
  live2DTapArea->Adopt(model, charaId, isAdult);
  live2DController->PlayLive2D(Live2DType::Show);
  live2DController->PlayExpression(GetFaceName(charaId));
}

// After a change into a costume, the line recorded for that costume comes first, if there is one.
// Otherwise a line is drawn by lot from the list for a change or for an arrival.
std::string RoomController::GreetingVoice(bool has_changed) const {
  const CharacterVoiceTable& voices = DataManager::character_voice_table();
  const CostumeId costume{FindOr(DataManager::room_chara_info().dict, charaId).wearing_costume_id};
  if (has_changed && ToInt(costume) != 0) {
    const int number = DataManager::costume_table().GetCostumeIconId(charaId, costume);
    if (voices.IsInfo(charaId, VoiceType::house_other, number, isAdult))
      return HouseVoiceName(charaId, VoiceType::house_other, number, isAdult);
  }
  const VoiceType type = has_changed ? VoiceType::house_disaster : VoiceType::house_login;
  // Voices are numbered from 1, while the drawn index starts at 0.
  const int number = Service<Random>().Range(0, voices.GetList(charaId, type, isAdult).size()) + 1;
  return HouseVoiceName(charaId, type, number, isAdult);
}

// Serves both `Initialize` and `Close`. `entering` is left alone, because `Enter` itself can end
// in `Close` and is then still running.
void RoomController::StopTimers() {
  countUp1MinitesCoroutine.Stop();
  dressing.Stop();
  bodyReturnSeq.Kill();
  understanding->Stop();
  tutorial->Stop();
}

// The callback comes while the room is still active, and the music is changed after it. The
// background and the model are let go last, when the node is already off.
void RoomController::Close() {
  StopTimers();
  closeCallback();
  AudioManager::Instance()->PlayBgm(CommonBGM::heion);
  Node().SetActive(false);
  bgImage->SetSprite(Sprite());
  droplet->CloseTab();
  live2DController->ResetLive2D();
}

void RoomController::OnTapTwinSwitch() {
  // `Initialize` reads a stored 0 as a wish for noen. Going from noen to nora, that 0 is still
  // there from his own visit and would turn nora back into noen, so it is overwritten first.
  Util::SaveInt(PPKeys::WizardRoom_isPimrothRoom, 1);
  // The callback is copied into the parameter, so the new visit reports to the same caller as the
  // old one.
  Initialize(OtherTwin(charaId), closeCallback);
}

void RoomController::OnTapHelp() {
  ResetIdle();
  Util::OpenHelpWindow(Util::HelpType::MagicalHouse);
}

void RoomController::OnTapHomeButton() {
  DataManager::homeScreenDisplayInfo().magical_house_screen_name = MagicalHouseScreenStatus::MagicalHouseTop;
  LeadTo::MainScreen();
}

// ---- The controls ----

void RoomController::SetMode(Mode to, float seconds) {
  // Each group of controls is faded to fit the new mode, so calling this twice with the same mode
  // does no harm. The speech bubble belongs to the usual mode, though a full zoom brings it back.
  mode = to;
  ResetIdle();
  // The gaze ends when the faces or the droplets open, but lasts through zooming and hiding.
  if (to == Mode::Faces || to == Mode::Droplet) SetGaze(false);
  ShowGroup(fade_ui_canvas_group, to == Mode::Usual, seconds);
  ShowGroup(rikaido_canvas_group, to == Mode::Usual, seconds);
  ShowGroup(slider_canvas_group, to == Mode::Zoom, seconds);
  ShowGroup(faceChoicePanel->Node().Find<CanvasGroup>(), to == Mode::Faces, seconds);
  ShowGroup(serifFukidashiCg, to == Mode::Usual, seconds);
  uiOffButtonObj->Node().SetActive(to == Mode::Hidden);
  showUiKey->SetActive(to == Mode::Hidden);
  live2DController->SetCanShowSerifu(to != Mode::Hidden);
}

void RoomController::OnTapHideUi() {
  ShowNotice(Localized("WIZARD_ROOM_UIOFF_POPUP_TEXT"));
  SetMode(Mode::Hidden, 0.25f);
}

// While the gaze is on, `React` gives no answer to strokes, flicks or taps; a tap can still end
// the zoom.
void RoomController::SetGaze(bool on) {
  ResetIdle();
  isSisenOn = on;
  live2DController->PlayLive2D(on ? Live2DType::LookOn : Live2DType::LookOff);
  gazeButton->SetSprite(on ? "round_main" : "round_second");
  gazeIcon->SetSprite(on ? "ui_ink_eye" : "ui_eye");
}

float RoomController::GetKakusyukuSize() const {
  return Util::LoadDictValue(PPKeys::WizardRoom_charaSizeDict, charaId, defaultLive2DSize);
}

void RoomController::SetKakusyukuSize(float value) {
  // A stored size that is infinite or not a number is replaced by the default.
  resize_slider->SetValue(std::isfinite(value) ? value : defaultLive2DSize);
}

void RoomController::OnValueChanged_KakusyukuSlider(float value, ChangedBy by) {
  ResetIdle();
  // The square makes the lower part of the slider finer: 0.5 gives a nearness of 0.25, and 1 stays
  // 1.
  live2DTapArea->SetNearness(value * value);
  // Only the far end of the slider, reached by the player, is answered. A value set by code stops
  // here, so restoring a size of 1 stays silent.
  if (value < 1 || by == ChangedBy::Code) return;
  PlayVoice_And_Anim_And_AddRikaido({AccessType::MaxZoom});
  // The zoom mode has hidden the bubble, which is needed now for the answer.
  ShowGroup(serifFukidashiCg, true, 0);
}

void RoomController::LeaveZoom() {
  AudioManager::Instance()->PlaySe(CommonSE::cancel);
  // Sliding stores nothing; the size is written here, for each character separately.
  Util::SaveDictValue(PPKeys::WizardRoom_charaSizeDict, charaId, resize_slider->Value());
  Util::Save();
  SetMode(Mode::Usual, 0.3f);
}

// ---- Being touched ----

void RoomController::BeginNade(Vec2 at) {
  ResetIdle();
  // Start and end of a touch must be read from the same clock, as the flick and the quick taps are
  // judged by the difference.
  nade.BeginNade(at, Engine::Get().time.real);
}

void RoomController::AddNade(BodyType part, Vec2 at) { React(nade.AddNade(part, at)); }

void RoomController::EndNade(BodyType part) { React(nade.EndNade(part, Engine::Get().time.real)); }

// Every report of a finger arrives here, also those with `None`, so a slow movement counts as
// activity too.
void RoomController::React(NadeGesture::Gesture gesture) {
  using Gesture = NadeGesture::Gesture;
  using enum AccessType;
  ResetIdle();
  if (!IsActive()) return;  // the finger was still down when the room closed
  // This stands before the check of the mode because a tap is what ends the zoom. It also sounds
  // where no answer follows, as under the gaze.
  if (gesture == Gesture::TapOtherFoot || gesture == Gesture::TapFoot) {
    AudioManager::Instance()->PlaySe(CommonSE::tap);
    if (mode == Mode::Zoom) return LeaveZoom();
  }
  // In the mode for droplets, in the zoom and under the gaze, nothing beyond this line happens.
  if (mode == Mode::Zoom || mode == Mode::Droplet || isSisenOn) return;
  switch (gesture) {
    case Gesture::None:
      return;
    case Gesture::TapOtherFoot:
      return PlayVoice_And_Anim_And_AddRikaido({TapOtherFoot});
    case Gesture::TapFoot:
      return PlayVoice_And_Anim_And_AddRikaido({TapFoot});
    case Gesture::OverTap:
      return PlayVoice_And_Anim_And_AddRikaido({OverTap});
    case Gesture::Flick:
      return PlayVoice_And_Anim_And_AddRikaido({Flick});
    case Gesture::NadeHead:
      return PlayVoice_And_Anim_And_AddRikaido({NadeHead, NadeOtherFoot});
    case Gesture::NadeArm:
      return PlayVoice_And_Anim_And_AddRikaido({NadeHand, NadeOtherFoot});
    case Gesture::NadeFoot:
      return PlayVoice_And_Anim_And_AddRikaido({NadeFoot});
  }
}

void RoomController::PlayVoice_And_Anim_And_AddRikaido(std::vector<AccessType> accesses) {
  if (tutorial->IsTutorialTime()) {
    // During the tutorial only a stroke of the head is answered. The second kind that comes with
    // it is dropped, so that the voice is surely one for the head.
    if (!std::ranges::count(accesses, AccessType::NadeHead)) return;
    accesses = {AccessType::NadeHead};
    tutorial->Stroked();
  }
  const std::vector<RoomVoice> voices = RoomVoicesFor(charaId, isAdult, accesses);
  // Returning here also keeps `Pick` from being given an empty list.
  if (voices.empty()) return log::Error("反応できるデータがありません");
  const RoomVoice& voice = Service<Random>().Pick(voices);
  // What is left of an earlier body movement must not run into the new animation.
  bodyReturnSeq.Kill();
  live2DController->PlayVoiceAndAnimation(voice.name, "", {}, Live2DType::Animation);
  // Whether understanding grows depends on the voice that was drawn, not on the gesture.
  if (voice.isRikaidoUp) understanding->AddRikaido();
}

Task RoomController::CountUp1Minites() {
  ResetIdle();
  for (;;) {
    co_await RealSeconds(1);
    // Equality makes the wizard speak once, at 60 idle seconds; the count then runs on past it
    // until `ResetIdle`. While the droplets are open, the first condition fails and the count
    // stands still, so 40 seconds before them and 20 after add up to 60 unless something resets
    // it.
    if (mode != Mode::Droplet && ++countUpTime == countUpBaseCount)
      PlayVoice_And_Anim_And_AddRikaido({AccessType::NoTap5m});
  }
}

}  // namespace velumen
