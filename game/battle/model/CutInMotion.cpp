/*
 * Turns the tables' camera texts into lists of keys. A text is cleaned, split at "@" into keys and
 * at "#" into values, and a reader for its kind builds each key. A value that is missing or is no
 * number throws a `std::logic_error`, which is caught here, so faulty data costs some camera work
 * but never reaches the caller as an exception.
 */
#include "game/battle/model/CutInMotion.h"

#include <cmath>
#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/values/Format.h"
#include "engine/values/Strings.h"
#include "game/core/requests/ErrorManager.h"
#include "game/core/start/Environment.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/data/tables/missions/MissionSkillEffectAddOptionTable.h"

namespace velumen {
namespace {

using KeyValues = std::vector<std::string_view>;

std::string Cleaned(std::string_view text) { return ReplaceAll(ReplaceAll(text, " ", ""), "\"", ""); }

// Faults are shown in debug builds only; elsewhere the caller just gets fewer keys.
void TellDevelopers(const std::exception& error, const std::string& notice) {
  if (!Util::IsDebug()) return;
  log::Warning(error.what());
  ErrorManager::Instance()->DisplayLog(notice, 5);
}

/// Gives whether all of them could be read.
template <class Key>
bool ReadKeys(std::string_view text, std::vector<Key>& keys, Key (*read)(const KeyValues&),
              std::string_view notice) {
  // The pieces that `Split` gives are views into this string, so it has to outlive the loop.
  const std::string cleaned = Cleaned(text);
  // A text without content is a list without keys, not a fault.
  if (cleaned.empty()) return true;
  try {
    // Each key is stored as soon as it is read, so `keys` holds those before the faulty one.
    // Whether they are kept is up to the caller.
    for (const std::string_view key : Split(cleaned, '@')) keys.push_back(read(Split(key, '#')));
    return true;
  } catch (const std::logic_error& error) {
    TellDevelopers(error, Format(notice, cleaned));
    return false;
  }
}

// `at` makes a key that is too short throw `std::out_of_range`, which `ReadKeys` catches as a
// `std::logic_error`; `[]` would read past the end.
CutInPositionInfo PositionKey(const KeyValues& values) {
  return {ParseInt(values.at(0)),
          {ParseFloat(values.at(1)), ParseFloat(values.at(2))},
          ParseInt(values.at(3)),
          EaseByNumber(ParseInt(values.at(4)))};
}

CutInScaleInfo ScaleKey(const KeyValues& values) {
  return {ParseInt(values.at(0)), ParseFloat(values.at(1)), ParseInt(values.at(2)),
          EaseByNumber(ParseInt(values.at(3)))};
}

AuraFadeInfo AuraKey(const KeyValues& values) { return {ParseInt(values.at(0)), ParseInt(values.at(1))}; }

}  // namespace

std::vector<CutInPositionInfo> GetCutInPositionInfo(std::string_view text) {
  std::vector<CutInPositionInfo> keys;
  ReadKeys(text, keys, PositionKey, "位置情報にエラーがあります");
  return keys;
}

std::vector<CutInScaleInfo> GetCutInSizeInfo(std::string_view text) {
  std::vector<CutInScaleInfo> keys;
  ReadKeys(text, keys, ScaleKey, "サイズ情報にエラーがあります");
  return keys;
}

std::vector<AuraFadeInfo> GetAuraFadeInfo(std::string_view text) {
  std::vector<AuraFadeInfo> keys;
  // Drops the keys read before the fault, so "10#255@x" gives none rather than one.
  if (!ReadKeys(text, keys, AuraKey, "AuraFadeInfo情報にエラーがあります\nID : {0}")) keys.clear();
  return keys;
}

std::vector<SkillMagicCirclePosInfo> GetSkillMagicCirclePosInfo(std::string_view text) {
  std::vector<SkillMagicCirclePosInfo> keys;
  if (!ReadKeys(text, keys, PositionKey, "SkillMagicCirclePosInfo情報にエラーがあります\nID : {0}"))
    keys.clear();
  return keys;
}

MemberCutInMotionInfo GetMemberCutInMotionInfo(MissionCharaId id) {
  const MissionCharacterTable::Info& row = DataManager::mission_character_table().GetInfo(id);
  MemberCutInMotionInfo motion;
  motion.positionInfos = GetCutInPositionInfo(row.skill_cam_pos);
  motion.sizeInfos = GetCutInSizeInfo(row.skill_cam_size);
  motion.magicCircleScaleInfos = GetCutInSizeInfo(row.skill_magic_circle);
  motion.shakeTiming = row.skill_cam_shake;
  // Not every character has such a row. Without one the aura and circle lists stay empty and the
  // flash keeps its usual moment, 0.
  if (const auto* option = DataManager::mission_skill_effect_add_option().TryGetSkillEffectOverride(id)) {
    motion.auraFadeInfos = GetAuraFadeInfo(option->aura_fade_timing);
    motion.flash_timing = option->flash_timing;
    motion.skillMagicCirclePosInfos = GetSkillMagicCirclePosInfo(option->skill_magic_circle_pos);
  }
  return motion;
}

AttackParticleInfo GetAttackParticleInfo(std::string_view text, MissionCharaId of) try {
  const std::string cleaned = Cleaned(text);
  const KeyValues values = Split(cleaned, '#');
  // The fifth value may be left out, and any number but 1 means `Normal`. Text that is no number
  // spoils the whole entry, not just this value.
  const bool stays = values.size() > 4 && ParseInt(values[4]) == static_cast<int>(SmallAttackMoveType::Stop);
  return {{ParseFloat(values.at(0)), ParseFloat(values.at(1))},
          ParseFloat(values.at(2)),
          ParseFloat(values.at(3)),
          stays ? SmallAttackMoveType::Stop : SmallAttackMoveType::Normal};
} catch (const std::logic_error& error) {
  TellDevelopers(error, Format("AttackParticle情報にエラーがあります\nID : {0}", of));
  return {};
}

AttackParticleInfo GetAttackParticleInfo(MissionCharaId id) {
  // `none` is not looked up in the table. It gets an empty place instead of the default 0.8, 0.58,
  // but keeps the default times.
  if (id == MissionCharaId::none) return {.pos = {}};
  return GetAttackParticleInfo(DataManager::mission_character_table().GetInfo(id).attack_particle, id);
}

}  // namespace velumen
