#pragma once

#include "game/data/tables/Csv.h"

namespace velumen {

/// A row of one of the tower's lenient tables: a number that is absent, empty or no number reads as 0.
///
///     rows.Read(LenientlyEnabled(csv, 1), [](LenientRow row) { return Info{.id = row[0], .name =
///     row.Text(2)}; });
class LenientRow {
 public:
  struct Number {
    int value;
    template <detail::WholeNumber T>
    operator T() const {
      return static_cast<T>(value);
    }
  };

  LenientRow(SingleRow row) : strict(row) {}

  Number operator[](int column) const {
    return {column < strict.RowsLength() ? strict[column].TolerantInt() : 0};
  }
  std::string Text(int column) const { return strict[column].Optional(); }
  /// Joined by '#'. An empty piece is a 0 too; the cell itself must be there.
  std::vector<int> List(int column) const;

  const SingleRow strict;
};

/// Without the rows whose cell in this column reads as 0.
CSV LenientlyEnabled(const CSV& csv, int column);

}  // namespace velumen
