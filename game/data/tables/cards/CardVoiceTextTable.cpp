/*
 * Groups the enabled rows by card, and picks within one card's group by the type of line.
 */
#include "game/data/tables/cards/CardVoiceTextTable.h"

#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CardVoiceTextTable> registered;

}  // namespace

void CardVoiceTextTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, [](SingleRow row) {
    return Info{
        .id = row[0],
        .type = row[2],
        .num = row[3],
        .text = row[4],
    };
  });
}

std::span<const CardVoiceTextTable::Info> CardVoiceTextTable::GetList(CardId id) const {
  return rows.Get(id);
}

// A reference cannot say that no line matched; ask `CardHasVoice` for that.
const CardVoiceTextTable::Info& CardVoiceTextTable::GetInfo(CardId id, CardVoiceType type) const {
  return FirstWhere(rows.Get(id), Is(&Info::type, type));
}

// Calls may give different lines, so `num` and `text` must be taken from one result.
const CardVoiceTextTable::Info& CardVoiceTextTable::GetInfoRandom(CardId id, CardVoiceType type) const {
  return RandomWhere(rows.Get(id), Is(&Info::type, type));
}

bool CardVoiceTextTable::CardHasVoice(CardId id, CardVoiceType type) const {
  return AnyWhere(rows.Get(id), Is(&Info::type, type));
}

}  // namespace velumen
