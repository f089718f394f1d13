/*
 * Reads the sample's CSV files, turns them into tables by index and packs them as master data.
 * FilesByIndex lists the folder, ReadFile translates a text and takes its header off, and ReadCsv
 * splits it cell by cell. No state is kept here between calls.
 */
#include "sample/tables/SampleTables.h"

#include <map>

#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/server/Calendar.h"

namespace velumen::sample {
namespace {

std::map<int, std::string> FilesByIndex() {
  std::map<int, std::string> files;
  for (const std::string& name : ListSources("tables")) {
    if (name.ends_with(".csv")) files[ParseInt(name.substr(0, name.find('-')))] = "tables/" + name;
  }
  return files;
}

CsvTable ReadFile(const std::string& path, Language language) {
  CsvTable rows = ReadCsv(Translate(ReadSource(path), language));
  if (!rows.empty()) rows.erase(rows.begin());
  return rows;
}

/// Takes a cell off the text, up to the comma or line end after it.
std::string TakeCell(std::string_view& text) {
  std::string cell;
  // Each turn takes one quoted piece, and a quote right behind it means a doubled quote: "a""b"
  // gives a, then a quote and b.
  for (bool first = true; text.starts_with('"'); first = false) {
    const std::size_t closing = text.find('"', 1);
    if (closing == std::string_view::npos) throw std::invalid_argument("a quote is not closed");
    if (!first) cell += '"';
    cell += text.substr(1, closing - 1);
    text.remove_prefix(closing + 1);
  }
  const std::string_view plain = text.substr(0, text.find_first_of(",\r\n"));
  text.remove_prefix(plain.size());
  return cell += plain;
}

}  // namespace

CsvTable ReadCsv(std::string_view text) {
  CsvTable rows;
  while (!text.empty()) {
    if (text.front() == '\r' || text.front() == '\n') {
      text.remove_prefix(1);
      continue;
    }
    // One cell, even an empty one, then one more per comma, so a line that ends in a comma has an
    // empty last cell.
    std::vector<std::string>& row = rows.emplace_back(1, TakeCell(text));
    while (text.starts_with(',')) {
      text.remove_prefix(1);
      row.push_back(TakeCell(text));
    }
  }
  return rows;
}

std::string ColumnName(const std::string& header) { return header.substr(0, header.find('>')); }

CsvTable ReadTable(int index, Language language) {
  const std::map<int, std::string> files = FilesByIndex();
  return files.contains(index) ? ReadFile(files.at(index), language) : CsvTable{};
}

std::vector<CsvTable> ReadTables(Language language) {
  std::vector<CsvTable> tables;
  for (const auto& [index, path] : FilesByIndex()) {
    // Fills gaps with empty tables: after index 2, index 5 first adds 3 and 4. The map's rising
    // order is needed, as a smaller index would cut tables off.
    tables.resize(index);
    tables.push_back(ReadFile(path, language));
  }
  return tables;
}

Bytes PackSampleTables(Language language, int years_later) {
  constexpr int kDraws = 25, kEvents = 58, kBingoStages = 94, kTowers = 134;
  std::vector<CsvTable> tables = ReadTables(language);
  for (const int index : {kDraws, kEvents, kBingoStages, kTowers}) {
    for (std::vector<std::string>& row : tables.at(index)) {
      // Only cells that read as a full date and time are moved; other text stays.
      for (std::string& cell : row) {
        if (const auto date = DateTime::TryParseExact(cell, "yyyy-MM-dd HH:mm:ss"))
          cell = YearsLater(*date, years_later).ToString();
      }
    }
  }
  return WriteMasterData(tables);
}

}  // namespace velumen::sample
