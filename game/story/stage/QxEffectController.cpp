/*
 * Puts weather, head marks and other particle effects on a story's stage, and shakes or hops what
 * stands there. PlayWaitCommand hands a command to its Play overload, but runs the whole-stage
 * shake itself, as that alone is awaited. Showing builds an effect from a template picked by name,
 * hangs it on the stage, a model or a picture, and files it in dict, where stopping and relayering
 * find it again. Models and pictures are reached through functions set from outside; one left
 * empty finds nothing.
 */
#include "game/story/stage/QxEffectController.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/figures/Figure.h"
#include "engine/particles/Particles.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ErrorManager.h"
#include "game/resources/characters/Live2DControllerQx.h"
#include "game/resources/characters/Live2DManager.h"
#include "game/resources/content/ResourceManager.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryScripts.h"
#include "game/story/stage/Jolt.h"
#include "game/story/stage/StoryImage.h"

namespace velumen {
namespace {

const Registered<QxEffectController> registered;

// Matched by the whole name, and decides scale and place when an effect is shown. The prefix table
// in Make picks the template separately, so a new mark has to suit both: a head_ name left out
// here would get the mark template but be placed by the script's position.
constexpr std::string_view chara_effect_name[] = {
    "head_angry_ec",  "head_ase_ec",      "head_bikuri_ec",   "head_kiduki_ec", "head_kira_ec",
    "head_onpu_ec",   "head_ooase_ec",    "head_question_ec", "head_shock_ec",  "head_tameiki_ec",
    "hakkou_fire_ec", "head_laughter_ec", "head_heart_ec"};
constexpr std::string_view global_effect_name[] = {
    "flowerpiece_ec", "flashlight_ec", "kinkira_ec",   "kiri_ec",     "kiri2_ec", "kiri3_ec",
    "moya_ec",        "rain_hard_ec",  "rain_soft_ec", "elevator_ec", "storm_ec", "snow_ec"};

constexpr float kMarkScaleOnModel = 0.176f, kMarkScaleOnPicture = 145;
constexpr Vec2 kHeadOfModel{0, 0.6f}, kHeadOfChild{0, 0.32f}, kHeadOfPicture{0, 302};
constexpr float kUsualShakeRange = 0.55f, kUsualShakeTime = 0.3f, kShakePeriod = 0.2f,
                kImageShakePeriod = 0.195f;
constexpr float kAfterglowSeconds = 5;

template <class Visit>
void EachGraphic(const Object& root, const Visit& visit) {
  for (const Ref<Graphic>& graphic : root.FindAll<Graphic>()) visit(*graphic);
  root.EachChild([&](const Object& child) { EachGraphic(child, visit); });
}

// Adds to the orders that the template already has, so its parts keep their order among
// themselves: 0 and 1 raised by 20 become 20 and 21. A graphic without a number counts as 0.
void RaiseOrder(const Object& effect, int by) {
  EachGraphic(effect, [by](Graphic& graphic) {
    // Summed in 64 bits, because INT_MAX + 1 would overflow an int before the clamp could hold it
    // at INT_MAX.
    const std::int64_t raised = std::int64_t{graphic.GetOrder().number.value_or(0)} + by;
    graphic.SetOrder(
        {graphic.GetOrder().layer, static_cast<int>(std::clamp<std::int64_t>(raised, INT_MIN, INT_MAX))});
  });
}

// Zero in a script means not given: OrUsual(0, 0.55) is 0.55, while 0.3 stays 0.3.
float OrUsual(float value, float usual) { return value == 0 ? usual : value; }

}  // namespace

// Takes the command by value, so that the coroutine itself owns what shake points into.
Routine QxEffectController::PlayWaitCommand(StoryCommand command) {
  namespace C = EffectCommandType;
  const auto* shake = command.As<C::Shake>();
  if (!shake) {
    command.HandTo<C::Show, C::Stop, C::CharaShake, C::CharaJump, C::Vibration, C::ScreenEffect,
                   QxEffectCommandType::ForceChangeLayer>([this](const auto& known) { Play(known); });
    co_return;
  }
  const float range = OrUsual(shake->shakeDistance, kUsualShakeRange),
              time = OrUsual(shake->time, kUsualShakeTime);
  // These two run unawaited. The picture shake below lasts the same time, so waiting for it covers
  // them too; without an image_root the script goes on at once.
  for (const Ref<Object>& root : {live2d_root, chara_root}) {
    if (root) Jolt::Of(*root)->Shake(range, time, kShakePeriod);
  }
  // Pictures swing a fifth as far: the usual 0.55 becomes 0.11.
  if (image_root) co_await Jolt::Of(*image_root)->Shake(range / 5, time, kImageShakePeriod);
}

void QxEffectController::DeleteAllParticle() {
  for (const auto& [name, effect] : dict) {
    if (effect) effect->Node().Destroy();
  }
  dict.clear();
}

// Goes by the names that Make gives, and only through direct children, so target has to be the
// object the marks were hung on. Their entries in dict stay, and then find nothing.
void QxEffectController::StopCharaEffect(const Object& target) {
  for (const Ref<Object>& child : target.Children()) {
    if (Contains(child->name, "head_")) child->Destroy();
  }
}

Ref<Object> QxEffectController::Make(const std::string& name, const Ref<Object>& parent) {
  const std::pair<std::string_view, const Template*> kinds[] = {
      {"head_", &mark},       {"hakkou", &mark},   {"snow", &falling},  {"flower", &falling},
      {"rain", &rain},        {"storm", &storm},   {"tornado", &storm}, {"hinoko", &rising},
      {"suityu", &rising},    {"kiri", &mist},     {"moya", &mist},     {"aurora", &mist},
      {"flashlight", &flash}, {"zangeki", &flash}, {"dageki", &flash},  {"hanabi", &fireworks},
      {"elevator", &elevator}};
  // The first prefix that fits wins: kiri3_ec takes mist. A name that fits none, such as
  // kinkira_ec, takes twinkling.
  const auto kind =
      std::ranges::find_if(kinds, [&](const auto& each) { return name.starts_with(each.first); });
  const Ref<Object> effect = (kind == std::end(kinds) ? twinkling : *kind->second).Make(parent);
  effect->name = name;
  if (name.starts_with("elevator")) return effect;  // it has its own pictures
  const Ref<Particles> source = effect->FindBelow<Particles>();
  ResourceManager::Instance()->GetSprite(name, {source, &Particles::SetSprite});
  return effect;
}

void QxEffectController::Play(const EffectCommandType::Show& show) {
  const std::string name = GetEffectName(show.filename), &who = show.charaSystemName;
  if (!ResourceManager::Instance()->GetObjectDirect(name)) return;
  // These hang on the controller itself; the script's position, layer and character are not looked
  // at.
  if (std::ranges::count(global_effect_name, name))
    return dict.Put(show.systemName, Make(name, &Node())->Add<Effect>());

  Ref<Object> parent = &Node();
  int order = show.layer;
  // The name is looked up as a model first and as a picture second. Once either is found, its
  // order replaces the script's layer.
  const Ref<Live2DControllerQx> model =
      !who.empty() && GetLive2dController ? GetLive2dController(who) : nullptr;
  if (model) {
    parent = &model->GetFigure()->Node();
    order = model->GetOrderInLayer();
  } else if (!who.empty()) {
    const Ref<StoryImage> picture = GetStoryImage ? GetStoryImage(who) : nullptr;
    if (!picture)
      return ErrorManager::Instance()->DisplayLog("エフェクト用の参考キャラまたはイメージがありません : " +
                                                  who);
    if (!picture->img()->GetSprite()) return;
    parent = &picture->Node();
    order = OrderOf(*parent).number;
  }

  const Ref<Object> effect = Make(name, parent);
  if (std::ranges::count(chara_effect_name, name)) {
    effect->place.SetScale(model ? kMarkScaleOnModel : kMarkScaleOnPicture);
    effect->place.SetLocal(!model                                      ? kHeadOfPicture
                           : Live2DManager::CheckIsChild(parent->name) ? kHeadOfChild
                                                                       : kHeadOfModel);
    // Beside the head, on the side that is not in the wings.
    if (parent->place.Local().x > 0)
      effect->Child(0)->place.SetAnchoredX(-effect->Child(0)->place.Anchored().x);
  } else {
    // A model stands in the world of its own camera, and the effects are measured for a canvas.
    const float unit = model ? Live2DManager::Instance()->WorldFactor() : 1;
    effect->place.SetScale(unit);
    effect->place.SetLocal(StoryInfo::GetPosbyInputVector(show.pos) * unit);
  }
  RaiseOrder(*effect, order);
  dict.Put(show.systemName, effect->Add<Effect>());
}

void QxEffectController::Play(const EffectCommandType::Stop& stop) {
  const Ref<Effect> effect = dict.Take(stop.systemName);
  if (!effect) return;
  bool loops = false;
  EachGraphic(effect->Node(), [&](Graphic& graphic) {
    if (auto* source = dynamic_cast<Particles*>(&graphic))
      loops |= std::exchange(source->settings.looping, false);
  });
  // Particles already in the air may finish: with a duration of 2 the effect is destroyed after 2
  // + 5 = 7 seconds. Its name is free at once, since Take has removed it.
  const bool runs_out = loops && !stop.immediateStop;
  effect->Node().Destroy(
      runs_out ? effect->Node().FindBelow<Particles>()->settings.duration + kAfterglowSeconds : 0);
}

// Pictures come before characters of the same name. Finding a character also lights it up, so a
// shake or a hop brings its colour back.
Ref<Object> QxEffectController::FindPicture(const std::string& name) const {
  if (const Ref<StoryImage> picture = GetStoryImage ? GetStoryImage(name) : nullptr) return &picture->Node();
  const Ref<StoryImage> chara = GetKyara ? GetKyara(name) : nullptr;
  if (chara && HighlightChara) HighlightChara(name);
  return chara ? &chara->Node() : nullptr;
}

void QxEffectController::Play(const EffectCommandType::CharaShake& shake) {
  const Ref<Live2DControllerQx> model =
      GetLive2dController ? GetLive2dController(shake.charaSystemName) : nullptr;
  const Ref<Object> target = model ? Ref<Object>(&model->Node()) : FindPicture(shake.charaSystemName);
  if (target)
    Jolt::Of(*target)->Shake(OrUsual(shake.shakeDistance, kUsualShakeRange),
                             OrUsual(shake.time, kUsualShakeTime), kShakePeriod);
}

// Looks among pictures and flat characters only; a model's name finds nothing here unless one of
// those shares it.
void QxEffectController::Play(const EffectCommandType::CharaJump& jump) {
  if (const Ref<Object> target = FindPicture(jump.charaSystemName)) Jolt::Of(*target)->Hop();
}

void QxEffectController::Play(const EffectCommandType::Vibration&) { Service<Device>().OnVibrate.Fire(); }

void QxEffectController::Play(const QxEffectCommandType::ForceChangeLayer& change) {
  if (const Ref<Effect> effect = dict.Find(change.systemName)) RaiseOrder(effect->Node(), change.addLayer);
}

}  // namespace velumen
