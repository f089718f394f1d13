/*
 * Plays gains as stars that pop out, hang for a moment and fall into the ends of gauge bars, which
 * then grow; a new trait gets a shorter show of its own. `AnimateParamGet` cuts the changes into
 * batches as large as the number of gauges and waits for each. `AnimateBatch` lays out the rows,
 * works out the times from the number of stars, and puts everything into one sequence, to which
 * `ThrowStars` adds the first flight. Both shows share the tween `playing`, and `Hide` clears up
 * after either.
 */
#include "game/training/lessons/ParamGetView.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Fades.h"
#include "engine/draw/Screen.h"
#include "engine/objects/Moves.h"
#include "engine/particles/Particles.h"
#include "engine/time/Called.h"
#include "engine/values/Format.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/resources/content/ResourceManager.h"
#include "game/training/model/IkuseiScreenUtil.h"
#include "game/training/model/IkuseiSoundManager.h"

namespace velumen::Ikusei {

namespace {

const Registered<ParamGetView> registered;

constexpr int kMostStarsOfOne = 10;
constexpr float kGaugeRow = 60;
constexpr float kStarPause = 0.05f, kStarsFall = 0.35f;

// One star for each five points begun: 1 to 5 give one, 6 gives two, and from 46 on it stays at
// ten.
int StarCount(int gain) { return gain <= 0 ? 0 : std::min((gain - 1) / 5 + 1, kMostStarsOfOne); }
// Up to a gain of 50 the scale is 0.8; 75 gives 0.95, and 100 or more 1.1.
float StarScale(int gain) { return std::clamp(0.8f + (gain - 50) / 50.0f * 0.3f, 0.8f, 1.1f); }

/// Left and right by turns, spread evenly however many there are, and all below the face.
Vec2 StarPlace(int number) {
  // Keeps only the fraction, so any number lands between 0 and 1. Star 0 gets 0.7 for both steps
  // and goes to (-225, 3).
  const auto spread = [number](float step) { return std::fmod(0.7f + number * step, 1.0f); };
  return {(number % 2 ? 1 : -1) * (50 + 250 * spread(0.7549f)), -130 + 190 * spread(0.5698f)};
}

}  // namespace

void ParamGetView::Build() {
  // Enough for every gauge to have its full ten at once, so the star numbers of a batch cannot run
  // past the list.
  for (std::size_t i = 0; i < kMostStarsOfOne * gauges.size(); ++i) stars.push_back(star.Make(starParent));
  Hide();
}

void ParamGetView::Initialize(CardId mainCard) {
  constexpr int smallCharaList[] = {3, 5, 6, 12, 16, 21}, adultBigCharaList[] = {5, 6},
                normalCharaList[] = {1, 4, 7, 9, 10, 11, 14, 17, 18, 20};
  const auto& card = DataManager::character_card_table().GetInfo(mainCard);
  const auto is_in = [&](const auto& list) { return std::ranges::count(list, ToInt(card.chara_id)) > 0; };
  // 5 and 6 stand in the small list too. As adults they must miss the first case below, and as
  // they are not in the normal list they end at 1.2; 3 stays at 0.8 even when adult.
  const bool has_grown = card.adult_flag && is_in(adultBigCharaList);
  hearts->Node().place.SetScale(is_in(smallCharaList) && !has_grown ? 0.8f
                                : is_in(normalCharaList)            ? 1
                                                                    : 1.2f);
}

void ParamGetView::Hide() {
  playing.Kill();
  for (const Ref<Object>& each : stars) each->SetActive(false);
  canvasGroup->Node().SetActive(false);
  characteristic->SetActive(false);
}

Task ParamGetView::AnimateParamGet(std::vector<ParamChange> changes) {
  for (auto first = changes.begin(); first != changes.end();) {
    // Five changes on three gauges make a batch of three and one of two. Sorting by gain happens
    // within a batch, not across them.
    const auto last = first + std::min(std::ssize(gauges), changes.end() - first);
    co_await AnimateBatch(std::vector(first, last));
    first = last;
  }
}

Task ParamGetView::AnimateBatch(std::vector<ParamChange> changes) {
  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameParamApperance);
  changes = ByGain(changes);
  const int rows = std::ssize(changes);
  baseImage->place.SetHeight(kGaugeRow * rows + 32);
  int count = 0;
  for (int i = 0; i < std::ssize(gauges); ++i) {
    gauges[i]->Node().SetActive(false);
    if (i >= rows) continue;
    gauges[i]->Show(changes[i]);
    gauges[i]->Node().place.SetAnchoredY(((rows - 1) / 2.0f - i) * kGaugeRow);
    count += StarCount(changes[i].Gain());
  }
  canvasGroup->SetAlpha(0);
  canvasGroup->Node().SetActive(true);

  // The last star is in place 0.15 s before the fall begins, and the last one has landed before
  // the gauges grow. Twelve stars fall from 1.2 s, and the bars grow from 1.65 s.
  const float falls_at = 0.6f + count * kStarPause, grows_at = falls_at + kStarsFall + 0.1f;
  const Sequence batch = Sequence(this).Append(FadeTo(canvasGroup, 1, 0.1f));
  for (int i = 0, thrown = 0; i < rows; ++i) {
    // Stars are numbered through the whole batch. If the first row throws four and the second two,
    // the second has `first` 4 and `thrown` 6.
    const int first = std::exchange(thrown, ThrowStars(batch, changes[i], thrown));
    // This needs the row already placed and filled by `Show`: the stars aim at the end of the bar
    // as it stands before it grows.
    const Vec2 target = FromScreen(*starParent, gauges[i]->BarEnd());
    for (int k = first; k < thrown; ++k) {
      // The starts are spread over 0.15 s, which with 0.2 s of falling keeps within `kStarsFall`.
      // With no stars the loop does not run, so `count` is never 0 here.
      const float start = falls_at + (kStarsFall - 0.2f) * k / count;
      batch.Insert(start, MoveLocalToX(stars[k], target.x, 0.2f))
          .Insert(start, MoveLocalToY(stars[k], target.y, 0.2f).With(Ease::InQuad))
          .Insert(start, ScaleTo(stars[k], {0.3f, 0.3f}, 0.2f).With(Ease::InQuad))
          .CallAt(start + 0.2f, {this, [this, k, target] {
                                   stars[k]->SetActive(false);
                                   sparks->Node().place.SetLocal(target);
                                   sparks->Emit(4);
                                 }});
    }
    batch.CallAt(grows_at, {this, [this, i, change = changes[i]] { gauges[i]->Animate(change, 0.5f); }});
  }
  if (std::ranges::any_of(changes, &ParamChange::Gain))
    batch.CallAt(falls_at - 0.1f, {this, [this, rows] { hearts->Emit(3 * rows); }});
  batch.CallAt(falls_at, {this, [] { IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameParamGet); }})
      .Insert(grows_at + 0.8f, FadeTo(canvasGroup, 0, 0.1f));
  playing = batch;
  co_await playing;
  Hide();
}

int ParamGetView::ThrowStars(const Sequence& flight, const ParamChange& change, int first) {
  const int end = first + StarCount(change.Gain());
  const float scale = StarScale(change.Gain());
  for (int k = first; k < end; ++k) {
    const Ref<Object>& each = stars[k];
    each->Find<Image>()->SetSprite(IkuseiUtil::LessonPicture("gain_star_", change.type));
    // A star used before still has the place and size in which it fell into a gauge, so all of
    // that is set back.
    each->place.SetLocal({});
    each->place.SetScale(0);
    each->place.SetAngle(k * 23.0f);
    each->SetActive(true);
    const float start = 0.1f + k * kStarPause;
    flight.Insert(start, ScaleTo(each, {scale, scale}, 0.1f))
        .Insert(start, MoveLocalTo(each, StarPlace(k), 0.4f).With(Ease::OutBack))
        .Insert(start, SpinTo(each, k % 2 ? -160 : 160, 0.9f).Relative());
  }
  return end;
}

Task ParamGetView::AnimateCharacteristic(CharacteristicId id) {
  const std::string name = Format("tokusei_icon_{0}", id);
  co_await Called(
      [&](Callback<> loaded) { ResourceManager::Instance()->GetSpriteFromSpriteAtlas(name, loaded); });
  // Asked for only once the loading has called back. Without a picture it leaves before any sound
  // or change on the screen.
  const Sprite sprite = ResourceManager::Instance()->GetSpriteDirect(name);
  if (!sprite) co_return;

  IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameCharacteristicApperance);
  characteristicIcon->SetSprite(sprite);
  characteristic->place.SetScale(0);
  characteristic->SetActive(true);
  // Three seconds in all: it pops up, the halo turns throughout, and from 2.5 s it shrinks away.
  playing = Sequence(this)
                .Append(ScaleTo(characteristic, {1, 1}, 0.4f).With(Ease::OutBack))
                .Insert(0, SpinTo(characteristic->Child("halo"), -40, 3).Relative().With(Ease::Linear))
                .CallAt(2.5f, {this, [] { IkuseiSoundManager::PlaySE(IkuseiSoundManager::SENameParamGet); }})
                .Insert(2.5f, ScaleTo(characteristic, {0, 0}, 0.5f).With(Ease::InBack));
  co_await playing;
  Hide();
}

}  // namespace velumen::Ikusei
