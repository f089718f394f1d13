/*
 * Groups the enabled rows by card; here the enabling mark is column 0, the card id column 1, and
 * column 2 is not read.
 */
#include "game/data/tables/cards/CardGiveCharacteristicTable.h"

namespace velumen {
namespace {
const RegisterTable<CardGiveCharacteristicTable> registered;
}

void CardGiveCharacteristicTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(0), KeyAt{1}, [](SingleRow row) {
    return Info{
        .id = row[1],
        .tokusei_id = row[3],
        .probability = row[4],
    };
  });
}

}  // namespace velumen
