/*
 * Keeps one entry per changed row, stamped from a counter that each Add raises; confirming a mark
 * drops the entries stamped at or before it.
 */
#include "game/data/player/cards/ChangedRows.h"

#include <algorithm>

namespace velumen {

ChangedRows::Mark ChangedRows::Add(int row_id) {
  auto change = std::ranges::find(changes, row_id, &Change::row_id);
  // A new row goes to the end; a known one keeps its place and only gets a later mark.
  if (change == changes.end()) change = changes.insert(change, {row_id});
  return change->at = ++now;
}

void ChangedRows::Remove(int row_id) {
  std::erase_if(changes, [&](const Change& change) { return change.row_id == row_id; });
}

bool ChangedRows::Contains(int row_id) const {
  return std::ranges::find(changes, row_id, &Change::row_id) != changes.end();
}

std::vector<int> ChangedRows::Rows() const {
  std::vector<int> rows;
  for (const Change& change : changes) rows.push_back(change.row_id);
  return rows;
}

void ChangedRows::ConfirmUpTo(Mark mark) {
  confirmed = std::max(confirmed, mark);
  std::erase_if(changes, [&](const Change& change) { return IsConfirmed(change.at); });
}

}  // namespace velumen
