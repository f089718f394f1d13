/*
 * Loads the character profiles into a map by id and answers from it: one profile through
 * GetCharaInfo, or the ids that belong to a country through GetCharaIdByKuni. The second also asks
 * the card table about supporting characters, so its answer depends on both tables. WizardsOf
 * builds on it and keeps just the main characters.
 */
#include "game/data/tables/characters/CharacterInfoTable.h"

#include <functional>

#include "engine/base/Log.h"
#include "game/core/requests/ErrorManager.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {
namespace {

const RegisterTable<CharacterInfoTable> registered;

}  // namespace

void CharacterInfoTable::Read(const CSV& csv) {
  rows.Read(csv.Enabled(1), KeyAt{0}, Repeated::Refused, [](SingleRow row) {
    return CharacterInfo{
        .id = row[0],
        .chara_name = row[2],
        .chara_last_name = row[3],
        .kuni = row[4],
        .cv = row[5],
        .magic_material = row[6],
        .heigth = row[7],
        .birth_day = row[8],
        .profile = row[9],
        .romaji_name = row[10],
        .sub_chara_flg = row[11].MayBeAbsent(),
        .height2 = row[12].MayBeAbsent(),
        .special_skill = row[13].MayBeAbsent(),
    };
  });
}

// The map is asked first, so `none` is quiet only as long as no row has that id. For other unknown
// ids the number is logged before the error, to show which id was asked for. The empty row after
// the fatal error gives the reference something to bind to.
const CharacterInfoTable::CharacterInfo& CharacterInfoTable::GetCharaInfo(CharaId id) const {
  if (const CharacterInfo* info = rows.Find(id)) return *info;
  if (id == CharaId::none) return EmptyRow<CharacterInfo>();
  log::Message(std::to_string(ToInt(id)));
  log::Error("GetCharaInfo() not match");
  ErrorManager::Instance()->FatalError("00222");
  return EmptyRow<CharacterInfo>();
}

// The column `kuni` counts for main characters alone. A supporting character whose row says north
// is not listed under north, but under `event_`, and there only if the card table has a card of
// its own.
std::vector<CharaId> CharacterInfoTable::GetCharaIdByKuni(KuniType kuni) const {
  return FieldWhere(rows, &CharacterInfo::id, [&](const CharacterInfo& chara) {
    if (!chara.sub_chara_flg) return chara.kuni == kuni;
    return kuni == KuniType::event_ &&
           !DataManager::character_card_table().GetCardDatabyCharaId(chara.id).empty();
  });
}

// The id range decides here, not `sub_chara_flg`: ids from 1 to kMainCharaCount stay, whatever
// their flag says.
std::vector<CharaId> WizardsOf(KuniType country) {
  std::vector<CharaId> wizards = DataManager::chara_info_table().GetCharaIdByKuni(country);
  std::erase_if(wizards, std::not_fn(CharacterInfoTable::IsMainChara));
  return wizards;
}

}  // namespace velumen
