/*
 * Makes the resource names and colours that battles look up, and passes sounds on to the
 * AudioManager. Most names join a character's key to a suffix; GetResoureName sends the two team
 * attacks to GetTeamAttackParticleName, which reads the mini character's table row. An empty
 * string means that there is no such resource. The colours come from tables counted from 1.
 */
#include "game/battle/rig/MissionUtil.h"

#include <span>

#include "engine/draw/Image.h"
#include "engine/objects/Object.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/data/tables/characters/CharacterInfoTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/sound/AudioManager.h"

namespace velumen::MissionUtil {
namespace {

// Number 1 takes the first colour. 0, negative numbers and those past the end give `otherwise`, so
// with five colours 6 is already outside.
Color NthColor(std::span<const unsigned> colors, int number, Color otherwise = {}) {
  return number >= 1 && number <= std::ssize(colors) ? Color::Hex(colors[number - 1]) : otherwise;
}

/// Most wizards have one attack for N and R and one for SR and SSR. Some have more.
std::string RarityTag(CharaId chara, Rarity rarity, bool charge) {
  const int id = ToInt(chara);
  const bool low = rarity <= Rarity::r;
  // Id 20 has a name for each rarity in both parts, and id 4 only for the charge. Ids 5 and 6 have
  // them above R, 10 and 17 above R and only for the charge. So an SR charge of id 10 is named by
  // its rarity, but its move is "sr_ssr".
  const bool has_its_own =
      id == 20 || (id == 4 && charge) || (!low && (id == 5 || id == 6 || (charge && (id == 10 || id == 17))));
  return has_its_own ? NameKey(rarity) : low ? "n_r" : "sr_ssr";
}

std::string GetTeamAttackParticleName(CharaId chara, bool charge, MissionCharaId mini) {
  const MissionCharacterTable::Info& row = DataManager::mission_character_table().GetInfo(mini);
  const bool usual = row.small_attack_par.empty();
  // A filled small_attack_par takes the place of the rarity tag and also lifts both conditions, so
  // such a row gets a name even if the character is not a main one.
  if (usual && (row.rarity == Rarity::none || !CharacterInfoTable::IsMainChara(chara))) return "";
  return Format("{0}_team_attack_{1}_{2}", NameKey(chara),
                usual ? RarityTag(chara, row.rarity, charge) : row.small_attack_par,
                charge ? "charge" : "move");
}

}  // namespace

void PlaySE(std::string_view fileName) { AudioManager::Instance()->PlaySe(std::string(fileName)); }

void PlayVoice(std::string_view pattern, CharaId speaker) {
  if (speaker != CharaId::none) AudioManager::Instance()->PlayVoice(Format(pattern, speaker));
}

Color GetCountryColor(KuniType country) {
  constexpr unsigned kColors[] = {0xFBCB78, 0x6DB8D0, 0x9CD0A0, 0xF4A6C4, 0xF58A4E};
  return NthColor(kColors, static_cast<int>(country));
}

Color GetCharacterColor(CharaId chara) {
  constexpr unsigned kColors[] = {0xAA102A, 0x368EE9, 0xF99E28, 0xAD8FE7, 0xCBC2DA, 0xD7D7E3, 0x7840A1,
                                  0xD63B84, 0x27816B, 0x686AB5, 0x2B93B9, 0x8ED0DB, 0x43568E, 0x933A4C,
                                  0xB757B8, 0xD66F9B, 0xC8AB83, 0x438F9D, 0xF4E59E, 0x6C765E, 0xC3D68E};
  return NthColor(kColors, ToInt(chara));
}

Color GetSkillNameOutlineColor(CharaId chara) {
  constexpr unsigned kColors[] = {0xAA102A, 0x1F7DDE, 0xD37700, 0x7D65AB, 0x796896, 0xFF738C, 0x7840A1,
                                  0xCF337D, 0x14525D, 0x484A91, 0x1D7C9F, 0x44909D, 0x43568E, 0x933A4C,
                                  0xA63EA7, 0xC24279, 0xA08053, 0x2C7C8B, 0xAF9C42, 0x4C563F, 0x799627};
  // Those without an entry get this dark outline, not the default colour of the other two tables.
  return NthColor(kColors, ToInt(chara), Color::Hex(0x150F2E));
}

std::string GetResoureName(CharaId chara, ResourceType type, MissionCharaId mini) {
  // In the order of ResourceType up to BattleCharge, since the type is the index. A new kind there
  // needs its suffix at the same position.
  constexpr const char* kSuffixes[] = {"teamskill_bg",
                                       "teamskill_start",
                                       "leaderskill_main_magiccircle",
                                       "leaderskill_magiccircle",
                                       "battle_magiccircle_anm",
                                       "battle_magiccircle",
                                       "leaderskill_main",
                                       "battle_beam",
                                       "battle_charge"};
  // Both attacks stand last in the enum, so this catches them before they could index past the
  // suffixes.
  if (type >= ResourceType::TeamAttackCharge) {
    return GetTeamAttackParticleName(chara, type == ResourceType::TeamAttackCharge, mini);
  }
  return CharacterInfoTable::IsMainChara(chara) ? NameKey(chara) + "_" + kSuffixes[static_cast<int>(type)]
                                                : "";
}

std::string GetTeamSkillName(CharaId chara, MissionCharaId mini) {
  if (chara == CharaId::none) return "";
  // Built from the romaji name in lower case, not from NameKey as the other names are.
  return Format("{0}_teamskill_{1:00}",
                ToLower(DataManager::chara_info_table().GetCharaInfo(chara).romaji_name), mini);
}

void FetchPictures(Object& object) {
  // The sprite itself is not used; the call is made only so that the picture is asked for early.
  if (const Ref<Image> image = object.Find<Image>()) image->GetSprite();
  object.EachChild(FetchPictures);
}

}  // namespace velumen::MissionUtil
