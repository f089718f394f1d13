/*
 * Chooses the names of the voice files for lines that characters speak. IkuseiSoundManager
 * proposes a name, and CheckSerifVoiceFileWithCard fits it to the card: a replacement from the ban
 * table goes first, and only without one does the adult flag of the card count. GetSkillSerif asks
 * the ban table alone.
 */
#include "engine/values/Strings.h"
#include "game/data/tables/cards/CharacterCardTable.h"
#include "game/data/tables/training/IkuCharaTables.h"
#include "game/training/model/IkuseiDataManager.h"
#include "game/training/model/IkuseiSoundManager.h"

namespace velumen::Ikusei {

std::string IkuseiDataManager::CheckSerifVoiceFileWithCard(CardId card, const std::string& voiceName) {
  // A replacement is used as it stands, without the adult suffix.
  if (const std::optional<std::string> other = CheckBanVoice(card, voiceName)) return *other;
  const CharacterCardTable::Info& row = DataManager::character_card_table().GetInfo(card);
  return row.adult_flag ? CheckAdultVoice(row.chara_id, voiceName) + "_adult" : voiceName;
}

std::optional<std::string> IkuseiDataManager::CheckBanVoice(CardId card, std::string_view voiceName) {
  for (const IkuVoiceBanTable::Info& ban : DataManager::iku_voice_ban_table().GetBanVoiceInfo(card)) {
    // The whole name has to match, and it is compared before any adult change, so rows must hold
    // names without the suffix. The first match decides.
    if (ban.name == voiceName) return ban.alternative_voice;
  }
  return std::nullopt;
}

// The grown-up forms have one voice for each of these occasions, and none for giving a trait.
std::string IkuseiDataManager::CheckAdultVoice(CharaId chara, const std::string& voiceName) {
  // The closing underscore keeps character 1 from matching the files of character 12.
  const std::string own = "voice_" + std::to_string(ToInt(chara)) + "_";
  if (!voiceName.starts_with(own)) return voiceName;
  const std::vector<std::string_view> pieces = Split(std::string_view(voiceName).substr(own.size()), '_');
  // The variants share one file: voice_12_59_4 becomes voice_12_59_2, and further down
  // voice_12_commu_success_3 becomes voice_12_commu_success_1.
  if (pieces.size() == 2 && pieces[0] == "59") return own + "59_2";
  if (pieces.size() == 2 && pieces[0] == "53") return {};
  if (pieces.size() == 3 && pieces[0] == "commu" && (pieces[1] == "failure" || pieces[1] == "success")) {
    return own + "commu_" + std::string(pieces[1]) + "_1";
  }
  return voiceName;
}

std::string IkuseiDataManager::GetTurnStartVoiceName() {
  // Uses voice_dice, and not the dice that draw the run's traits.
  return CheckSerifVoiceFileWithCard(
      MainCharacterCardId(),
      IkuseiSoundManager::GetTurnStartSerif(RandomManager(voice_dice), MainCharacterCharaId(), Condition(),
                                            Stamina(), GetMainCharacterIsAdult()));
}

std::string IkuseiDataManager::GetCommuResultSerif(CommuResultType result) {
  return CheckSerifVoiceFileWithCard(
      MainCharacterCardId(),
      IkuseiSoundManager::GetCommuResultSerif(RandomManager(voice_dice), result, MainCharacterCharaId()));
}

std::string IkuseiDataManager::GetInterruptionSerif() const {
  return CheckSerifVoiceFileWithCard(MainCharacterCardId(),
                                     IkuseiSoundManager::GetInterruptionSerif(MainCharacterCharaId()));
}

std::string IkuseiDataManager::GetSkillSerif(PartnerType partner) const {
  const CardId card = storage.partnerCharacterCardIDDic.at(partner);
  const CharacterCardTable::Info& row = DataManager::character_card_table().GetInfo(card);
  const std::string voice = IkuseiSoundManager::GetSkillSerif(row.rarity, row.chara_id, card);
  // An adult card gets no suffix here.
  return CheckBanVoice(card, voice).value_or(voice);
}

}  // namespace velumen::Ikusei
