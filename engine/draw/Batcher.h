#pragma once

#include <span>
#include <vector>

#include "engine/draw/Gpu.h"

namespace velumen {

/// Gathers the quads of one patch into few batches. A change of manner costs the driver more than many
/// quads, and in a list pictures and labels take turns. So a piece sinks to the earliest batch of its manner
/// that it reaches without passing anything that it overlaps: the picture stays the same.
class Batcher {
 public:
  void Begin(const Rect& area);
  /// In the order of drawing. Nothing of it that can be seen lies outside `pixels`.
  void Add(const Drawing::Manner& manner, const Rect& pixels, std::span<const Drawing::Corner> corners);
  /// Into the last patch.
  void Finish(Drawing& drawing);

 private:
  static constexpr float kCell = 8;

  struct Piece {
    std::size_t batch, corners;
  };

  Rect area;
  std::size_t columns = 0;
  std::vector<std::uint32_t> last_batch_in_cell;
  std::vector<Drawing::Batch> batches;
  std::vector<Piece> pieces;
  std::vector<Drawing::Corner> corners;
};

}  // namespace velumen
