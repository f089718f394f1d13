/*
 * Groups the enabled rows by the card id in column 2, then answers with a card's whole group or
 * its rows for one resin.
 */
#include "game/data/tables/cards/CardBonusResinTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CardBonusResinTable> registered;

}  // namespace

void CardBonusResinTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{2}, [](SingleRow row) {
    return Info{
        .id = row[2],
        .resin_id = row[3],
        .epi_id = row[4],
        .lottery_rate = row[5],
    };
  });
}

std::span<const CardBonusResinTable::Info> CardBonusResinTable::GetInfo(CardId id) const {
  return rows.Get(id);
}

// A new vector, since the matches need not lie side by side as a span requires.
std::vector<CardBonusResinTable::Info> CardBonusResinTable::GetInfoByResin(CardId id,
                                                                           ResinId resin_id) const {
  return Where(rows.Get(id), Is(&Info::resin_id, resin_id));
}

}  // namespace velumen
