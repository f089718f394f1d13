#pragma once

#include <concepts>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/values/DateTime.h"

namespace velumen {

/// The master data is damaged, or a table holds what it must not. It ends the whole load.
class TableError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

namespace detail {
template <class T>
concept WholeNumber = std::same_as<T, int> || std::is_enum_v<T>;
template <class T>
concept NumberList =
    WholeNumber<typename T::value_type> && std::same_as<T, std::vector<typename T::value_type>>;
}  // namespace detail

/// What a cell can be read as. A flag is true for 1 alone; a list is joined by '#'.
template <class T>
concept CellValue = detail::WholeNumber<T> || detail::NumberList<T> || std::same_as<T, bool> ||
                    std::same_as<T, float> || std::same_as<T, DateTime> || std::same_as<T, std::string>;

/// One cell of a row. It turns into the type of the field that it is given to, or throws `TableError`:
///
///     .id = row[0],                       // must be there and must parse; texts and lists may be empty
///     .start = row[7].MayBeEmpty(),       // must be there; empty gives zero, or the date that is not set
///     .adult = row[8].MayBeAbsent(),      // the row may end before it; if it is there it must parse
///     .max_num = row[9].Optional(9999),   // absent or empty
class Cell {
 public:
  Cell MayBeEmpty() const { return Excused(present && text.empty()); }
  Cell MayBeAbsent() const { return Excused(!present); }
  Cell Optional() const { return Excused(text.empty()); }

  template <CellValue T>
  T MayBeEmpty(T fallback) const {
    return present && text.empty() ? fallback : As<T>();
  }
  template <CellValue T>
  T MayBeAbsent(T fallback) const {
    return present ? As<T>() : fallback;
  }
  template <CellValue T>
  T Optional(T fallback) const {
    return text.empty() ? fallback : As<T>();
  }

  /// 0 for what is no integer, with a line in the log unless the cell is empty.
  int TolerantInt() const;
  /// The date that is not set for what is no date.
  DateTime TolerantDate() const;

  /// The text as it stands. It lies in the file, which is gone after the load: copy what you keep.
  std::string_view Text() const;

  template <CellValue T>
  operator T() const {
    return As<T>();
  }

  template <CellValue T>
  T As() const {
    if (excused) return T{};
    if constexpr (detail::WholeNumber<T>) {
      return static_cast<T>(Int(Text()));
    } else if constexpr (detail::NumberList<T>) {
      T list(PartCount());
      std::string_view rest = text;
      for (auto& part : list) part = static_cast<typename T::value_type>(TakePart(rest));
      return list;
    } else if constexpr (std::same_as<T, bool>) {
      return Int(Text()) == 1;
    } else if constexpr (std::same_as<T, float>) {
      return Float();
    } else if constexpr (std::same_as<T, DateTime>) {
      return Date();
    } else {
      return std::string(Text());
    }
  }

  /// Ends the load, and says which cell is to blame.
  [[noreturn]] void Refuse(std::string_view why) const;

 private:
  friend class SingleRow;
  Cell(int row, int column) : row(row), column(column) {}

  Cell Excused(bool now) const {
    Cell cell = *this;
    cell.excused = now;
    return cell;
  }
  int Int(std::string_view digits) const;
  float Float() const;
  DateTime Date() const;
  std::size_t PartCount() const;
  int TakePart(std::string_view& rest) const;

  std::string_view text;
  int row, column;
  bool present = false;
  bool excused = false;
};

/// One row of a table, read in place.
class SingleRow {
 public:
  int RowsLength() const;
  /// Any position may be asked for: beyond the row's end the cell is absent.
  Cell operator[](int column) const;

  /// Ends the load, and says which row is to blame.
  [[noreturn]] void Refuse(std::string_view why) const;

  friend bool operator==(const SingleRow&, const SingleRow&) = default;

 private:
  friend class MasterDataFile;
  SingleRow(const void* cells, int number) : cells(cells), number(number) {}

  const void* cells;
  int number;
};

/// The rows of one table of the master-data file, or some of them. There is no header row.
struct CSV : std::vector<SingleRow> {
  /// Without the rows that hold 0 in this column.
  CSV Enabled(int column) const;
  /// The same for a table in which an empty cell switches a row off too.
  CSV FilledAndEnabled(int column) const;
};

namespace DataManager {
/// Integers joined by '#'; none for the empty text. Throws if a part is no integer.
std::vector<int> DivideCSVData(std::string_view text);
/// The same, but such a part gives 0.
std::vector<int> DivideCSVDataSafe(std::string_view text);
}  // namespace DataManager

}  // namespace velumen
