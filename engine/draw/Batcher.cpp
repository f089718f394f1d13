/*
 * Sorts the pieces of one patch into batches by manner while overlapping pieces keep their order.
 * Begin empties the state, and Add picks a batch for each piece with the help of a grid of cells.
 * Finish then lays out the corners batch by batch.
 */
#include "engine/draw/Batcher.h"

#include <algorithm>
#include <cmath>

namespace velumen {

void Batcher::Begin(const Rect& to) {
  area = to;
  columns = static_cast<std::size_t>(std::ceil(area.Width() / kCell));
  last_batch_in_cell.assign(columns * static_cast<std::size_t>(std::ceil(area.Height() / kCell)), 0);
  batches.clear();
  pieces.clear();
  corners.clear();
}

void Batcher::Add(const Drawing::Manner& manner, const Rect& pixels, std::span<const Drawing::Corner> added) {
  const Rect seen = pixels.Within(area);
  if (seen.IsEmpty()) return;
  // With cells of 8, a piece from 10 to 20 covers columns 1 and 2: `left` is 1 and `right`, which
  // is excluded, is 3.
  const Vec2 from = (seen.min - area.min) * (1 / kCell), to = (seen.max - area.min) * (1 / kCell);
  const std::size_t left = from.x, right = std::ceil(to.x), top = from.y, bottom = std::ceil(to.y);
  const auto cells = [&](std::size_t row) {
    return std::span(last_batch_in_cell).subspan(row * columns + left, right - left);
  };

  // Starts at the highest batch in the cells it covers, as any earlier one would be drawn beneath
  // what it must cover.
  std::uint32_t batch = 0;
  for (std::size_t row = top; row < bottom; ++row) {
    for (const std::uint32_t beneath : cells(row)) batch = std::max(batch, beneath);
  }
  while (batch < batches.size() && batches[batch].manner != manner) ++batch;
  if (batch == batches.size()) batches.push_back({manner});
  for (std::size_t row = top; row < bottom; ++row) std::ranges::fill(cells(row), batch);

  batches[batch].quads += added.size() / 4;
  pieces.push_back({batch, added.size()});
  corners.insert(corners.end(), added.begin(), added.end());
}

void Batcher::Finish(Drawing& drawing) {
  std::vector<std::size_t> next_corner;
  std::size_t end = drawing.corners.size();
  // After 8 corners already there, batches of 2 and 1 quads start at corners 8 and 16, and the end
  // is 20.
  for (const Drawing::Batch& batch : batches)
    next_corner.push_back(std::exchange(end, end + 4 * batch.quads));
  drawing.corners.resize(end);
  for (auto from = corners.begin(); const Piece& piece : pieces) {
    std::copy_n(from, piece.corners, &drawing.corners[next_corner[piece.batch]]);
    from += piece.corners;
    next_corner[piece.batch] += piece.corners;
  }
  drawing.batches.insert(drawing.batches.end(), batches.begin(), batches.end());
  drawing.patches.back().batches = batches.size();
}

}  // namespace velumen
