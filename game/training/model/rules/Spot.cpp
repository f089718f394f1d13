/*
 * Looks up facts about the spot of the current run under GetResinId: its name, special command,
 * country and music, and how the run's score stands against those recorded there. Two further
 * lookups give the names of the main card and of a character. Nothing is kept or changed, so each
 * call reads the tables or the player's records again.
 */
#include "game/data/player/training/IkuseiSelectInfo.h"
#include "game/data/tables/Search.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/training/ResinTable.h"
#include "game/resources/sound/CommonSounds.h"
#include "game/resources/sound/CountryMusic.h"
#include "game/training/model/IkuseiDataManager.h"

namespace velumen::Ikusei {

std::string IkuseiDataManager::GetResinName() const {
  return DataManager::resin_table().GetInfo(GetResinId()).name;
}

SpecialCommandId IkuseiDataManager::GetSpecialCommandId() const {
  return DataManager::resin_table().GetInfo(GetResinId()).special_command_id;
}

KuniType IkuseiDataManager::GetKuniType() const {
  return DataManager::resin_table().GetInfo(GetResinId()).country;
}

CommonBGM IkuseiDataManager::GetCountryBGMType() const {
  // A limited spot without a country plays the west music; other spots without one still go
  // through MusicOf.
  if (GetKuniType() == KuniType::none && GetSpecialCommandId() == SpecialCommandId::LimitedSpot)
    return CommonBGM::west;
  return MusicOf(GetKuniType());
}

bool IkuseiDataManager::IsResinHighScore() const {
  // A tie is not a high score: a total of 500 against a recorded 500 gives false, while 501 gives
  // true if no other record reaches it.
  return !AnyWhere(DataManager::ikusei_select_info().GetResinInfo(GetResinId()).highscore_info,
                   [this](const auto& best) { return best.score >= GetTotalScore(); });
}

bool IkuseiDataManager::IsFirstSpot() const {
  return DataManager::ikusei_select_info().GetResinInfo(GetResinId()).highscore_info.empty();
}

std::string IkuseiDataManager::GetMainCardName() const {
  return DataManager::character_card_table().GetInfo(MainCharacterCardId()).name;
}

std::string IkuseiDataManager::GetCharacterName(CharaId id) {
  return DataManager::chara_info_table().GetCharaInfo(id).chara_name;
}

}  // namespace velumen::Ikusei
