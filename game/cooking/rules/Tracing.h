#pragma once

#include <optional>
#include <vector>

#include "engine/assets/Picture.h"
#include "engine/base/Color.h"
#include "engine/base/Vec2.h"
#include "game/data/CookingKinds.h"

namespace velumen {

/// The oven's game: a square brush paints over two guides, and is judged by how much of them it has covered
/// and how much beside them. Points are in pixels from the sheet's middle, y up.
class Tracing {
 public:
  static constexpr int kSide = 622;
  static constexpr int kBrush = 12;

  /// A guide is where its picture, of the sheet's size, is not clear.
  Tracing(const Picture& guide1, const Picture& guide2, Color paint);

  /// The finger is down at this point. Gives whether something new was painted on the way there.
  bool MoveTo(Vec2 point);
  void Lift() { previous.reset(); }

  const Picture& Sheet() const { return sheet; }
  /// In percent: of the guides, and of all the rest.
  float Fill() const;
  float Overflow() const;
  static CookResult RankOf(float fill, float overflow);

 private:
  void Stamp(Vec2 centre);

  Picture sheet;
  char ink[4];
  std::vector<bool> is_guide, is_painted;
  int guide_pixels = 0, painted_inside = 0, painted_outside = 0;
  std::optional<Vec2> previous;
};

}  // namespace velumen
