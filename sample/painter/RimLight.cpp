#include "sample/painter/RimLight.h"

#include <algorithm>
#include <cstdint>

#include "sample/Workers.h"

namespace velumen::sample {
namespace {

constexpr int kCell = 4;  // pixels
constexpr float kLamp[] = {255 / 255.0f, 190 / 255.0f, 104 / 255.0f};
constexpr float kStrength = 1.1f;
constexpr int kPaper = 230, kShadow = 150;  // alphas: from there up, and from there down

/// How much of the lamp is seen in each cell of the sheet.
class Glow {
 public:
  Glow(int width, int height)
      : columns(width / kCell), rows(height / kCell), cells(std::size_t{1} * columns * rows, 1) {}

  void Cover(const Cutting& part) {
    for (int row = part.top / kCell; row < rows; ++row) {
      const int y = row * kCell + kCell / 2 - part.top;
      if (y >= part.picture.height) return;
      for (int column = part.left / kCell; y >= 0 && column < columns; ++column) {
        const int x = column * kCell + kCell / 2 - part.left;
        if (x >= part.picture.width) break;
        if (x >= 0 && std::uint8_t(part.picture.pixels[4 * (y * part.picture.width + x) + 3]) >= kPaper) {
          cells[row * columns + column] = 0;
        }
      }
    }
  }

  /// Each pass spreads it by one cell.
  void Blur(int passes) {
    std::vector<float> before;
    for (int pass = 0; pass < 2 * passes; ++pass) {
      const std::size_t step = pass % 2 ? columns : 1;
      before = cells;
      for (std::size_t i = step; i + step < cells.size(); ++i) {
        cells[i] = (before[i - step] + before[i] + before[i + step]) / 3;
      }
    }
  }

  float At(int x, int y) const {
    const int across = std::clamp(x - kCell / 2, 0, (columns - 1) * kCell - 1);
    const int down = std::clamp(y - kCell / 2, 0, (rows - 1) * kCell - 1);
    const float* cell = &cells[down / kCell * columns + across / kCell];
    const auto between = [](float a, float b, int at) { return a + (b - a) * (at % kCell) / kCell; };
    return between(between(cell[0], cell[1], across), between(cell[columns], cell[columns + 1], across),
                   down);
  }

 private:
  int columns, rows;
  std::vector<float> cells;
};

void Light(Cutting& part, const Glow& glow) {
  auto* pixel = reinterpret_cast<std::uint8_t*>(part.picture.pixels.data());
  for (int y = 0; y < part.picture.height; ++y) {
    for (int x = 0; x < part.picture.width; ++x, pixel += 4) {
      const int alpha = pixel[3];
      if (alpha <= kShadow) continue;
      const float paper = std::min(float(alpha - kShadow) / (kPaper - kShadow), 1.0f);
      const float share = std::min(glow.At(part.left + x, part.top + y) * kStrength, 0.6f) * paper;
      for (int i = 0; share > 0 && i < 3; ++i) pixel[i] += int((kLamp[i] * alpha - pixel[i]) * share);
    }
  }
}

}  // namespace

void AddRimLight(std::vector<Cutting>& parts, int sheet_width, int sheet_height, int depth) {
  Glow glow(sheet_width, sheet_height);
  for (const Cutting& part : parts) glow.Cover(part);
  glow.Blur(3 * depth * depth / (2 * kCell * kCell));
  SideBySide(parts.size(), [&](std::size_t i) { Light(parts[i], glow); });
}

}  // namespace velumen::sample
