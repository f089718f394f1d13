/*
 * Turns the elapsed part of a move into the distance covered, by formula or by a curve of keys.
 * `Eased` settles the ends and the flashes itself and sends the rest to `In`, which holds one "in"
 * form per family; the other two forms are mirrored from it. This needs the enum to list in, out
 * and in-out for each family, in the order of the cases in `In`.
 */
#include "engine/time/Ease.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numbers>

namespace velumen {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr int kLast = static_cast<int>(Ease::InOutFlash);

// The index is the number of the ease, so the order must be the enum's; the assertion below
// compares only the counts.
constexpr std::string_view kNames[] = {
    "Unset",      "Linear",       "InSine",  "OutSine",  "InOutSine",  "InQuad",
    "OutQuad",    "InOutQuad",    "InCubic", "OutCubic", "InOutCubic", "InQuart",
    "OutQuart",   "InOutQuart",   "InQuint", "OutQuint", "InOutQuint", "InExpo",
    "OutExpo",    "InOutExpo",    "InCirc",  "OutCirc",  "InOutCirc",  "InElastic",
    "OutElastic", "InOutElastic", "InBack",  "OutBack",  "InOutBack",  "InBounce",
    "OutBounce",  "InOutBounce",  "Flash",   "InFlash",  "OutFlash",   "InOutFlash"};
static_assert(std::size(kNames) == kLast + 1);

float Bounce(float left) {  // falls and hops three times; `left` is what remains of the time
  struct Hop {
    float until, middle, top;
  };
  constexpr float kWidth = 2.75f;
  constexpr Hop kHops[] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {kWidth, 2.625f, 0.984375f}};
  // For `left` from 0 to 1 this stays within `kWidth`, which ends the search at the last hop. With
  // 0.5 left it is 1.375, in the second hop: 1 - (0.125² + 0.75) = 0.234.
  const float t = (1 - left) * kWidth;
  const Hop* hop = kHops;
  while (t > hop->until) ++hop;
  return 1 - ((t - hop->middle) * (t - hop->middle) + hop->top);
}

/// The families in their "in" form; "out" is the same backwards.
float In(int family, float t) {
  switch (family) {
    case 0:
      return 1 - std::cos(t * kPi / 2);
    case 1:
      return t * t;
    case 2:
      return t * t * t;
    case 3:
      return t * t * t * t;
    case 4:
      return t * t * t * t * t;
    case 5:
      return t <= 0 ? 0 : std::exp2(10 * (t - 1));
    case 6:
      return 1 - std::sqrt(std::max(0.0f, 1 - t * t));
    case 7:
      return -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f);
    case 8:
      // Backs off before it starts: 0.5 gives about -0.088, so results may leave the range 0 to 1.
      return t * t * (2.70158f * t - 1.70158f);
    default:
      return Bounce(t);
  }
}

/// There, back, and there: a light that flares once before it stays.
float Flashes(float t) {
  const float way = t * 3;
  return way <= 1 ? way : way <= 2 ? 2 - way : way - 2;
}

}  // namespace

float Eased(Ease ease, float part) {
  if (part <= 0) return 0;
  if (part >= 1) return 1;
  switch (ease) {
    case Ease::Unset:
      return Eased(Ease::OutQuad, part);
    case Ease::Linear:
      return part;
    case Ease::Flash:
      return Flashes(part);
    case Ease::InFlash:
      return Flashes(part) * part;
    case Ease::OutFlash:
      return 1 - (1 - Flashes(part)) * (1 - part);
    case Ease::InOutFlash:
      return Flashes(part) * part + part * (1 - part);
    default:
      break;
  }
  // OutCubic is 7 places after InSine: family 2, remainder 1, so half the time gives 1 - 0.5³ =
  // 0.875.
  const int at = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
  const int family = at / 3;
  if (at % 3 == 0) return In(family, part);
  if (at % 3 == 1) return 1 - In(family, 1 - part);
  return part < 0.5f ? In(family, part * 2) / 2 : 1 - In(family, 2 - part * 2) / 2;
}

Ease EaseByName(std::string_view name) {
  const auto found = std::ranges::find(kNames, name);
  return found == std::end(kNames) ? Ease::Unset : static_cast<Ease>(found - std::begin(kNames));
}

Ease EaseByNumber(int number) {
  return number < 0 || number > kLast ? Ease::Unset : static_cast<Ease>(number);
}

float Curve::At(float time) const {
  if (keys.empty()) return 0;
  // The first key later than `time`. Of two keys at the same time the second therefore counts from
  // that moment, and `length` below is never zero.
  const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (next == keys.begin()) return keys.front().value;
  if (next == keys.end()) return keys.back().value;
  const Key& a = *std::prev(next);
  const Key& b = *next;
  const float length = b.time - a.time;
  const float t = (time - a.time) / length;
  const float s = 1 - t;
  // A cubic Hermite curve; slopes are per unit of time, hence the factor `length`. From 0 to 1
  // with flat slopes, a quarter of the way gives 0.156.
  return a.value * (1 + 2 * t) * s * s + a.slope_out * length * t * s * s +  //
         b.value * (3 - 2 * t) * t * t - b.slope_in * length * t * t * s;
}

}  // namespace velumen
