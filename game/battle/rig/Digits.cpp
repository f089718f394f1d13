/*
 * Shows a number as a row of digit images and lets them fly together. SetNumber destroys the old
 * images and lays out new ones with the ones first, so index 0 is the rightmost digit throughout.
 * FlyIn takes the places it finds as the goals, so it must follow SetNumber.
 */
#include "game/battle/rig/Digits.h"

#include "engine/draw/Fades.h"
#include "engine/objects/Moves.h"
#include "engine/templates/Registered.h"
#include "engine/values/Format.h"
#include "game/battle/rig/Timeline.h"

namespace velumen {
namespace {

const Registered<DigitRow> registered;

struct ScatteredDigit {
  Vec2 at;
  float angle;
};
constexpr ScatteredDigit kScattered[] = {
    {{131, 336}, 4.91f}, {{-155, -352}, 25}, {{353, -358}, 42}, {{75, 357}, -45}, {{-296, 316}, -25}};

}  // namespace

std::vector<int> DigitsOf(int number) {
  std::vector<int> digits;
  // 305 gives 5, 0, 3. For 0 the empty list lets the loop run once, so there is always a digit.
  for (int rest = std::max(0, number); rest > 0 || digits.empty(); rest /= 10) digits.push_back(rest % 10);
  return digits;
}

void DigitRow::SetNumber(int number) {
  for (const Ref<Image>& old : std::exchange(numImageList, {})) old->Node().Destroy();
  const std::vector<int> digits = DigitsOf(number);
  const int count = static_cast<int>(digits.size());
  width = pitch * (count - 1);
  for (int place = 0; place < count; ++place) {
    // With largeFrom 3, the 1 and 2 of 12345 are large.
    const bool large = place >= (largeFrom < 0 ? count - 1 : *largeFrom);
    const Ref<Image> image = numImageList.emplace_back(digit.Make<Image>(&Node()));
    image->SetSprite(Format("digit_battle_{0}", digits[place]));
    Place& rect = image->Node().place;
    // Three digits at a pitch of 60 make a width of 120 and stand at 60, 0 and -60.
    rect.SetLocalX(width / 2 - pitch * place - (large ? *nudge : 0));
    if (large) rect.SetSize(rect.Size() * *enlarge);
  }
}

void DigitRow::FlyIn() {
  for (std::size_t place = 0; place < numImageList.size(); ++place) {
    const Ref<Image> image = numImageList[place];
    const Ref<Object> paper = &image->Node();
    const Vec2 rest = paper->place.Local();
    image->SetAlpha(0);
    // Digits beyond the five scattered starts fade in at their own places.
    if (place < std::size(kScattered)) {
      paper->place.SetLocal(kScattered[place].at);
      paper->place.SetAngle(kScattered[place].angle);
      paper->place.SetScale(2.5f);
    }
    Sequence(this)
        .Wait(2_f * (numImageList.size() - 1 - place))
        .Append(MoveLocalTo(paper, rest, 4_f).With(Ease::Linear))
        .Join(FadeTo(image, 1, 4_f).With(Ease::Linear))
        .Join(ScaleTo(paper, {0.7f, 0.7f}, 4_f).With(Ease::Linear))
        .Join(TurnTo(paper, 0, 4_f).With(Ease::Linear))
        .Append(ScaleTo(paper, {1, 1}, 6_f).With(Ease::OutBack));
  }
}

}  // namespace velumen
