/*
 * Plays the rank-up scene and reports back when the player has closed it. `InitRankUp` stores the
 * callback, fills the numbers and gauges, hides what is to appear later and starts
 * `StartAnimation`. That routine sets `takes_tap` at its end, which lets `OnOkButton` start
 * `Finish`; this fades the scene out, schedules the object's destruction and calls back.
 */
#include "game/ui/notices/UserRankUpController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/animation/EffectAnimator.h"
#include "engine/device/Platform.h"
#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/text/Label.h"
#include "engine/values/Format.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/GlobalInfo.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen {
namespace {

const Registered<UserRankUpController> registered;

constexpr const char* TP_LIMIT_OVER = "<color=#bdff20>{0}</color> / {1}";
constexpr const char* MP_LIMIT_OVER = "<color=#ff9920>{0}</color> / {1}";
constexpr const char* DEFAULT_TP_MP = "{0}/{1}";

// The beats of the sounds, which the template's keys and delays follow.
constexpr float kGathering = 1.75f, kFlash = 0.16f, kOpening = 0.29f;
constexpr float kFade = 0.5f;
constexpr float kTurn = 25;
constexpr float kLastSparks = 7;

float Share(int part, int whole) {
  // A whole of zero gives an empty bar instead of a division by zero, and the clamp keeps the bar
  // between empty and full.
  return whole == 0 ? 0 : std::clamp(static_cast<float>(part) / static_cast<float>(whole), 0.0f, 1.0f);
}

/// What is above `usual` fills a second bar, up to `most`.
void ShowGauge(const Object& gauge, int value, int usual, int most, const char* text_when_over) {
  const bool over = value > usual;
  gauge.Child("track/fill")->Find<Image>()->SetFillAmount(over ? 1 : Share(value, usual));
  // With a value of 150, a usual limit of 100 and a most of 200, the first bar is full and this
  // one is at 50 of 100, so half. At exactly 100 it stays empty, because `over` needs more than
  // the usual.
  gauge.Child("track/over")->Find<Image>()->SetFillAmount(over ? Share(value - usual, most - usual) : 0);
  gauge.Child("value")->Find<Label>()->SetText(Format(over ? text_when_over : DEFAULT_TP_MP, value, usual));
}

/// A number stands up like a paper in a pop-up book: a little too far, and back.
Sequence SpringUp(const Ref<Object>& number) {
  // The stretch to 1.23 ends at 0.1 seconds, and the return starts at 0.11 and ends at 0.243.
  // Callers insert their own steps on the same time line.
  return Sequence(number).Append(ScaleToY(number, 1.23f, 0.1f)).Insert(0.11f, ScaleToY(number, 1, 0.133f));
}

}  // namespace

void UserRankUpController::InitRankUp(int before, int after, Callback<> callback) {
  closeCallback = std::move(callback);
  reviewPopup = after == reviewPopupRank;
  beforeLevelText->Find<Label>()->SetText(std::to_string(before));
  afterLevelText->Find<Label>()->SetText(std::to_string(after));

  const PlayerMainInfo& player = DataManager::main_info();
  const GlobalInfo& global = DataManager::global_info();
  ShowGauge(*tp, player.tp, player.tp_max_val, 2 * player.tp_max_val, TP_LIMIT_OVER);
  ShowGauge(*mp, player.mp, global.Default_MP, global.MAX_MP, MP_LIMIT_OVER);

  // These start values must be set before the routine starts: it only animates towards the visible
  // state, so without them the numbers, triangle and button would be seen from the beginning.
  beforeLevelText->place.SetScaleY(0);
  afterLevelText->place.SetScaleY(0);
  triangleText->SetAlpha(0);
  buttonAlpha->SetAlpha(0);
  Start(StartAnimation());
}

Routine UserRankUpController::StartAnimation() {
  const Ref<AudioManager> audio = AudioManager::Instance();
  rankupAnimator->Play("glo_user_rankup");
  FadeTo(tapScreenObj, 0.5f, kFade);
  audio->PlaySe("user_rankup1_se");
  co_await Seconds(kGathering);
  audio->PlaySe("user_rankup2_se");
  co_await Seconds(kFlash);
  audio->PlaySe("user_rankup3_se");
  // Neither spin is awaited, so both circles keep turning while the routine goes on. Linear easing
  // over a full turn hides the point where the loop begins again.
  SpinTo(mahoujinAlphaTrans, -360, kTurn).With(Ease::Linear).Looping(-1);
  SpinTo(mahoujinAddTrans, -360, kTurn).With(Ease::Linear).Looping(-1);
  co_await Seconds(kOpening);

  // The triangle's move starts at 0.233 and lasts as long again, so it ends the sequence at 0.466
  // seconds. Only then does the second number rise.
  co_await SpringUp(beforeLevelText)
      .Insert(0, FadeTo(triangleText, 1, 0.267f))
      .Insert(0.233f, MoveToX(&triangleText->Node(), 16, 0.233f).Relative())
      .With(Ease::OutCubic);
  co_await SpringUp(afterLevelText).Insert(0.1f, FadeTo(buttonAlpha, 1, 0.133f));
  if (reviewPopup) Service<AppStore>().OnAskForReview.Fire();
  // Set last, so that the closing fades cannot start while this routine is still animating the
  // same objects.
  takes_tap = true;
}

void UserRankUpController::OnOkButton() {
  // The flag is read and cleared in one step, so a second tap cannot start `Finish` again and call
  // `closeCallback` twice.
  if (std::exchange(takes_tap, false)) Start(Finish());
}

Routine UserRankUpController::Finish() {
  // Ending the loop stops new rounds of sparks but lets those already flying live out their time.
  ParticleEffect(kiraParticles).SetLooping(false);
  FadeTo(rankupAnimator->Node().Find<CanvasGroup>(), 0, kFade);
  FadeTo(tapScreenObj, 0, kFade);
  co_await Seconds(kFade);
  rankupAnimator->Node().SetActive(false);
  tapScreenObj->Node().SetActive(false);
  // The delay leaves time for the last sparks and keeps this object, with its `closeCallback`,
  // alive for the call below. The caller hears back after the half-second fade, not after these
  // seven seconds.
  Node().Destroy(kLastSparks);
  closeCallback();
}

}  // namespace velumen
