#pragma once

#include <string_view>

#include "game/data/tables/MasterDataFile.h"
#include "sample/Language.h"

/// The master tables of the sample world: the files "INDEX-Name.csv" of this folder. Any thread.
namespace velumen::sample {

/// Cells between commas; one in double quotes may hold commas, line ends and doubled quotes. Empty lines are
/// passed over.
CsvTable ReadCsv(std::string_view text);
/// The name in a cell of a header row, without what it says of where the column points.
std::string ColumnName(const std::string& header);

/// Without its header row. Empty for an index that has no file.
CsvTable ReadTable(int index, Language language = Language::Traditional);
/// All of them, each at its index.
std::vector<CsvTable> ReadTables(Language language = Language::Traditional);

/// The file "QxMasterData", as a content server serves it, with the events that many years later.
Bytes PackSampleTables(Language language = Language::Traditional, int years_later = 0);

}  // namespace velumen::sample
