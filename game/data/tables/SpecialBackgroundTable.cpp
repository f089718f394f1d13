/*
 * Reads the enabled special backgrounds, keyed by column 4, the same cell that fills
 * `background_id`.
 */
#include "game/data/tables/SpecialBackgroundTable.h"

namespace velumen {
namespace {

const RegisterTable<SpecialBackgroundTable> registered;

}  // namespace

void SpecialBackgroundTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{4}, [](SingleRow row) {
    return Info{
        .start_time = row[2].MayBeEmpty(),
        .end_time = row[3].MayBeEmpty(),
        .background_id = row[4],
        .after_background_id = row[5],
        .type = row[6],
    };
  });
}

}  // namespace velumen
