/*
 * Makes textures in plain memory and records in `unsent` which part the driver has yet to get.
 * Pictures go through `Take`, at construction as well as in `Replace`, which also raises the
 * revision and notes a change. Textures to film into start without pixels, and only those made
 * empty by size can be filled piece by piece.
 */
#include "engine/draw/Texture.h"

#include <cmath>
#include <cstring>
#include <stdexcept>
#include <utility>

#include "engine/objects/Changes.h"

namespace velumen {
namespace {

std::size_t PixelCount(int width, int height) {
  if (width < 1 || height < 1 || width > Texture::kLongestSide || height > Texture::kLongestSide) {
    throw std::invalid_argument("no texture can be " + std::to_string(width) + " x " +
                                std::to_string(height));
  }
  return static_cast<std::size_t>(width) * height;
}

std::size_t BytesAPixel(Texture::Format format) { return format == Texture::Format::Rgba ? 4 : 1; }

// Looks at every fourth byte from the third on: for 8 bytes, at 3 and 7. It reads before it tests
// for the end, so it needs at least one whole pixel; `Take` sees to that.
bool AllOpaque(BytesView pixels) {
  for (const char *alpha = pixels.data() + 3, *end = alpha + pixels.size() - 4;; alpha += 4) {
    if (*alpha != '\xff') return false;
    if (alpha == end) return true;
  }
}

}  // namespace

Texture::Texture(int width, int height, Format format)
    : width(width),
      height(height),
      held(Size()),
      format(format),
      pixels(PixelCount(width, height) * BytesAPixel(format), '\0'),
      keeps_pixels(true),
      unsent{{}, Size()} {}

Texture::Texture(Picture picture) { Take(std::move(picture)); }

SharedTexture Texture::ForCamera(int width, int height) {
  constexpr float kMostPixels = 2'000'000;
  const SharedTexture made = ForScreen(width, height);
  // 2000 x 2000 is twice the limit, so both sides shrink by 0.707 to 1414. Width and height stay
  // 2000.
  const float shrink = std::min(1.0f, std::sqrt(kMostPixels / (made->held.x * made->held.y)));
  made->held = {std::floor(made->held.x * shrink), std::floor(made->held.y * shrink)};
  return made;
}

SharedTexture Texture::ForScreen(int width, int height) {
  // Called only for its exception; no pixels are set aside here.
  PixelCount(width, height);
  SharedTexture made(new Texture);
  made->width = width;
  made->height = height;
  made->held = made->Size();
  made->filmed = true;
  return made;
}

void Texture::Take(Picture picture) {
  const std::size_t size = PixelCount(picture.width, picture.height) * BytesAPixel(Format::Rgba);
  const bool is_clear = picture.pixels.empty();
  // All checks come before the first change, so a refused picture leaves the texture as it was.
  if (!is_clear && picture.pixels.size() != size) {
    throw std::invalid_argument("the picture's pixels do not fit its size");
  }
  width = picture.width;
  height = picture.height;
  // A picture without pixels is held as one clear pixel, whatever size it reports.
  held = is_clear ? Vec2{1, 1} : Size();
  if (std::exchange(format, Format::Rgba) != Format::Rgba) sent.reset();
  pixels = is_clear ? Bytes(4, '\0') : std::move(picture.pixels);
  keeps_pixels = filmed = false;
  opaque = AllOpaque(pixels);
  unsent = {{}, held};
}

void Texture::Replace(Picture picture) {
  Take(std::move(picture));
  ++revision;
  NoteChange();
}

void Texture::Fill(int x, int y, int columns, int rows, const std::uint8_t* from, int stride) {
  if (columns <= 0 || rows <= 0) return;
  // Written as `width - x`, since `x + columns` could overflow.
  if (!keeps_pixels || x < 0 || y < 0 || columns > width - x || rows > height - y) {
    throw std::out_of_range("this part of the texture can't be filled");
  }
  const std::size_t size = BytesAPixel(format);
  for (int row = 0; row < rows; ++row) {
    std::memcpy(&pixels[((y + row) * width + x) * size], from + row * stride, columns * size);
  }
  const Rect filled{{static_cast<float>(x), static_cast<float>(y)},
                    {static_cast<float>(x + columns), static_cast<float>(y + rows)}};
  unsent = unsent.IsEmpty() ? filled : unsent.With(filled);
}

}  // namespace velumen
