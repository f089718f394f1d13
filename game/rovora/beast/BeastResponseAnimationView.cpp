/*
 * Plays the beast's reactions from the rows of the reaction table. `Show` has to come first, as it
 * loads the figure, pictures and sounds and places effects and balloon for the beast's height. A
 * reaction then starts a looping motion, a balloon, particles and a hop side by side, and its task
 * itself waits only for the sounds. The loop and the two tweens are kept as members, so that the
 * next reaction or the end can cut them short.
 */
#include "game/rovora/beast/BeastResponseAnimationView.h"

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/templates/Registered.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "engine/values/Random.h"
#include "game/resources/characters/QxMiniKyara.h"
#include "game/resources/content/ResourceManager.h"
#include "game/resources/sound/AudioManager.h"
#include "game/rovora/beast/BeastStand.h"
#include "game/rovora/beast/EventBeast.h"

namespace velumen {
namespace {

namespace responses = BeastResponseConstantData;

const Registered<BeastResponseAnimationView> registered;

// In seconds. Opening and staying add up to 1.
constexpr float kBalloonOpens = 0.35f, kBalloonStays = 0.65f, kBalloonCloses = 0.2f;

// For a large beast "rovora_beast_effect_sweat_{0}" becomes "rovora_beast_effect_sweat_l".
std::string EffectPicture(const responses::Reaction& reaction, const RovoraBeastInfo& beast) {
  return Format(reaction.effect, responses::GetBeastEffectPrefabSizeName(beast.effect_size));
}

}  // namespace

Task BeastResponseAnimationView::Show(BeastId id) {
  using enum ResourceManager::FileType;
  const RovoraBeastInfo beast = DataManager::rovoraBeastTable().GetInfo(id);
  std::vector<ResourceManager::Entry> files{{BeastFigureFile(id), Object}};
  for (const responses::Reaction& reaction : responses::Reactions()) {
    if (!reaction.sound.empty()) files.push_back({reaction.sound, Object});
    if (!reaction.balloon.empty()) files.push_back({reaction.balloon, Sprite});
    if (!reaction.effect.empty()) files.push_back({EffectPicture(reaction, beast), Sprite});
  }
  // If loading fails, the nest stays as it was. The lambda may refer to `files` because the list
  // lives in this task until the wait is over.
  if (!co_await Called(
          [&](Callback<> loaded) { ResourceManager::Instance()->LoadMultipleByList(files, loaded); }))
    co_return;

  stand->Show(id);
  for (const responses::Reaction& reaction : responses::Reactions()) {
    if (const Ref<Particles> effect = GetParticleObject(reaction.state)) {
      effect->SetSprite(ResourceManager::Instance()->GetSpriteDirect(EffectPicture(reaction, beast)));
      effect->Node().place.SetLocal(responses::GetBeastResponsePosition(reaction.state, beast.height));
    }
  }
  balloon->Node().place.SetAnchoredY(responses::GetBeastBalloonResponsePosY(beast.height));
}

Task BeastResponseAnimationView::PlayResponseAnimation(std::string motionName) {
  const AnimationState state = responses::ConvertAnimationState(motionName);
  // An unknown name still goes on with the empty reaction, which stops the old motion, hides the
  // balloon and finishes the hop.
  if (state == AnimationState::None) log::Error("PlayAnimation: motionName=" + motionName + " is not found.");
  co_await PlayAnimation(responses::ReactionOf(state));
}

// Takes the reaction by value, since it is still read after the waits between sounds.
Task BeastResponseAnimationView::PlayAnimation(responses::Reaction reaction) {
  if (reaction.state == AnimationState::Out) {
    Start(PlayEndAnimation());
    co_return;
  }
  // The old loop has to stop first, or two of them would restart motions on the same animator.
  repeating.Stop();
  repeating = Start(RepeatMotion(reaction.motion));
  OpenBalloon(reaction.balloon);
  if (const Ref<Particles> effect = GetParticleObject(reaction.state)) {
    effect->Node().SetActive(true);
    effect->Play();
  }
  PlayBeastResponseTweenAnimation(reaction.move);

  // The times count from the start of the reaction and have to ascend; `now` is the last one
  // reached. For {0, 0.18, 0.38} the first sound comes without a wait, the next after 0.18 s and
  // the last after another 0.2 s.
  float now = 0;
  for (const float time : reaction.sound_times) {
    if (time > now) co_await Seconds(time - std::exchange(now, time));
    AudioManager::Instance()->PlaySe(reaction.sound);
  }
}

// Starts the motion afresh whenever it has run through, and ends only when `repeating` is stopped.
// Without a figure, or if the figure lacks the motion, it ends at once.
Task BeastResponseAnimationView::RepeatMotion(std::string motion) {
  const Ref<QxMiniKyara> beast = stand->Beast();
  if (!beast || !beast->animator()->Has(motion)) co_return;
  for (;;) {
    beast->PlayAnimator(motion, 0, 0);
    co_await Until([beast] { return beast->animator()->Current().NormalizedTime() >= 1; });
  }
}

Task BeastResponseAnimationView::PlayEndAnimation() {
  repeating.Stop();
  // What is in the air flies on to its end.
  for (Particles* effect : {&*sweat, &*hearts, &*notes, &*glitter}) effect->Stop();
  balloon_motion.Kill();
  balloon_motion = ScaleTo(&balloon->Node(), {}, kBalloonCloses).With(Ease::InBack);
  // A new balloon kills this tween while it closes. The wait then gives false, and the balloon
  // that has just opened must stay visible.
  if (co_await balloon_motion) balloon->Node().SetActive(false);
}

Task BeastResponseAnimationView::PlayMiniBeastAnimation() {
  // The number drawn is taken as an `AnimationState`, counted from `Question`, so reordering that
  // enumeration changes which reactions can come here.
  co_await PlayAnimation(responses::ReactionOf(AnimationState{Service<Random>().Range(0, 3)}));
  // Sounds can be over sooner than the rest: `Question` has its only one at 0.2 s, but its balloon
  // takes a full second.
  co_await AllOf(balloon_motion, _playingSequence);
  co_await PlayEndAnimation();
}

void BeastResponseAnimationView::OpenBalloon(const std::string& picture) {
  const Ref<Object> paper = &balloon->Node();
  // Killed before scale and angle are set, so that an earlier tween can't overwrite the starting
  // pose.
  balloon_motion.Kill();
  paper->SetActive(!picture.empty());
  if (picture.empty()) return;
  balloon->SetSprite(picture);
  paper->place.SetScale(0);
  paper->place.SetAngle(16);
  // The turn starts together with the opening but lasts 1 s instead of 0.35 s. That keeps the
  // sequence running while the balloon stays.
  balloon_motion = Sequence(this)
                       .Append(ScaleTo(paper, {1, 1}, kBalloonOpens).With(Ease::OutBack))
                       .Join(TurnTo(paper, -8, kBalloonOpens + kBalloonStays).With(Ease::OutElastic));
}

void BeastResponseAnimationView::PlayBeastResponseTweenAnimation(const responses::Move& move) {
  // Completed, not killed: every move ends at 0, so the body is back in its place before the next
  // one starts. A kill would leave it in mid-air.
  _playingSequence.Complete();
  const Ref<Object> body = stand->body;
  const Sequence moves(this);
  // Each hop goes up and back: `ManyHearts` has three with 0.3 s per way, 1.8 s in all.
  for (int hop = 0; hop < move.hops; ++hop)
    moves.Append(MoveToY(body, move.distance, move.seconds)).Append(MoveToY(body, 0, move.seconds));
  if (move.shakes) {
    for (const float x : {move.distance, -move.distance, 0.0f}) moves.Append(MoveToX(body, x, move.seconds));
  }
  _playingSequence = moves.With(move.ease);
}

// The four states here are the ones whose rows name an effect picture. `Show` relies on that
// match, so a new effect needs a case here as well as its row.
Ref<Particles> BeastResponseAnimationView::GetParticleObject(AnimationState state) const {
  switch (state) {
    case AnimationState::Sweat:
      return sweat;
    case AnimationState::ManyHearts:
      return hearts;
    case AnimationState::Enjoy:
      return notes;
    case AnimationState::Glitter:
      return glitter;
    default:
      return nullptr;
  }
}

}  // namespace velumen
