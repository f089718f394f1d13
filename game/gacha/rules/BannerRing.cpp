/*
 * Keeps the four cells of the banner row in a closed ring, with x measured from the middle. Move
 * shifts all cells and sends those past an end round to the other side, where they take the draw
 * next to their neighbour's. ChooseDragged then picks a cell without moving any; the caller still
 * has to move the row by WayToRest.
 */
#include "game/gacha/rules/BannerRing.h"

#include <algorithm>
#include <cmath>

namespace velumen {
namespace {

constexpr float kPitch = 390;
constexpr float kRightEnd = 450, kLeftEnd = -600;
constexpr float kNearMiddle = 350;

}  // namespace

BannerRing::BannerRing(int count, int position) : count(count) {
  // Offset -1 lands in cell 3, so going up the ring by one cell is one draw further, and cell 0,
  // chosen at first, is in the middle.
  for (const int offset : {0, 1, 2, -1})
    cells[(offset + kCells) % kCells] = {offset * kPitch, GetGachaIndex(position + offset)};
}

void BannerRing::Move(float by) {
  // In small steps, or a hasty finger would carry several cells out at once.
  for (float step; (step = std::clamp(by, -kPitch / 2, kPitch / 2)) != 0; by -= step) {
    // A move of -500 goes as -195, -195 and -110.
    for (Cell& cell : cells) cell.x += step;
    RepositionBanner();
  }
}

void BannerRing::RepositionBanner() {
  for (int i = 0; i < kCells; ++i) {
    const Cell &next = cells[(i + 1) % kCells], &previous = cells[(i + kCells - 1) % kCells];
    // Only the cell at an end of the row goes round.
    if (cells[i].x > kRightEnd && next.x < cells[i].x)
      cells[i] = {next.x - kPitch, GetGachaIndex(next.shows - 1)};
    if (cells[i].x < kLeftEnd && previous.x > cells[i].x)
      cells[i] = {previous.x + kPitch, GetGachaIndex(previous.shows + 1)};
  }
}

bool BannerRing::ChooseDragged() {
  const auto distance = [this](int cell) { return std::abs(cells[cell].x); };
  std::array<int, kCells> order{0, 1, 2, 3};
  std::ranges::sort(order, {}, distance);
  // After 60 to the right the chosen cell is still the nearest, but its left neighbour has come
  // from -390 to -330, within 350, and is chosen. After 30 it is only at -360 and the choice
  // stays.
  const bool neighbour_is_in = order[0] == selected_index && distance(order[1]) < kNearMiddle;
  return std::exchange(selected_index, order[neighbour_is_in ? 1 : 0]) != order[neighbour_is_in ? 1 : 0];
}

int BannerRing::ConvertPageControlIndex(int position, int count) {
  if (count < maxPageControlCount) return position;
  return static_cast<int>(static_cast<float>(position) / count * maxPageControlCount);
}

}  // namespace velumen
