/*
 * Reads the lessons of the training spots, the traits they can bring and the sets of traits that
 * score together. Lessons are grouped by spot and traits by lesson, so a lookup gives a whole
 * group, while the sets stay one plain list. Cells are taken by position, so the order of the
 * columns matters.
 */
#include "game/training/model/tables/CommuTables.h"

namespace velumen {

namespace {
// These objects are there for their constructors; nothing uses them by name.
const RegisterTable<IkuCommuTable> lessons;
const RegisterTable<IkuCommuCharacteristicTable> traits;
const RegisterTable<CharacteristicBonus> sets;
}  // namespace

void IkuCommuTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .resinId = row[2],
        .type = row[3],
        .subject = row[4],
        .stamina = row[5],
        .love = row[6],
        .param1 = row[7],
        .param2 = row[8],
        .param3 = row[9],
        .param4 = row[10],
        .param5 = row[11],
        .miss_factor = row[12],
        .injury_factor = row[13],
        .support_love = row[14],
        .success_report = row[15],
        .big_success_report = row[16],
        .failure_report = row[17],
    };
  });
}

void IkuCommuCharacteristicTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{.commu_id = row[2], .tokusei_id = row[3], .grant_rate = row[4]};
  });
}

void CharacteristicBonus::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), [](SingleRow row) {
    // A set with an empty list makes the whole table fail to load with a `TableError`.
    if (row[2].Text().empty()) row[2].Refuse("a set without traits");
    return Info{.tokusei_ids = row[2], .score = row[3]};
  });
}

}  // namespace velumen
