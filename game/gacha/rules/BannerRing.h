#pragma once

#include <array>

namespace velumen {

/// The endless row of small banners: four cells that go round, each showing one of `count` draws.
class BannerRing {
 public:
  static constexpr int kCells = 4;
  struct Cell {
    float x = 0;
    int shows = 0;
  };

  BannerRing() = default;
  /// `count` is 1 or more. That draw stands in the middle.
  BannerRing(int count, int position);

  const std::array<Cell, kCells>& Cells() const { return cells; }
  int SelectedCell() const { return selected_index; }
  /// Of the chosen draw among all.
  int Position() const { return cells[selected_index].shows; }
  /// How far all must move for the chosen one to stand in the middle.
  float WayToRest() const { return -cells[selected_index].x; }

  /// Cells that leave at one side come back at the other.
  void Move(float by);
  /// Chooses the neighbour to the right (1) or left (-1).
  void Slide(int step) { selected_index = (selected_index + step + kCells) % kCells; }
  /// After a drag: the cell nearest to the middle, or its neighbour if only a short drag has brought that
  /// one in. Gives whether the choice has changed.
  bool ChooseDragged();

  /// The page dot of a draw. From 30 draws on, a dot stands for several.
  static constexpr int maxPageControlCount = 30;
  static int ConvertPageControlIndex(int position, int count);

 private:
  int GetGachaIndex(int position) const { return (position % count + count) % count; }
  void RepositionBanner();

  std::array<Cell, kCells> cells;
  int count = 1;
  int selected_index = 0;
};

}  // namespace velumen
