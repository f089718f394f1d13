/*
 * Paints a square brush along the finger's path and keeps score as it goes. The constructor marks
 * the guide pixels; `MoveTo` stamps the brush between two points, and `Stamp` counts each newly
 * painted pixel as inside or outside the guides. `Fill` and `Overflow` turn those counts into the
 * percentages that `RankOf` grades.
 */
#include "game/cooking/rules/Tracing.h"

#include <algorithm>
#include <cmath>

#include "engine/values/Numbers.h"

namespace velumen {
namespace {

constexpr int kSheetPixels = Tracing::kSide * Tracing::kSide;

float Percent(int part, int whole) {
  return whole > 0 ? 100.0f * static_cast<float>(part) / static_cast<float>(whole) : 0;
}

}  // namespace

Tracing::Tracing(const Picture& guide1, const Picture& guide2, Color paint)
    : sheet{.width = kSide, .height = kSide, .pixels = Bytes(kSheetPixels * 4, '\0')},
      is_guide(kSheetPixels),
      is_painted(kSheetPixels) {
  // Colour is multiplied by alpha before it is stored: red 1 at alpha 0.5 becomes 127.5, rounded
  // to 128.
  const float parts[] = {paint.r * paint.a, paint.g * paint.a, paint.b * paint.a, paint.a};
  std::ranges::transform(parts, ink, [](float part) { return static_cast<char>(RoundHalfAway(part * 255)); });
  for (const Picture* guide : {&guide1, &guide2}) {
    if (guide->pixels.size() != sheet.pixels.size()) continue;
    for (int pixel = 0; pixel < kSheetPixels; ++pixel) {
      // A pixel covered by both guides counts once, or full cover could not reach 100 percent.
      if (guide->pixels[pixel * 4 + 3] == 0 || is_guide[pixel]) continue;
      is_guide[pixel] = true;
      ++guide_pixels;
    }
  }
}

bool Tracing::MoveTo(Vec2 point) {
  const int painted = painted_inside + painted_outside;
  const Vec2 back = previous.value_or(point) - point;
  const float length = std::hypot(back.x, back.y);
  // Steps back from the new point a pixel at a time: from (0, 0) to (3, 4) the length is 5, giving
  // stamps from (3, 4) to (0.6, 0.8). A first touch has length 0, so it stamps nothing, doesn't
  // divide, and just sets `previous`.
  for (int i = 0; i < TruncateToInt(length); ++i) Stamp(point + back * (static_cast<float>(i) / length));
  previous = point;
  return painted_inside + painted_outside > painted;
}

void Tracing::Stamp(Vec2 centre) {
  const Vec2 corner = centre - Vec2{kBrush, kBrush} * 0.5f;
  for (int j = 0; j < kBrush; ++j) {
    const int y = kSide / 2 + TruncateToInt(corner.y + static_cast<float>(j));
    if (y < 0 || y >= kSide) continue;
    for (int k = 0; k < kBrush; ++k) {
      const int x = kSide / 2 + TruncateToInt(corner.x + static_cast<float>(k));
      const int pixel = (kSide - 1 - y) * kSide + x;  // pictures begin with their top row
      // The range of x is tested before `is_painted` is read: past the edge, `pixel` would name a
      // pixel of another row or none at all.
      if (x < 0 || x >= kSide || is_painted[pixel]) continue;
      is_painted[pixel] = true;
      ++(is_guide[pixel] ? painted_inside : painted_outside);
      std::ranges::copy(ink, sheet.pixels.begin() + pixel * 4);
    }
  }
}

float Tracing::Fill() const { return Percent(painted_inside, guide_pixels); }

float Tracing::Overflow() const { return Percent(painted_outside, kSheetPixels - guide_pixels); }

// The limits themselves don't count as passed. Fill 90 with overflow 20 is `Success`; with
// overflow 30 it is `Complete`.
CookResult Tracing::RankOf(float fill, float overflow) {
  if (fill > 85 && overflow < 15) return CookResult::GreatSuccess;
  return fill > 70 && overflow < 30 ? CookResult::Success : CookResult::Complete;
}

}  // namespace velumen
