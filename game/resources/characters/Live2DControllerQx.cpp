/*
 * Runs one partner: a camera draws the figure into a texture, and an image on the screen shows
 * that texture. Init must come before motions, speech or placing, since it sets the figure,
 * animator and liveliness they use. Calls from outside mostly set targets, tweens and flags;
 * OnAnimated then carries blush, gaze and the handing back of blinking and breath into the figure
 * frame by frame. Voice and text share one mouth, so starting one ends the other's hold on it.
 */
#include "game/resources/characters/Live2DControllerQx.h"

#include <algorithm>

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/figures/Figure.h"
#include "engine/figures/Liveliness.h"
#include "engine/objects/Moves.h"
#include "engine/touch/Input.h"
#include "engine/values/Strings.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<Live2DControllerQx> registered;

constexpr float kBreathSeconds = 5;
constexpr float kCollaborationFade = 0.3f;
constexpr float kBlushSeconds = 0.5f;
// Seconds to compare ref_time with; 100000 is more than a day.
constexpr float kNeverHandBack = 100000, kHandBackAgain = 120;
constexpr float kLookDamping = 0.12f, kLookReturnSeconds = 0.29f;

constexpr std::u32string_view kPauses = U"。、\n…\r";
constexpr float kCharacterSeconds = 0.15f, kPauseSeconds = 0.2f;

// Gives the lengths of the stretches, speaking at even places and pausing at odd ones. Two
// letters, a pause mark and a letter give 0.3, 0.2 and 0.15. A text that begins with a pause keeps
// a 0 in front, so that the places still hold.
std::vector<float> SpeakingTimes(std::string_view text) {
  std::vector<float> times{0};
  for (const char32_t character : ToCharacters(text)) {
    const bool pauses = kPauses.find(character) != kPauses.npos;
    // An even count means that the last stretch is a pause. A new one begins when the character is
    // of the other kind.
    if (pauses != (times.size() % 2 == 0)) times.push_back(0);
    times.back() += pauses ? kPauseSeconds : kCharacterSeconds;
  }
  // Just an empty text ends on 0, and it gives an empty list.
  if (times.back() == 0) times.pop_back();
  return times;
}

}  // namespace

void Live2DControllerQx::Init(const Ref<Figure>& model, const Ref<Camera>& camera,
                              std::shared_ptr<Live2dTexture> texture, Vec2 position, float y, float size,
                              bool unload) {
  figure = model;
  live2d_cam = camera;
  render_tex = std::move(texture);
  y_offset = y;
  size_offset = size;
  unloadResource = unload;

  const Rig& rig = figure->Model()->rig;
  if (rig.parameters.empty()) log::Warning("LIVE2D EXPLODE");
  is_collaboration = std::ranges::count(rig.marks, "collaboration") > 0;
  live2dAnimator = figure->GetAnimator();
  // The order of the two added layers must fit AnimatorLayer: expressions first, then the special
  // mouth, which has weight 0 until it is needed.
  live2dAnimator->AddLayer(AnimationLayer::Blend::Add);  // so that a face which looks down can still nod
  live2dAnimator->AddLayer(AnimationLayer::Blend::Override, 0);
  life = figure->Node().Add<Liveliness>();
  life->breath.duration = kBreathSeconds;
  life->gaze.damping = kLookDamping;

  ShowTexture();
  SetPos(position);
  figure->Node().place.SetScale(size_offset);
  ResetMotion();
  // OnEnable and OnDisable do nothing before there is a camera, so a partner built on an inactive
  // object has its camera switched off here.
  if (!IsActive()) OnDisable();
}

void Live2DControllerQx::ShowTexture() {
  live2d_cam->SetTarget(render_tex->texture);
  raw_img->SetTexture(render_tex->texture);
  raw_img->Node().place.SetSize(Live2DManager::Instance()->RawSizeDelta());
}

void Live2DControllerQx::OnEnable() {
  if (!live2d_cam) return;
  live2d_cam->Node().SetActive(true);
  // OnDisable left the animator at speed 0; playing the idle motion sets it going again.
  ResetMotion();
}

void Live2DControllerQx::OnDisable() {
  if (!live2d_cam) return;
  live2d_cam->Node().SetActive(false);
  live2dAnimator->SetSpeed(0);
  life->blink.Reset();
}

void Live2DControllerQx::OnDestroy() {
  if (life) life->mouth.voice.Stop();
  // The camera stands under the manager and not under this object, so it would outlive the
  // partner. The figure is its child and goes with it.
  if (live2d_cam) live2d_cam->Node().Destroy();
  const Ref<Live2DManager> manager = Live2DManager::Instance();
  if (!manager || !render_tex) return;
  // Frees the texture for the next partner; the entry itself stays with the manager until unused
  // ones are released.
  manager->DisactiveTexture(render_tex->num);
  if (unloadResource) manager->UnloadUnusedAssets();
}

void Live2DControllerQx::OnAnimated() {
  if (!figure) return;
  if (live2d_cam->Target() != render_tex->texture) ShowTexture();  // the window has another size
  HandBackBlinkAndBreath();
  figure->SetParameter("ParamCheek", tere.x);
  figure->SetParameter("ParamTeremimi", tere.y);
  life->gaze.target = LookTarget();
  // From now on there is a seen pose, so the next motion and expression may cross-fade.
  first_anim_play = first_exp_play = true;
}

// A motion has eyes and breath to itself while it plays. One that loops or winks never gives them back.
void Live2DControllerQx::HandBackBlinkAndBreath() {
  const auto hand_back = [this](bool on, float next_check) {
    life->blink.influence.Switch(on);
    life->breath.influence.Switch(on);
    ref_time = 0;
    eye_time_check = next_check;
  };
  // Taken down as it is read, so each start of a motion or expression is handled once, in the next
  // animated frame.
  if (std::exchange(setDisableOverride, false)) {
    const PlayingState next = live2dAnimator->Next(kMotionLayer);
    // During a cross-fade the new motion is still the next state; a length of 0 means that there
    // is none.
    const PlayingState motion = next.length != 0 ? next : live2dAnimator->Current(kMotionLayer);
    // A motion of 3 seconds that neither loops nor winks switches blinking and breath off, and
    // about 3 seconds later on again.
    hand_back(false, motion.Loops() || Contains(motion.Name(), "wink") ? kNeverHandBack : motion.length);
  }
  ref_time += Engine::Get().time.delta;
  if (ref_time >= eye_time_check) hand_back(true, kHandBackAgain);
}

// ---- Where and how it is seen ----

Vec2 Live2DControllerQx::GetRealPosVector(Vec2 position) const {
  // The offset is in world units already and must not be scaled: (100, 0) with a factor of 0.002
  // and an offset of -0.4 gives (0.2, -0.4).
  return position * Live2DManager::Instance()->WorldFactor() + Vec2{0, y_offset};
}

void Live2DControllerQx::SetPos(Vec2 position) { figure->Node().place.SetLocal(GetRealPosVector(position)); }

Tween Live2DControllerQx::Move(Vec2 position, float time) {
  return MoveLocalTo(&figure->Node(), GetRealPosVector(position), time);
}

void Live2DControllerQx::SetScale(float scale, float time) {
  // With a size offset of 1.2, a scale of 2.2 becomes 2.64.
  if (figure) ScaleTo(&figure->Node(), Vec2{scale, scale} * size_offset, time);
}

void Live2DControllerQx::SetLayer(int order) { Node().Find<Canvas>()->SetOrderNumber(order); }

void Live2DControllerQx::SetSortingLayer(Layer layer) { Node().Find<Canvas>()->SetLayer(layer); }

int Live2DControllerQx::GetOrderInLayer() const { return OrderOf(Node()).number; }

void Live2DControllerQx::SetMaterial(const Material& material) { raw_img->SetMaterial(material); }

void Live2DControllerQx::ResetAlpha() { raw_img->SetColor(Color{}.WithAlpha(0)); }

Tween Live2DControllerQx::Fade(float alpha, float time, Ease ease, Callback<> done) {
  Node().SetActive(true);
  // Each fade takes a number. An older one runs on but no longer touches the alpha, nor switches
  // the object off at its end; it just calls its done.
  const int fade = ++fades;
  const auto show = [=, this](float to) {
    if (fade == fades) raw_img->SetAlpha(to);
  };
  return Animate(
             Ref<Live2DControllerQx>(this), [this] { return raw_img->Alpha(); }, show, alpha, time)
      .With(ease)
      .Then({this, [=, this] {
               if (fade == fades && alpha == 0) Node().SetActive(false);
               done();
             }});
}

// ---- Motions and expressions ----

void Live2DControllerQx::ResetMotion() {
  // Cleared first, so that both of the following start at once instead of blending from an old
  // pose.
  first_anim_play = first_exp_play = false;
  PlayAnimation("idle_basic");
  PlayExpression("exp_normal01");
}

void Live2DControllerQx::PlayAnimation(std::string_view name, float fade) {
  if (name.empty()) return;
  if (SetEnabledMouthMotionComponent(name)) {
    // The expression that follows a special motion cuts in without a fade.
    first_exp_play = false;
    PlaySpecialMouth(name);
  } else {
    live2dAnimator->SetLayerWeight(kSpecialMouthLayer, 0);
  }
  live2dAnimator->SetSpeed(1);
  // Before the first seen frame there is no fade; after it, a collaboration model takes 0.3
  // seconds whatever the caller asked for.
  live2dAnimator->CrossFade(name, !first_anim_play ? 0 : is_collaboration ? kCollaborationFade : fade);
  setDisableOverride = true;
}

void Live2DControllerQx::PlayExpression(std::string_view name, float fade) {
  if (name.empty()) return;
  live2dAnimator->SetSpeed(1);
  live2dAnimator->CrossFade(name, first_exp_play ? fade : 0, kExpressionLayer);
  // An expression also has the motion looked at again, so the wait for blinking and breath starts
  // over at the motion's full length.
  setDisableOverride = true;
}

bool Live2DControllerQx::SetEnabledMouthMotionComponent(std::string_view motion) {
  const bool special = Contains(motion, "sp_");
  life->mouth.enabled = life->blink.enabled = !special;
  // The component no longer moves the mouth, so an opening left from speech is closed here.
  if (special) life->mouth.opening = 0;
  return special;
}

void Live2DControllerQx::PlaySpecialMouth(std::string_view name) {
  // A motion without a state of its own on this layer gets weight 0, which leaves the mouth to the
  // other layers.
  live2dAnimator->SetLayerWeight(kSpecialMouthLayer, live2dAnimator->Has(name) ? 1 : 0);
  live2dAnimator->Play(name, kSpecialMouthLayer);
}

void Live2DControllerQx::PlayTere(std::string_view name) {
  const bool both = name == "tere_on";
  // Cheeks in x, ears in y: "tere_mimi_on" gives (0, 1) and an unknown name (0, 0). The tween
  // starts from the present blush, so a change halfway does not jump.
  const Vec2 target{both || name == "tere_hoppe_on" ? 1.0f : 0, both || name == "tere_mimi_on" ? 1.0f : 0};
  tere_tween.Kill();
  tere_tween = Animate(
      Ref<Live2DControllerQx>(this), [this] { return tere; }, [this](Vec2 to) { tere = to; }, target,
      kBlushSeconds);
}

// ---- Speaking ----

Sound Live2DControllerQx::PlayVoice(std::string file, Callback<Sound> started, Callback<> ended) {
  // Taken at once, so that a voice which is still loading is called off by the next one or by its speaker's
  // end.
  const Sound voice =
      AudioManager::Instance()->PlayVoice(std::move(file), std::move(started), std::move(ended));
  if (life) SetLipsAudioSource(voice);
  return voice;
}

void Live2DControllerQx::SetLipsAudioSource(const Sound& voice) {
  // Setting the same voice again must not stop it.
  if (life->mouth.voice != voice) life->mouth.voice.Stop();
  // A text still being mouthed would otherwise go on to its next stretch and move the mouth
  // against the voice.
  function_tweener.Kill();
  StopFadeMouth();
  life->mouth.blend = Mouth::Blend::Override;
  life->mouth.voice = voice;
}

std::vector<float> Live2DControllerQx::ReadText(std::string_view text) {
  life->mouth.voice = {};
  function_tweener.Kill();
  lips_times = SpeakingTimes(text);
  LipsTextControl(0);
  return lips_times;
}

// Plays one stretch and plans the next call after its length, until the index passes the last one
// and the mouth closes. An empty list closes it at once.
void Live2DControllerQx::LipsTextControl(std::size_t index) {
  life->mouth.blend = Mouth::Blend::Override;
  StopFadeMouth();
  if (index >= lips_times.size()) {
    life->mouth.opening = 0;
    return;
  }
  const bool speaks = index % 2 == 0;
  // From a mouth that the line before left open it would hardly move.
  if (speaks) life->mouth.opening = 0;
  // While speaking, the mouth swings between 0 and 0.75 without end; the next step stops it.
  temp_tween = speaks ? MoveMouthTo(0.75f, 0.17f).With(Ease::InOutBounce).Looping(-1, Loop::ThereAndBack)
                      : MoveMouthTo(0, 0.1f);
  function_tweener = After(lips_times[index], {this, [=, this] { LipsTextControl(index + 1); }}).InRealTime();
}

Tween Live2DControllerQx::MoveMouthTo(float opening, float seconds) {
  Mouth* mouth = &life->mouth;
  return Animate(
      life, [mouth] { return mouth->opening; }, [mouth](float to) { mouth->opening = to; }, opening, seconds);
}

void Live2DControllerQx::StopReadText() {
  StopFadeMouth();
  // The planned step has to go as well, or it would open the mouth again.
  function_tweener.Kill();
  life->mouth.voice = {};
  life->mouth.opening = 0;
}

// ---- Following the finger ----

void Live2DControllerQx::AddLookFunction(Vec2 center) {
  // The first centre is kept; a later call with another one merely switches the looking on.
  if (!look_center) look_center = center;
  LookFunction(true);
}

void Live2DControllerQx::LookFunction(bool on) {
  if (!look_center) return;
  // A return still under way would otherwise switch the gaze off just after it was asked for
  // again.
  lookTween.Kill();
  isReturnZero = !on;
  if (on) {
    life->gaze.enabled = true;
    return;
  }
  // The gaze stays enabled for 0.29 seconds with a target of zero, so that the eyes move back to
  // the middle before it is switched off.
  lookTween =
      After(kLookReturnSeconds, {this, [this] { isReturnZero = life->gaze.enabled = false; }}).InRealTime();
}

void Live2DControllerQx::SetLookFunctionPlusVec(Vec2 offset, Vec2 canvas_size) {
  if (!look_center || canvas_size.x == 0 || canvas_size.y == 0) return;
  // In halves of the canvas: 190 on a width of 760 gives 0.5.
  life->gaze.offset = {2 * offset.x / canvas_size.x, 2 * offset.y / canvas_size.y};
}

Vec2 Live2DControllerQx::LookTarget() const {
  if (!look_center || isReturnZero || !Service<Input>().IsHeld()) return {};
  const Vec2 finger = Service<Input>().Position(), screen = Service<Screen>().Size();
  // A finger at (190, 0) on a screen of 760 by 1600 gives (0.5, 0); with a centre of (0, 0.3) the
  // target is (0.5, -0.3).
  return Vec2{2 * finger.x / screen.x, 2 * finger.y / screen.y} - *look_center;
}

}  // namespace velumen
