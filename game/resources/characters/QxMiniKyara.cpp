/*
 * Builds a mini character from a loaded model and turns requests for motions into triggers and
 * flags of its animator. `InstantiateMiniKyaraDirect` makes a holder with the figure on its first
 * child and then calls `Init`, which finds the figure and adds the transitions; the other methods
 * of the class work through that figure, so `Init` comes first. A motion that plays once leads
 * back to "idle", and a walk or run flag that is still on then takes over again. That is how a
 * character goes on walking after an attack.
 */
#include "game/resources/characters/QxMiniKyara.h"

#include <algorithm>

#include "engine/particles/ParticleEffect.h"
#include "game/resources/characters/QxMiniKyaraPosition.h"
#include "game/resources/characters/ShowFigure.h"
#include "game/resources/content/ResourceManager.h"

namespace velumen {
namespace {

using When = Transition::When;

constexpr float kMiniUnit = 1.0f / 42;
constexpr float kQuickFade = 0.08f, kSoftFade = 0.18f;
constexpr const char *kWalk = "WALK", *kRun = "RUN", *kStaysBeaten = "STAYS_BEATEN";

// One row ties a trigger to the state it starts and to the animation that asks for it. Rows
// without an animation are reached only through `SetTrigger`, since `PlayAnimation` returns early
// on `none`.
struct Triggered {
  const char* trigger;
  const char* state;
  MiniKyaraAnimation animation = MiniKyaraAnimation::none;
};
constexpr Triggered kTriggered[] = {
    {"DAMAGE", "damage", MiniKyaraAnimation::damage},
    {"WIN", "win", MiniKyaraAnimation::win},
    {"ATTACK", "attack", MiniKyaraAnimation::attack},
    {"SKILL", "skill", MiniKyaraAnimation::skill},
    {"LOSE", "lose", MiniKyaraAnimation::lose},
    {"SkillLeader", "exclusive_leader_skill", MiniKyaraAnimation::exclusive_leader_skill},
    {"IDLE_NO_WEAPON", "idle_no_weapon"},
    {"WIN_NO_WEAPON", "win_no_weapon"},
};
/// All others lead back to standing when they have played once.
constexpr std::string_view kLastingStates[] = {"idle", "idle_no_weapon", "walk", "run", "fly", "fall"};

// The state names here must match those of the model. No transition leads from "run" to "walk":
// when running stops while the walk flag is still on, the figure passes through "idle" and walks
// on from there.
void AddTransitions(Animator& animator, const AnimationSet& animations) {
  for (const Triggered& each : kTriggered) {
    // An empty `from` stands for whatever state is current, so a trigger also breaks into a walk
    // or another motion.
    animator.AddTransition({"", each.state, When::Trigger, each.trigger, kQuickFade});
  }
  for (const char* from : {"idle", "idle_no_weapon", "walk"}) {
    animator.AddTransition({from, "run", When::FlagOn, kRun, kQuickFade});
    animator.AddTransition({from, "walk", When::FlagOn, kWalk, kQuickFade});
  }
  animator.AddTransition({"walk", "idle", When::FlagOff, kWalk, kSoftFade});
  animator.AddTransition({"run", "idle", When::FlagOff, kRun, kSoftFade});
  // Goes by the states that the model has, so a motion missing from the table above also finds its
  // way back. "attack" gets a transition to "idle", "walk" gets none because its flag ends it.
  // That of "lose" also bears the name of a flag, which keeps the loser down while it is on.
  for (const AnimationState& state : animations.states) {
    if (std::ranges::count(kLastingStates, state.name)) continue;
    animator.AddTransition({.from = state.name,
                            .to = "idle",
                            .name = state.name == "lose" ? kStaysBeaten : "",
                            .fade = kSoftFade});
  }
}

/// A Disaster floats, and is held by its middle.
Vec2 FeetOf(const Rig& rig) {
  // "root" is preferred to "foot" where a rig has both.
  for (const char* name : {"root", "foot"}) {
    if (const auto part = rig.FindPart(name)) return rig.parts[*part].pivot;
  }
  return rig.view.Centre();
}

}  // namespace

// The first child must already carry a figure with its model, for the rig is read at once. Scale
// and position are set after the parent, so they count within it.
void QxMiniKyara::Init(float scale, const Ref<Object>& parent, Vec2 position, bool without_particles) {
  figure = Node().Child(0)->Find<Figure>();
  disableParticle = without_particles;
  const Rig& rig = figure->Model()->rig;
  figure->SetOrigin(FeetOf(rig), kMiniUnit);
  AddTransitions(*animator(), rig.animations);
  Node().SetParent(parent, Object::Keep::LocalValues);
  Node().place.SetScale(scale);
  Node().place.SetLocal(position);
}

void QxMiniKyara::SetOrderInLayer(int order, Layer layer) {
  // One above the particles: with order 10 the figure gets 11 and the particles start from 10.
  figure->SetOrder({layer, order + 1});
  if (!disableParticle) ParticleEffect(&figure->Node()).SetBaseOrder(layer, order);
}

// Walk and run are flags that last until `StopAnimation`; the others fire the trigger of their row
// in the table.
void QxMiniKyara::PlayAnimation(MiniKyaraAnimation animation) {
  if (animation == MiniKyaraAnimation::none) return;
  if (animation == MiniKyaraAnimation::walk) return SetBool(kWalk, true);
  if (animation == MiniKyaraAnimation::run) return SetBool(kRun, true);
  // Cleared before the trigger, so that a plain `lose` stands up again when it has played.
  SetBool(kStaysBeaten, false);
  for (const Triggered& each : kTriggered) {
    if (each.animation == animation) SetTrigger(each.trigger);
  }
}

void QxMiniKyara::PlayOutcome(bool won) {
  PlayAnimation(won ? MiniKyaraAnimation::win : MiniKyaraAnimation::lose);
  // Must come after `PlayAnimation`, which clears this flag. With `won` false, "lose" is triggered
  // and the flag then bars its way back to "idle".
  SetBool(kStaysBeaten, !won);
}

// Motions started by a trigger end by themselves, so for them this does nothing.
void QxMiniKyara::StopAnimation(MiniKyaraAnimation animation) {
  if (animation == MiniKyaraAnimation::walk) SetBool(kWalk, false);
  if (animation == MiniKyaraAnimation::run) SetBool(kRun, false);
}

void QxMiniKyara::PlayAnimator(std::string_view state, int layer, float normalized_time) {
  animator()->Play(state, layer, normalized_time);
}

void QxMiniKyara::ForcePlayAnimation(std::string_view state, int layer, float normalized_time) {
  // Comes first, or a walk flag left on would soon draw the figure away from the state asked for.
  animator()->Restart();
  PlayAnimator(state, layer, normalized_time);
}

std::string MiniKyaraFile(MissionCharaId id) { return "mission_chara_" + std::to_string(ToInt(id)); }

Ref<QxMiniKyara> InstantiateMiniKyaraDirect(const std::string& file, const Ref<Object>& parent, float scale,
                                            Vec2 position, bool disableParticle) {
  // The model is looked up before anything is added, so a failure leaves no empty object under the
  // parent. A missing parent takes the same way out.
  const SharedFigureModel model = parent ? LoadedFigureModel(file) : nullptr;
  if (!model) return nullptr;
  const Ref<Object> holder = parent->AddChild(file);
  const Ref<Object> body = holder->AddChild("figure");
  // The body and its model must stand before `Init`, which looks for them on the holder's first
  // child.
  body->Add<Figure>()->SetModel(model);
  body->Add<QxMiniKyaraPosition>();
  const Ref<QxMiniKyara> kyara = holder->Add<QxMiniKyara>();
  kyara->Init(scale, parent, position, disableParticle);
  return kyara;
}

Ref<QxMiniKyara> InstantiateMiniKyaraDirect(MissionCharaId id, const Ref<Object>& parent, float scale,
                                            Vec2 position, bool disableParticle) {
  return InstantiateMiniKyaraDirect(MiniKyaraFile(id), parent, scale, position, disableParticle);
}

void LoadMiniKyara(const std::string& file, const Ref<Object>& parent, float scale, Vec2 position,
                   Callback<Ref<QxMiniKyara>> made) {
  const Ref<ResourceManager> resources = ResourceManager::Instance();
  resources->GetObject(file, {resources, [=] {
                                // Nothing is built if the one who asked is gone, as nobody would
                                // take the character over. If the load failed, `made` gets the
                                // null that the direct call returns.
                                if (made.OwnerLives())
                                  made(InstantiateMiniKyaraDirect(file, parent, scale, position));
                              }});
}

}  // namespace velumen
