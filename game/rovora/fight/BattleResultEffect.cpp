/*
 * Plays the banner that closes a battle. Each part is timed from the start of PlayAnimation, and
 * timers and tweens are gathered in one scope, so Hide can call off whatever has not happened yet.
 */
#include "game/rovora/fight/BattleResultEffect.h"

#include "engine/draw/Fades.h"
#include "engine/draw/Image.h"
#include "engine/objects/Moves.h"
#include "engine/particles/ParticleEffect.h"
#include "engine/templates/Registered.h"
#include "game/rovora/dungeon/DungeonSounds.h"

namespace velumen {
namespace {

const Registered<BattleResultEffect> registered;

// Letters and plates are timed in frames of 1/30 s.
constexpr float kBannerFrame = 1 / 30.0f;

}  // namespace

void BattleResultEffect::At(float seconds, std::function<void()> deed) {
  After(seconds, {this, std::move(deed)}).In(playing);
}

void BattleResultEffect::Hide() {
  playing.Cancel();
  winResultObject->SetActive(false);
  loseResultObjects->SetActive(false);
}

void BattleResultEffect::PlayAnimation(bool isWin) {
  // Clears a banner still playing, so its late letters cannot fall into the new one.
  Hide();
  isWin ? PlayWin() : PlayLose();
}

void BattleResultEffect::Drop(const std::vector<Ref<Object>>& letters, float first_frame, float frames_apart,
                              float height) {
  float frame = first_frame;
  for (const Ref<Object>& letter : letters) {
    letter->SetActive(false);
    letter->place.SetAnchoredY(height);
    // The third letter of a win comes at frame 26 + 2 * 3 = 32, about 1.07 s in.
    At(frame * kBannerFrame, [this, letter] {
      letter->SetActive(true);
      MoveToY(letter, 0, 0.3f).With(Ease::OutBounce).In(playing);
    });
    frame += frames_apart;
  }
}

void BattleResultEffect::PlayWin() {
  winResultObject->SetActive(true);
  At(0.5f, [] { PlaySe(DungeonSeType::BattleWin); });
  Drop(winTextImages, 26, 3, 500);
  for (const Ref<Image>& plate : winCharBackImages) {
    plate->SetAlpha(0);
    FadeTo(plate, 1, 5 * kBannerFrame).With(Ease::Linear).Delayed(40 * kBannerFrame).In(playing);
  }
}

void BattleResultEffect::PlayLose() {
  // Switched off before their parent is shown, so they wait for the timer below.
  loseBgParticle->SetActive(false);
  rovoraDisasterLose->SetActive(false);
  loseResultObjects->SetActive(true);
  const ParticleEffect dusk(loseBgParticle);
  At(0.5f, [this, dusk] {
    loseBgParticle->SetActive(true);
    rovoraDisasterLose->SetActive(true);
    dusk.Restart();
  });
  // Pausing 0.1 s before the end keeps the particles standing on the screen.
  At(0.5f + dusk.Duration() - 0.1f, [dusk] { dusk.Pause(); });
  At(20 * kBannerFrame, [] { PlaySe(DungeonSeType::BattleLose); });
  Drop(loseTextImages, 26, 4, 40);
  // With a height of 0 the dots appear in place.
  Drop(loseDotImages, 51, 5, 0);
}

}  // namespace velumen
