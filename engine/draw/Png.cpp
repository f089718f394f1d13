/*
 * Turns a picture with premultiplied colours into the bytes of a PNG file, undoing the
 * premultiplication first because PNG stores straight alpha.
 */
#include "engine/draw/Png.h"

#include <png.h>

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace velumen {

std::vector<std::uint8_t> StraightPixels(const Picture& picture) {
  const std::size_t count = std::size_t{4} * picture.width * picture.height;
  if (count == 0 || (!picture.pixels.empty() && picture.pixels.size() != count)) {
    throw std::invalid_argument("the picture's pixels do not fit its size");
  }
  std::vector<std::uint8_t> pixels(picture.pixels.begin(), picture.pixels.end());
  // A picture without any pixels passes the check above and becomes zeros here, which is a wholly
  // clear picture.
  pixels.resize(count);
  for (std::uint8_t *pixel = pixels.data(), *end = pixel + pixels.size(); pixel != end; pixel += 4) {
    const int alpha = pixel[3];
    if (alpha == 0 || alpha == 255) continue;
    // Adding half of alpha rounds to the nearest: 64 at alpha 128 gives (16320 + 64) / 128 = 128.
    // The limit catches a colour greater than its alpha, which would not fit into a byte.
    for (int part = 0; part < 3; ++part) pixel[part] = std::min(255, (pixel[part] * 255 + alpha / 2) / alpha);
  }
  return pixels;
}

Bytes ToPng(const Picture& picture) {
  const std::vector<std::uint8_t> pixels = StraightPixels(picture);
  png_image image{.version = PNG_IMAGE_VERSION,
                  .width = static_cast<png_uint_32>(picture.width),
                  .height = static_cast<png_uint_32>(picture.height),
                  .format = PNG_FORMAT_RGBA};
  // This is an upper bound. The call below sets `size` to the bytes really written, and the file
  // is then cut to that.
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
  Bytes file(size, '\0');
  if (!png_image_write_to_memory(&image, file.data(), &size, 0, pixels.data(), 0, nullptr)) {
    throw std::runtime_error(image.message);
  }
  file.resize(size);
  return file;
}

}  // namespace velumen
