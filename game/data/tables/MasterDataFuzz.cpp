#include <cstdint>

#include "engine/storage/Compression.h"
#include "engine/values/Strings.h"
#include "game/data/tables/TableStore.h"

using namespace velumen;

namespace {

void ReadAs(const TableKind& kind, BytesView deflated) {
  try {
    const MasterDataFile file(deflated);
    for (int index = 0; index < file.MasterLength(); ++index) BuildTable(kind, file, index);
  } catch (const TableError&) {}
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  if (size == 0) return 0;
  // The first byte chooses the table class; the rest is the inflated file.
  const TableKind& kind = TableKinds()[data[0] % TableKinds().size()];
  const Bytes input(data + 1, data + size);
  ReadAs(kind, Deflate(input, 1));

  // And as the cells of a sound file, or hardly any input would get as far as the table's own code.
  CsvTable rows;
  for (const std::string_view line : Split(input, '\n')) {
    const std::vector<std::string_view> cells = Split(line, ',');
    rows.emplace_back(cells.begin(), cells.end());
  }
  ReadAs(kind, WriteMasterData({rows}));
  return 0;
}
