/*
 * Gives the acts of a draw their common stage: a camera, a white cover, one full-screen button,
 * skipping and sound effects. The camera is imitated by scaling and shifting the view. An act
 * passes its timeline to Play, which ends when the timeline does or on a skip, whether from the
 * skip button or a tap allowed by LetTapSkip. Sounds started here are remembered so that they can
 * be stopped together. The GachaAct helpers at the end wrap effects and sounds as callbacks for
 * timelines.
 */
#include "game/gacha/show/stage/GachaStage.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Graphic.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<GachaStage> registered;

// Some of these names are put together at run time, such as the rarity's key with "_emblem_se", so
// a search for the whole name may not find where it is played.
constexpr const char* kSounds[] = {"gacha_tap_se",
                                   "sparkle_in_se",
                                   "lithograph_white_se",
                                   "lithograph_gold_se",
                                   "lithograph_rainbow_se",
                                   "elevator_shine_se",
                                   "elevator_bell_se",
                                   "elevator_open_se",
                                   "n_emblem_se",
                                   "r_emblem_se",
                                   "nr_card_se",
                                   "sr_emblem_se",
                                   "sr_card_se",
                                   "sr_cutin_se",
                                   "ssr_emblem_se",
                                   "ssr_card_se",
                                   "ssr_cutin1_se",
                                   "ssr_cutin2_se",
                                   "gacha_change_se",
                                   "change_r-ssr_se",
                                   "change_sr-ssr_se",
                                   "flying_wizard_se",
                                   "sd_awakening3_se"};

}  // namespace

void GachaStage::SetCamera(float size, Vec2 at) {
  camera_size = size;
  camera_at = at;
  // A smaller size means a closer view: half of cameraSize doubles the scale. The view moves
  // against the camera, by the same factor, so a camera at x = 1 then shifts it by -2 kUnit.
  view->place.SetScale(cameraSize / size);
  view->place.SetAnchored(at * (-kUnit * cameraSize / size));
}

Tween GachaStage::ZoomCamera(float size, float seconds) {
  // The setter reads camera_at afresh at each step, as MoveCamera does with the size, so a zoom
  // and a move can run together without undoing each other.
  return Animate(
      Ref<GachaStage>(this), [this] { return camera_size; }, [this](float to) { SetCamera(to, camera_at); },
      size, seconds);
}

Tween GachaStage::MoveCamera(Vec2 at, float seconds) {
  return Animate(
      Ref<GachaStage>(this), [this] { return camera_at; }, [this](Vec2 to) { SetCamera(camera_size, to); },
      at, seconds);
}

void GachaStage::SetWhite(Color color) {
  // A fade still running would go on changing the colour after it is set, so it is killed first.
  KillTweens(Ref<Graphic>(WhiteBg));
  WhiteBg->SetColor(color);
}

Tween GachaStage::FadeWhite(float alpha, float seconds) { return FadeTo(WhiteBg, alpha, seconds); }

void GachaStage::SetScreenButtonAction(Callback<> action) {
  tap_action = std::move(action);
  screenButtonObj->SetActive(true);
}

void GachaStage::RemoveScreenButtonAction() {
  tap_action = {};
  screenButtonObj->SetActive(false);
}

void GachaStage::LetTapSkip() {
  SetScreenButtonAction({this, [this] { isskip = true; }});
}

void GachaStage::OnScreenButton() {
  // The action is copied and the button cleared before the call, so one tap acts once and the
  // action may set a new one that stays.
  const Callback<> action = tap_action;
  RemoveScreenButtonAction();
  action();
}

void GachaStage::OnSkipButton() {
  PressSkip();
  AllStopSe();
}

// Looks once a frame. It returns normally on a skip as well, so callers check isSkip before going
// on.
Routine GachaStage::Play(Tween timeline) {
  while (!timeline.IsOver() && !isSkip()) co_await NextFrame();
  timeline.Kill();
}

Sound GachaStage::PlaySe(std::string name) {
  return sounds.emplace_back(AudioManager::Instance()->PlaySe(std::move(name)));
}

void GachaStage::AllStopSe() {
  // The list is emptied as it is taken, so no sound is stopped twice.
  for (const Sound& sound : std::exchange(sounds, {})) AudioManager::Instance()->StopSe(sound);
}

std::span<const char* const> GachaStage::SoundNames() { return kSounds; }

void GachaAct::DeleteParticles() {
  for (const Ref<Object>& effect : particleObjTrans->Children()) effect->Destroy();
}

Callback<> GachaAct::Effect(const Template& effect) {
  // The template is copied into the callback, which runs later, when the argument may be gone.
  return {this, [this, effect] { AddEffect(effect); }};
}

Callback<> GachaAct::Se(std::string name) {
  return {this, [this, name] { Stage().PlaySe(name); }};
}

std::string_view GachaAct::PictureAt(const std::vector<std::string>& pictures, int from_one) {
  // Counts from one: of three pictures, 3 gives the last, while 0 and 4 give an empty view. The
  // view points into the list, which must outlive it.
  return from_one >= 1 && from_one <= std::ssize(pictures) ? pictures[from_one - 1] : std::string_view();
}

std::string_view GachaAct::LandName(KuniType kuni) {
  constexpr std::string_view kLands[] = {"", "central", "north", "east", "west", "south"};
  // The unsigned cast turns a negative value into a huge one, so a single comparison guards both
  // ends. Zero is in range but has an empty name.
  return static_cast<std::size_t>(kuni) < std::size(kLands) ? kLands[ToInt(kuni)] : "";
}

}  // namespace velumen
