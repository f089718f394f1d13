/*
 * Works out from look/asked.txt which pictures and sheets are asked for. A line starting with "@"
 * describes sheets, one with "+" built-in pictures, and the rest other pictures; the pattern
 * before the first "|" of a picture line is expanded with columns from the tables. ReadPictures
 * does this for whole lists, and the sorted ones are kept in statics, so they do not see an edit
 * until a restart. WhoAsksFor reads the files anew and goes the other way, from a name to the cell
 * behind it.
 */
#include "sample/painter/Asked.h"

#include <algorithm>
#include <map>
#include <set>
#include <span>
#include <stdexcept>

#include "engine/values/Strings.h"
#include "sample/Sources.h"
#include "sample/painter/Catalogue.h"
#include "sample/painter/Pattern.h"
#include "sample/tables/SampleTables.h"

namespace velumen::sample {
namespace {

using Names = std::vector<std::string>;

/// Puts the values of the world's tables into patterns; reads each table once.
class Expander {
 public:
  Names Expand(std::string_view text) {
    return Pattern(text).Expand(
        [&](const std::string& word) { return IsColumn(word) ? Column(word, Rows(word)) : Names{word}; });
  }

  /// The cell that makes `name` one of the names that the text stands for.
  std::string CellBehind(std::string_view name, std::string_view text) {
    std::set<std::string> columns;
    // This first pass is for its side effect: it collects the columns in the text, and its names
    // are thrown away.
    Pattern(text).Expand([&](const std::string& word) {
      if (IsColumn(word)) columns.insert(word);
      return Names{word};
    });
    for (const std::string& column : columns) {
      const std::span rows = Rows(column);
      for (std::size_t i = 0; i < rows.size(); ++i) {
        // Narrows one column to row i and leaves the others whole. If the name still comes out,
        // that row makes it.
        const Names names = Pattern(text).Expand([&](const std::string& word) {
          if (!IsColumn(word)) return Names{word};
          return Column(word, word == column ? rows.subspan(i, 1) : Rows(word));
        });
        // i = 0 is the second row of the file, below the head, hence + 2; substr(4) takes off
        // "007.".
        if (std::ranges::count(names, name))
          return FileOf(column) + ", row " + std::to_string(i + 2) + ", " + column.substr(4);
      }
    }
    return std::string(text);
  }

 private:
  using RowSpan = std::span<const std::vector<std::string>>;

  static bool IsColumn(const std::string& word) { return word.size() > 4 && word[3] == '.'; }

  // Table throws rather than give an empty table, so the head can be cut off. The span stays good
  // while other tables are read, since a std::map does not move its entries.
  RowSpan Rows(const std::string& source) { return RowSpan(Table(source)).subspan(1); }

  /// "007.id"; "007.id?rarity=4" of some rows; "002.id:2" with two digits.
  Names Column(const std::string& source, RowSpan rows) {
    // "007.id?rarity=4:2" is split at the colon first: two digits, then the column "id" and the
    // filter "rarity" with "4".
    const auto with_digits = CellsOf(source.substr(4), ':');
    const auto with_filter = CellsOf(with_digits[0], '?');
    const std::size_t digits = with_digits.size() > 1 ? ParseInt(with_digits[1]) : 0;
    const Names filter = with_filter.size() > 1 ? CellsOf(with_filter[1], '=') : Names{};
    const std::vector<std::string>& head = Table(source)[0];
    const auto place = [&](const std::string& column) -> std::size_t {
      const auto found = std::ranges::find(head, column, ColumnName);
      if (found == head.end())
        throw std::runtime_error("asked.txt names a column that is not there: " + source);
      return found - head.begin();
    };

    Names values;
    const std::size_t wanted = place(with_filter[0]);
    for (const std::vector<std::string>& row : rows) {
      if (wanted >= row.size() || (!filter.empty() && row.at(place(filter[0])) != filter.at(1))) continue;
      for (const std::string& value : CellsOf(ToLower(row[wanted]), '#')) {
        // Fills up with zeros on the left: with two digits "7" becomes "07", while "123" stays,
        // since max keeps the difference from running below zero.
        if (!value.empty())
          values.push_back(std::string(std::max(digits, value.size()) - value.size(), '0') + value);
      }
    }
    return values;
  }

  const std::string& FileOf(const std::string& source) {
    const auto found = std::ranges::find_if(
        files, [&](const std::string& file) { return file.starts_with(source.substr(0, 3) + "-"); });
    if (found == files.end())
      throw std::runtime_error("asked.txt names a table that is not there: " + source);
    return *found;
  }

  const CsvTable& Table(const std::string& source) {
    const std::string& file = FileOf(source);
    CsvTable& table = tables[file];
    if (table.empty()) table = ReadCsv(ReadSource("tables/" + file));
    if (table.empty()) throw std::runtime_error(file + " is empty");  // an editor is just writing it
    return table;
  }

  const Names files = ListSources("tables");
  std::map<std::string, CsvTable> tables;
};

/// "card_icon_14" gives "card_icon_#".
std::string WithoutNumbers(std::string_view name) {
  std::string shape;
  for (const char letter : name) {
    if (letter < '0' || letter > '9') {
      shape += letter;
    } else if (!shape.ends_with('#')) {
      shape += '#';
    }
  }
  return shape;
}

enum class Wanted { All, Shapes, BuiltIn };

Names ReadPictures(Wanted wanted) {
  Expander expander;
  Names names;
  const Bytes text = ReadSource("look/asked.txt");
  for (std::string_view line : LinesOf(text)) {
    const bool is_built_in = line.starts_with('+');
    if (line.starts_with('@') || (!is_built_in && wanted == Wanted::BuiltIn)) continue;
    // `is_built_in` counts as 1 or 0 here and so cuts off the "+".
    for (const std::string& name : expander.Expand(CellsOf(line.substr(is_built_in), '|')[0]))
      names.push_back(wanted == Wanted::Shapes ? WithoutNumbers(name) : name);
  }
  return names;
}

Names SortedOnce(Names names) {
  // `std::unique` drops only neighbours, and the binary searches in IsOnlyOnServer need the order
  // as well.
  std::ranges::sort(names);
  names.erase(std::unique(names.begin(), names.end()), names.end());
  return names;
}

/// Each with the beginnings of the names in it.
const std::map<std::string, Names, std::less<>>& Sheets() {
  static const auto sheets = [] {
    std::map<std::string, Names, std::less<>> read;
    const Bytes text = ReadSource("look/asked.txt");
    for (std::string_view line : LinesOf(text)) {
      if (!line.starts_with('@')) continue;
      const Names cells = CellsOf(line.substr(1), '|');
      // One line may name several sheets, which then share the beginnings in its third cell.
      for (const std::string& name : Pattern(cells[0]).Expand()) read[name] = WordsOf(cells.at(2));
    }
    return read;
  }();
  return sheets;
}

}  // namespace

const Names& AskedPictures() {
  static const Names names = SortedOnce(ReadPictures(Wanted::All));
  return names;
}

std::string WhoAsksFor(std::string_view picture) {
  Expander expander;
  const Bytes text = ReadSource("look/asked.txt");
  for (std::string_view line : LinesOf(text)) {
    if (line.starts_with('@')) continue;
    const std::string pattern = CellsOf(line.substr(line.starts_with('+')), '|')[0];
    if (std::ranges::count(expander.Expand(pattern), picture)) return expander.CellBehind(picture, pattern);
  }
  return "nobody";
}

bool IsOnlyOnServer(std::string_view picture) {
  static const Names shapes = SortedOnce(ReadPictures(Wanted::Shapes));
  static const Names built_in = SortedOnce(ReadPictures(Wanted::BuiltIn));
  // Shapes let a number through that no table holds: "card_icon_999" counts if "card_icon_14" is
  // asked for. Built-in pictures are compared by their exact names.
  return std::ranges::binary_search(shapes, WithoutNumbers(picture)) &&
         !std::ranges::binary_search(built_in, picture);
}

Names PicturesNearestFirst() {
  Names ordered;
  std::set<std::string> taken;
  // The first call for a name fixes its place, so the order of the three passes is the order of
  // the result: spelled-out pictures that are not only on the server, then asked ones that are in
  // a sheet, then the other asked ones.
  const auto take = [&](const std::string& name) {
    if (taken.insert(name).second) ordered.push_back(name);
  };
  for (const std::string& name : SpelledOutPictures()) {
    if (!IsOnlyOnServer(name)) take(name);
  }
  // Read afresh, not taken from AskedPictures, whose sorting has lost the order of the lines.
  const Names asked = ReadPictures(Wanted::All);
  std::set<std::string> in_sheets;
  for (const auto& [sheet, beginnings] : Sheets())
    std::ranges::move(PicturesOfSheet(sheet), std::inserter(in_sheets, in_sheets.end()));
  for (const std::string& name : asked) {
    if (in_sheets.contains(name)) take(name);
  }
  std::ranges::for_each(asked, take);
  return ordered;
}

Names AskedSheets() {
  Names names;
  for (const auto& [name, beginnings] : Sheets()) names.push_back(name);
  return names;
}

bool IsSheet(std::string_view name) { return Sheets().contains(name); }

// A name may fit two beginnings or stand in both lists; the set keeps it once and in order. `at`
// throws for a name that is not a sheet.
Names PicturesOfSheet(std::string_view sheet) {
  std::set<std::string> names;
  for (const std::string& beginning : Sheets().at(std::string(sheet))) {
    for (const Names* known : {&AskedPictures(), &SpelledOutPictures()}) {
      for (const std::string& name : *known) {
        if (name.starts_with(beginning)) names.insert(name);
      }
    }
  }
  return {names.begin(), names.end()};
}

}  // namespace velumen::sample
