/*
 * Packs pictures into textures and covers each with quads that leave out most of what is clear.
 * `CutOut` takes the tallest first: small ones gather on a shared sheet until it is full, a large
 * opaque one becomes a texture by itself, and another large one gets its own sheet. A sheet only
 * notes where its pictures go; `Finish` copies the pixels, outlines the pictures and converts the
 * corners from pixels.
 */
#include "engine/figures/Cutouts.h"

#include <algorithm>
#include <cstring>
#include <numeric>
#include <utility>

namespace velumen {
namespace {

constexpr int kPixelBytes = 4;
constexpr int kBorder = 4;  // clear pixels round a picture; enough for one drawn at a quarter of its size
constexpr int kBeyond = 2;  // how far the quads reach into them
constexpr int kBandHeight = 48;
// With its borders a side of 504 takes 512, so two of the largest pictures fit side by side and
// four above each other.
constexpr int kSharedWidth = 1024, kSharedHeight = 2048, kLargestShared = 504;

bool IsClear(const Picture& picture, int x, int y) {
  std::uint32_t pixel;
  // All four bytes count: a pixel with zero alpha but some colour left is not clear.
  std::memcpy(&pixel, &picture.pixels[kPixelBytes * (std::size_t{1} * y * picture.width + x)], kPixelBytes);
  return pixel == 0;
}

bool IsOpaque(const Picture& picture) {
  for (std::size_t alpha = 3; alpha < picture.pixels.size(); alpha += kPixelBytes) {
    if (picture.pixels[alpha] != '\xff') return false;
  }
  return true;
}

struct Reach {
  int left, right;
};

/// From where to where there is something to be seen in these rows.
Reach ReachOf(const Picture& picture, int top, int bottom) {
  // Starts inside out, so rows without anything to see give left >= right, which `Outline` skips.
  // Each further row can only widen the reach, so its scan stops at what is already covered.
  Reach reach{picture.width, 0};
  for (int y = std::max(top, 0); y < std::min(bottom, picture.height); ++y) {
    int left = 0, right = picture.width;
    while (left < reach.left && IsClear(picture, left, y)) ++left;
    while (right > reach.right && IsClear(picture, right - 1, y)) --right;
    reach = {left, right};
  }
  return reach;
}

/// Bands that share their corners with their neighbours, so that no seam opens between them. `at` is in
/// pixels.
std::vector<Quad> Outline(const Picture& picture) {
  const int count = (picture.height + kBandHeight - 1) / kBandHeight;
  // 100 rows make 3 bands with lines at -2, 32, 67 and 102: the outer ones lie `kBeyond` outside
  // the picture.
  const auto line = [&](int band) { return (picture.height + 2 * kBeyond) * band / count - kBeyond; };
  std::vector<Reach> bands;
  for (int band = 0; band < count; ++band) {
    bands.push_back(ReachOf(picture, line(band) - kBeyond, line(band + 1) + kBeyond));
  }
  const auto ends = [&](int band) {
    // A line takes the wider reach of the two bands that meet there; the first and last have just
    // one. A clear band, with its reach inside out, widens nothing.
    const Reach above = bands[std::max(band - 1, 0)], below = bands[std::min(band, count - 1)];
    const float y = line(band), left = std::min(above.left, below.left) - kBeyond,
                right = std::max(above.right, below.right) + kBeyond;
    return std::pair<Vertex, Vertex>{{{left, y}}, {{right, y}}};
  };
  std::vector<Quad> quads;
  for (int band = 0; band < count; ++band) {
    if (bands[band].left >= bands[band].right) continue;
    const auto top = ends(band), bottom = ends(band + 1);
    quads.push_back({top.first, top.second, bottom.second, bottom.first});
  }
  return quads;
}

/// Pictures side by side in rows, on their way into one texture.
class Sheet {
 public:
  // Reckons as if the picture had to open a new row, even if the current one still has space.
  bool HasRoomFor(const Picture& picture) const { return height + Room(picture.height) <= kSharedHeight; }

  void Add(const Picture& picture, Cutout& cutout) {
    // The test of x lets a picture wider than a shared sheet stay in the first row instead of
    // leaving an empty one above it.
    if (x > 0 && x + Room(picture.width) > kSharedWidth) {
      x = 0;
      y = height;
    }
    // Only references are kept, so picture and cutout must stay where they are until `Finish`.
    pasted.push_back({picture, cutout, x + kBorder, y + kBorder});
    x += Room(picture.width);
    width = std::max(width, x);
    height = std::max(height, y + Room(picture.height));
  }

  void Finish() const {
    if (pasted.empty()) return;
    Picture whole{width, height, Bytes(std::size_t{kPixelBytes} * width * height, 0)};
    for (const auto& [picture, cutout, left, top] : pasted) {
      const std::size_t row = std::size_t{kPixelBytes} * picture.width;
      for (std::size_t at = 0; at < std::size_t(picture.height); ++at) {
        std::memcpy(&whole.pixels[kPixelBytes * ((top + at) * width + left)], &picture.pixels[row * at], row);
      }
    }
    const auto texture = std::make_shared<Texture>(std::move(whole));
    for (const auto& [picture, cutout, left, top] : pasted) {
      cutout = {texture, Outline(picture)};
      for (Quad& quad : cutout.quads) {
        for (auto& [at, uv, color] : quad) {
          // The uv comes first, while `at` is still in pixels. In a picture 200 wide, pasted at 4
          // on a sheet 1024 wide, a corner at 50 gets uv 54/1024 and then `at` 0.25.
          uv = {(left + at.x) / width, (top + at.y) / height};
          at = {at.x / picture.width, at.y / picture.height};
        }
      }
    }
  }

 private:
  struct Pasted {
    const Picture& picture;
    Cutout& cutout;
    int left, top;
  };
  /// Whole borders, so that the smaller copies of the texture keep the pictures apart as well.
  static int Room(int side) { return (side + 3 * kBorder - 1) / kBorder * kBorder; }

  std::vector<Pasted> pasted;
  // The next picture goes to x in the row that begins at y; `height` is the lowest edge of all
  // rows so far.
  int x = 0, y = 0, width = 0, height = 0;
};

/// A backdrop stays as it is, and so is drawn without blending.
Cutout Whole(Picture picture) {
  const auto corner = [](Vec2 at) { return Vertex{at, at}; };
  return {std::make_shared<Texture>(std::move(picture)),
          {{corner({0, 0}), corner({1, 0}), corner({1, 1}), corner({0, 1})}}};
}

}  // namespace

std::vector<Cutout> CutOut(std::vector<Picture> pictures) {
  std::vector<std::size_t> tallest_first(pictures.size());
  std::iota(tallest_first.begin(), tallest_first.end(), 0);
  // Only indices are sorted, so the results keep the order of the input. In falling height, the
  // first picture of a row decides how high the row is.
  std::ranges::stable_sort(tallest_first, std::greater(), [&](std::size_t i) { return pictures[i].height; });

  std::vector<Cutout> cutouts(pictures.size());
  Sheet shared;
  for (const std::size_t i : tallest_first) {
    Picture& picture = pictures[i];
    if (picture.pixels.empty()) continue;
    if (std::max(picture.width, picture.height) <= kLargestShared) {
      // The full sheet is finished and an empty one takes its place.
      if (!shared.HasRoomFor(picture)) std::exchange(shared, {}).Finish();
      shared.Add(picture, cutouts[i]);
    } else if (IsOpaque(picture)) {
      cutouts[i] = Whole(std::move(picture));
    } else {
      Sheet own;
      own.Add(picture, cutouts[i]);
      own.Finish();
    }
  }
  shared.Finish();
  return cutouts;
}

}  // namespace velumen
