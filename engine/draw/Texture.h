#pragma once

#include <cstdint>
#include <memory>

#include "engine/assets/Picture.h"
#include "engine/base/Rect.h"

namespace velumen {

struct GpuTexture;

/// Pixels to draw with, held by `std::shared_ptr`. They stay in plain memory until they are first drawn, so a
/// texture can be made on any thread and needs no graphics driver. (0, 0) is its upper left corner.
class Texture {
 public:
  enum class Format {
    Rgba,   ///< four bytes a pixel, premultiplied
    Alpha,  ///< one byte a pixel: how much of white is there; for glyphs
  };
  static constexpr int kLongestSide = 8192;

  /// Transparent all over. Throws if a side is not from 1 to `kLongestSide`.
  Texture(int width, int height, Format format = Format::Rgba);
  /// Throws as well if the picture has pixels, but not as many as it says.
  explicit Texture(Picture picture);

  /// For a camera to draw into. It holds at most 2 million pixels, but reports the size asked for.
  static std::shared_ptr<Texture> ForCamera(int width, int height);
  /// The same without that limit.
  static std::shared_ptr<Texture> ForScreen(int width, int height);

  int Width() const { return width; }
  int Height() const { return height; }
  Vec2 Size() const { return {static_cast<float>(width), static_cast<float>(height)}; }

  /// Other pixels, of any size: the next frame of a film. All that shows the texture is drawn again.
  void Replace(Picture picture);
  /// Fills a part that nothing shows yet, such as the room of a new glyph; so nothing is drawn again.
  /// `stride`: bytes from one row of `from` to the next. Only for a texture that was made empty.
  void Fill(int x, int y, int columns, int rows, const std::uint8_t* from, int stride);

  /// Grows whenever what was to be seen in it changes.
  std::uint64_t Revision() const { return revision; }
  bool IsOpaque() const { return opaque; }
  bool IsForCamera() const { return filmed; }

 private:
  friend class Gpu;
  Texture() = default;
  void Take(Picture picture);

  int width = 0, height = 0;
  Vec2 held;  // the size in pixels that it really has
  Format format = Format::Rgba;
  Bytes pixels;
  bool keeps_pixels = false;  // else they are let go once the driver has them
  bool opaque = false;
  bool filmed = false;
  Rect unsent;
  std::uint64_t revision = 0;
  std::shared_ptr<GpuTexture> sent;
};

using SharedTexture = std::shared_ptr<Texture>;

}  // namespace velumen
