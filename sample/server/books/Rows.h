#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/values/DateTime.h"

/// The master tables as the server's rules read them: each file once, by its name without the number, and
/// cells by the names in its header row. A table or a column that does not exist throws std::logic_error.
///
///     RowOf("ResinTable", id).Int("tp_cost")
///     for (const Row* mini : RowsOf("MissionCharacterTable").Where("chara_id", 3)) …
namespace velumen::sample {

class Rows;

/// Lives as long as the program.
class Row {
 public:
  /// The first cell.
  int Id() const;
  bool Has(std::string_view column) const { return !Text(column).empty(); }
  /// In Traditional Chinese; answers are translated as they leave.
  const std::string& Text(std::string_view column) const;

  int Int(std::string_view column, int if_empty = 0) const;
  float Float(std::string_view column, float if_empty = 0) const;
  DateTime Date(std::string_view column, DateTime if_empty = {}) const;
  /// "1#2#3"
  std::vector<int> Ints(std::string_view column) const;

 private:
  friend class Rows;
  Row(const Rows& table, std::vector<std::string> cells) : table(&table), cells(std::move(cells)) {}

  const Rows* table;
  std::vector<std::string> cells;
};

/// A table, without the rows whose "enabled" is 0.
class Rows {
 public:
  Rows(std::string name, std::string_view csv);
  Rows(const Rows&) = delete;

  /// The first with this `Id`, or null.
  const Row* Find(int id) const;
  std::vector<const Row*> Where(std::string_view column, int value) const;
  std::vector<const Row*> Where(std::string_view column, std::string_view text) const;

  auto begin() const { return rows.begin(); }
  auto end() const { return rows.end(); }
  const Row& back() const { return rows.back(); }
  int size() const { return static_cast<int>(rows.size()); }

 private:
  friend class Row;
  std::size_t PlaceOf(std::string_view column) const;

  std::string name;
  std::vector<std::string> columns;
  std::vector<Row> rows;
  std::map<int, std::size_t> places_by_id;
};

const Rows& RowsOf(std::string_view table);
/// Refuses the request if the table has no such row.
const Row& RowOf(std::string_view table, int id);

/// A number of the game, by its name in "GlobalInfo": `Global("MAX_TP")`.
int Global(std::string_view name);
float GlobalFloat(std::string_view name);

}  // namespace velumen::sample
