#include "sample/server/books/Rows.h"

#include <algorithm>
#include <mutex>
#include <span>

#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/server/Refusal.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

std::string FileOfTable(std::string_view table) {
  const std::string ending = "-" + std::string(table) + ".csv";
  for (const std::string& file : ListSources("tables")) {
    if (file.ends_with(ending)) return "tables/" + file;
  }
  throw std::logic_error("The sample world has no table " + std::string(table));
}

const Row& GlobalRow(std::string_view name) {
  const std::vector<const Row*> found = RowsOf("GlobalInfo").Where("name", name);
  if (found.empty()) throw std::logic_error("GlobalInfo has no row " + std::string(name));
  return *found[0];
}

}  // namespace

int Row::Id() const { return ParseInt(cells[0]); }

const std::string& Row::Text(std::string_view column) const { return cells[table->PlaceOf(column)]; }

int Row::Int(std::string_view column, int if_empty) const {
  return Has(column) ? ParseInt(Text(column)) : if_empty;
}

float Row::Float(std::string_view column, float if_empty) const {
  return Has(column) ? ParseFloat(Text(column)) : if_empty;
}

DateTime Row::Date(std::string_view column, DateTime if_empty) const {
  return Has(column) ? DateTime::TryParse(Text(column)).value() : if_empty;
}

std::vector<int> Row::Ints(std::string_view column) const {
  std::vector<int> numbers;
  if (!Has(column)) return numbers;
  for (const std::string_view part : Split(Text(column), '#')) numbers.push_back(ParseInt(part));
  return numbers;
}

Rows::Rows(std::string name, std::string_view csv) : name(std::move(name)) {
  CsvTable lines = ReadCsv(csv);
  std::ranges::transform(lines.at(0), std::back_inserter(columns), ColumnName);
  const bool has_switch = std::ranges::count(columns, "enabled") > 0;
  for (std::vector<std::string>& cells : std::span(lines).subspan(1)) {
    cells.resize(columns.size());
    if (has_switch && cells[PlaceOf("enabled")] == "0") continue;
    if (const auto id = TryParseInt(cells[0])) places_by_id.emplace(*id, rows.size());
    rows.push_back(Row(*this, std::move(cells)));
  }
}

std::size_t Rows::PlaceOf(std::string_view column) const {
  const auto found = std::ranges::find(columns, column);
  if (found == columns.end()) throw std::logic_error(name + " has no column " + std::string(column));
  return found - columns.begin();
}

const Row* Rows::Find(int id) const {
  const auto found = places_by_id.find(id);
  return found == places_by_id.end() ? nullptr : &rows[found->second];
}

std::vector<const Row*> Rows::Where(std::string_view column, int value) const {
  return Where(column, std::to_string(value));
}

std::vector<const Row*> Rows::Where(std::string_view column, std::string_view text) const {
  const std::size_t place = PlaceOf(column);
  std::vector<const Row*> found;
  for (const Row& row : rows) {
    if (row.cells[place] == text) found.push_back(&row);
  }
  return found;
}

const Rows& RowsOf(std::string_view table) {
  // Never destroyed: a server's threads may still read while the program ends.
  static auto& read = *new std::map<std::string, Rows, std::less<>>;
  static std::mutex mutex;
  const std::lock_guard lock(mutex);
  if (const auto found = read.find(table); found != read.end()) return found->second;
  const std::string name(table);
  return read.try_emplace(name, name, ReadSource(FileOfTable(table))).first->second;
}

const Row& RowOf(std::string_view table, int id) {
  const Row* row = RowsOf(table).Find(id);
  RefuseUnless(row != nullptr);
  return *row;
}

int Global(std::string_view name) { return GlobalRow(name).Int("value"); }

float GlobalFloat(std::string_view name) { return GlobalRow(name).Float("value"); }

}  // namespace velumen::sample
