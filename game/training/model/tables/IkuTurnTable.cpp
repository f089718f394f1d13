/*
 * Reads the turns of training runs and groups them by part, so that one lookup gives a part's
 * turns.
 */
#include "game/training/model/tables/IkuTurnTable.h"

namespace velumen {

namespace {
const RegisterTable<IkuTurnTable> registered;
}

void IkuTurnTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{.id = row[2], .turn_No = row[3], .turn_bg = row[4], .command = row[5], .sub_command = row[6]};
  });
}

}  // namespace velumen
