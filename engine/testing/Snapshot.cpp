/*
 * Takes a picture from the renderer and answers questions about its pixels, four bytes each with
 * premultiplied colour. Points count from the middle with y up, while the bytes start at the top
 * left, and `PixelAt` converts between the two for `At` and `ColorAt`.
 */
#include "engine/testing/Snapshot.h"

#include <fmt/core.h>

#include <cmath>
#include <fstream>

#include "engine/Engine.h"
#include "engine/draw/Png.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Screen.h"

namespace velumen {

Snapshot::Snapshot() : picture(Service<Renderer>().TakePicture()), scale(Service<Screen>().PixelScale()) {}

// `scale` stays 1, so a point is counted in pixels of the texture.
Snapshot::Snapshot(const SharedTexture& target) : picture(Service<Renderer>().TakePicture(target)) {}

BytesView Snapshot::PixelAt(Vec2 point) const {
  // In a picture of 800 by 600 at scale 1, the point (10, 20) is column 410 of row 280. `floor`
  // takes -0.5 to -1, which is refused; a plain cast would make it 0 and let it in.
  const int x = static_cast<int>(std::floor(picture.width / 2.0f + point.x * scale));
  const int y = static_cast<int>(std::floor(picture.height / 2.0f - point.y * scale));
  if (x < 0 || y < 0 || x >= picture.width || y >= picture.height)
    throw std::out_of_range("outside the picture");
  return BytesView(picture.pixels).substr((y * picture.width + x) * 4, 4);
}

std::string Snapshot::At(Vec2 point) const {
  std::string text = "#";
  for (const char part : PixelAt(point)) text += fmt::format("{:02x}", static_cast<unsigned char>(part));
  // The last two digits are the alpha: "#ff0000ff" becomes "#ff0000", while "#80000080" stays
  // whole.
  return text.ends_with("ff") ? text.substr(0, 7) : text;
}

Color Snapshot::ColorAt(Vec2 point) const { return Color::Parse(At(point)).value(); }

// Meant for pictures of one size, as pixels are paired by their place in the bytes and not by x
// and y.
int Snapshot::Differences(const Snapshot& other) const {
  const Bytes &mine = picture.pixels, &theirs = other.picture.pixels;
  if (mine == theirs) return 0;
  int count = 0;
  for (std::size_t at = 0; at < mine.size(); at += 4) count += mine.compare(at, 4, theirs, at, 4) != 0;
  return count;
}

void Snapshot::Save(const std::string& path) const {
  std::ofstream(path, std::ios::binary) << ToPng(picture);
}

int LargestDifference(const Picture& one, const Picture& other) {
  int largest = 0;
  for (std::size_t i = 0; i < one.pixels.size(); ++i) {
    // As signed chars, 255 would read as -1 and seem to be 1 away from 0. `at` throws if the other
    // picture has fewer bytes.
    const int difference =
        static_cast<std::uint8_t>(one.pixels[i]) - static_cast<std::uint8_t>(other.pixels.at(i));
    largest = std::max(largest, std::abs(difference));
  }
  return largest;
}

Picture PlainPicture(int width, int height, Color color) {
  Bytes pixel;
  // The fourth part is 1, so after the multiplication it holds the alpha itself. Red at alpha 0.5
  // gives 127.5, rounded to the bytes 128, 0, 0, 128.
  for (const float part : {color.r, color.g, color.b, 1.0f})
    pixel += static_cast<char>(std::lround(part * color.a * 255));
  Picture picture{width, height};
  for (int i = 0; i < width * height; ++i) picture.pixels += pixel;
  return picture;
}

}  // namespace velumen
