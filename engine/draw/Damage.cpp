#include "engine/draw/Damage.h"

namespace velumen {
namespace {

/// Each rectangle costs a pass over all graphics and draw calls of its own: about as much as so many pixels.
constexpr float kPriceOfARect = 64 * 64;
constexpr std::size_t kMostRects = 12;

}  // namespace

void Damage::Add(Rect rect) {
  if (rect.IsEmpty()) return;
  const auto waste = [&rect](const Rect& other) {
    return other.Overlaps(rect) ? 0 : other.With(rect).Area() - other.Area() - rect.Area();
  };
  while (!rects.empty()) {
    const auto nearest = std::ranges::min_element(rects, {}, waste);
    if (nearest->Contains(rect)) return;
    if (waste(*nearest) > kPriceOfARect && rects.size() < kMostRects) break;
    rect = rect.With(*nearest);
    rects.erase(nearest);
  }
  rects.push_back(rect);
}

}  // namespace velumen
