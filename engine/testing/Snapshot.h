#pragma once

#include <string>

#include "engine/base/Color.h"
#include "engine/draw/Sprite.h"

namespace velumen {

/// What the screen shows at this moment, for a test that wants to see. The first one starts the graphics
/// driver, which tests that take none are spared.
///
///     EXPECT_EQ(Snapshot().At({0, 0}), "#ff0000");
class Snapshot {
 public:
  Snapshot();
  /// What a camera has filmed into its texture. Points are pixels from its middle then.
  explicit Snapshot(const SharedTexture& target);

  /// The pixel at a screen point as "#rrggbb"; if it is not opaque, premultiplied as "#rrggbbaa".
  std::string At(Vec2 point) const;
  Color ColorAt(Vec2 point) const;
  /// How many pixels are not the same in both.
  int Differences(const Snapshot& other) const;
  /// As a PNG, to look at while a test is being written.
  void Save(const std::string& path) const;

  Picture picture;

 private:
  BytesView PixelAt(Vec2 point) const;

  float scale = 1;
};

/// The furthest that any colour of any pixel is apart, of 255.
int LargestDifference(const Picture& one, const Picture& other);
/// What pictures that look the same may differ by, under many layers. A driver that draws in software rounds
/// upright quads another way than the rest, but not yet in a process's first picture.
constexpr int kRounding = 4;

/// A picture of one colour.
Picture PlainPicture(int width, int height, Color color);

}  // namespace velumen
