/*
 * Reads the cards into a map by id and filters each answer by the release date at the moment of
 * asking. Unreleased cards are therefore loaded and kept, and appear without a new load once the
 * clock reaches their start.
 */
#include "game/data/tables/cards/CharacterCardTable.h"

#include "game/data/tables/Period.h"
#include "game/data/tables/Search.h"

namespace velumen {
namespace {

const RegisterTable<CharacterCardTable> registered;

// Values outside n to ssr, such as 9, become n, so no card is stored with a rarity beyond that
// range.
Rarity KnownRarity(Rarity rarity) {
  return rarity >= Rarity::n && rarity <= Rarity::ssr ? rarity : Rarity::n;
}

}  // namespace

void CharacterCardTable::Read(const CSV& csv) {
  // Columns up to 18 are required; the later ones may be missing, and a missing size means 100
  // percent rather than 0.
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return Info{
        .id = row[0],
        .name = row[2],
        .chara_id = row[3],
        .rarity = KnownRarity(row[4]),
        .kuni = row[5],
        .skill_id = row[6],
        .effective_skill = row[7],
        .max_level = row[8],
        .release = row[9],
        .first_iku_MIN = row[10],
        .first_iku_MAX = row[11],
        .limit_iku_MIN = row[12],
        .limit_iku_MAX = row[13],
        .bonus_rate = row[14],
        .commu_level_prob = row[15],
        .base_sugar = row[16],
        .live2d_name = row[17],
        .attribute = row[18],
        .ban_scenario_card_flag = row[19].MayBeAbsent(),
        .adult_flag = row[20].MayBeAbsent(),
        .start_time = row[21].Optional(),
        .position_y = row[22].Optional(),
        .cardVisualType = row[23].Optional(),
        .home_position_size = row[24].Optional(100),
        .home_position_x = row[25].Optional(),
        .home_position_y = row[26].Optional(),
        .serif_position = row[27].Optional(),
    };
  });
}

const CharacterCardTable::Info& CharacterCardTable::GetInfo(CardId id) const {
  return IfReleased(rows.Get(id));
}

std::vector<CharacterCardTable::Info> CharacterCardTable::GetCardDatabyCharaId(CharaId id) const {
  return Where(rows, [&](const Info& card) { return card.chara_id == id && IsReleased(card); });
}

std::vector<CardId> CharacterCardTable::GetInfoList() const {
  return FieldWhere(rows, &Info::id, IsReleased);
}

int CharacterCardTable::GetInfoCount() const { return static_cast<int>(GetInfoList().size()); }

// Looks at released cards only: with 5 released and 9 not, this is 5, so it can grow while the
// game runs.
int CharacterCardTable::GetBiggestCardId() const { return LargestId(GetInfoList()); }

}  // namespace velumen
