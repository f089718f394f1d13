/*
 * Turns the enums, names and story commands of training into text and colours for the screen. Most
 * lookups go through `EntryFor`, which picks from an array in the order of the enum, and
 * `TextFor`, which puts the entry into a key and localizes it. The arrays must therefore keep the
 * order of their enums. Speeches are taken apart by `GetEpisodeData`, and the lines it yields can
 * be measured by `GetEpisodeTextWaitTimeInAuto`.
 */
#include "game/training/model/IkuseiTexts.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/core/words/PlayerWords.h"
#include "game/core/words/Texts.h"
#include "game/data/player/PlayerMainInfo.h"
#include "game/data/tables/cards/CharacteristicTable.h"
#include "game/data/tables/missions/MissionCharacterTable.h"
#include "game/resources/language/Localized.h"
#include "game/story/StoryCommands.h"
#include "game/story/StoryScripts.h"

namespace velumen::Ikusei::IkuseiUtil {

namespace {

constexpr const char* kConditions[] = {"NORMAL", "GOOD", "VERYGOOD", "COLD", "INJURY"};
constexpr const char* kPartnerConditions[] = {"NORMAL", "COLD"};
constexpr const char* kParameters[] = {"PASSION", "HAPPY", "RELAX", "COOL", "PRIDE"};

/// The entry for a member of an enum that counts from 1.
template <class Entry, std::size_t kCount, class Enum>
Entry EntryFor(Enum member, const Entry (&entries)[kCount], std::type_identity_t<Entry> otherwise) {
  // Member 1 is entry 0. A 0 or a number past the end gives `otherwise`, whose type is kept out of
  // deduction so that a plain `nullptr` fits an array of strings.
  return ToInt(member) >= 1 && ToInt(member) <= std::ssize(entries) ? entries[ToInt(member) - 1] : otherwise;
}

template <class Enum, std::size_t kCount>
std::string TextFor(std::string_view key_pattern, Enum member, const char* const (&names)[kCount]) {
  // The null has to be caught before `Format`; it is what makes a value without words an empty
  // text.
  const char* name = EntryFor(member, names, nullptr);
  return name ? Localized(Format(key_pattern, name)) : std::string();
}

}  // namespace

int ParamTextColorHexCode(ParamType type) {
  return EntryFor(type, {0xDC454C, 0xF5A423, 0x26B666, 0x03B8E6, 0x6151FF}, 0);
}

// Six digits with leading zeros: 0x03B8E6 would otherwise come out as the five digits 3B8E6.
std::string GetColorFormatFromHexCode(int hexCode) { return Format("<color=#{0:X6}>", hexCode); }

std::string GetCharacteristicTextColorCode(CharacteristicId id) {
  constexpr const char* kColors[] = {"#b36806", "#f7351b", "#4c9009", "#2273f8", "#791aef"};
  return EntryFor(DataManager::characteristic_table().GetInfo(id).type, kColors, "#000000");
}

std::string GetConditionName(ConditionType type) {
  return TextFor("IKUSEI_UTIL_CONDITION_NAME_{0}", type, kConditions);
}

std::string GetConditionNotice(ConditionType type) {
  return TextFor("IKUSEI_UTIL_CONDITION_NOTICE_{0}", type, kConditions);
}

std::string GetConditionDesc(ConditionType type) {
  return TextFor("IKUSEI_UTIL_CONDITION_DESCRIPTION_{0}", type, kConditions);
}

std::string GetParamName(ParamType type) {
  return TextFor("IKUSEI_UTIL_CONDITION_PARAM_NAME_{0}", type, kParameters);
}

std::string GetParamChangeText(ParamType type, bool isPlus) {
  return TextFor(isPlus ? "IKUSEI_UTIL_CONDITION_PARAM_CHANGE_TEXT_{0}_PLUS"
                        : "IKUSEI_UTIL_CONDITION_PARAM_CHANGE_TEXT_{0}",
                 type, kParameters);
}

std::string GetStaminaChangeText(bool up) {
  return Localized(up ? "IKUSEI_UTIL_CONDITION_STAMINA_CHANGE_TEXT_UP"
                      : "IKUSEI_UTIL_CONDITION_STAMINA_CHANGE_TEXT");
}

std::string GetPartnerCharacterConditionDesc(PartnerConditionType type) {
  return TextFor("IKUSEI_UTIL_PARTNER_CONDITION_NOTICE_{0}", type, kPartnerConditions);
}

std::string ConvertName(std::string_view text) {
  const PlayerMainInfo& player = DataManager::main_info();
  std::string named = ReplaceAll(text, Util::nickname_code, player.NickName);
  named = ReplaceAll(named, Util::lastname_code, player.LastName);
  return ReplaceAll(named, Util::firstname_code, player.FirstName);
}

std::string GetMissionName(MissionCharaId id) {
  // With both brackets made the same, one split is enough: "A【X】" gives "A", "X" and a rest, and
  // piece 1 is the name. Without brackets piece 0 is the whole text. The pieces point into `name`,
  // so the result is copied out of it.
  const std::string name = ReplaceAll(DataManager::mission_character_table().GetInfo(id).name, "】", "【");
  const std::vector<std::string_view> pieces = Split(name, "【");
  return std::string(pieces[pieces.size() > 1 ? 1 : 0]);
}

EpisodeInfo GetEpisodeData(const QxChatCommandType::Show& show) {
  EpisodeInfo speech{
      .text = Util::SelfNameTransForm(Util::GetStringArray(show.chat)),
      .name = Util::SelfNameTransForm(show.chatTitle),
      .voiceFile = show.voiceName,
      .live2dSystemName = show.charaSystemName,
      .isDoubleSpeak = Contains(show.chatTitle, "・"),
  };
  // The title differs from the transformed name only if it held a code for the player's own name.
  speech.isOwn = speech.name != show.chatTitle;
  for (const std::string& entry : show.icon) {
    const int icon = GetCharaIcon(entry);
    // An icon of 0 is kept only in first place. Icons 0, 1, 0, 12 become 0, 1, 12, and a list of
    // nothing but zeros becomes a single 0.
    if (icon != 0 || speech.charaId.empty()) speech.charaId.push_back(icon);
  }
  return speech;
}

float GetEpisodeTextWaitTimeInAuto(int textSpeedValue, std::span<const std::string> text) {
  constexpr int kFast = 2, kFastest = 3;
  // A row for each of the speeds 2 and 3, a column for each of one to three lines.
  constexpr float kByLines[][3] = {{0, 0.3f, 0.5f}, {0.5f, 0.7f, 0.9f}};
  const bool ends_in_break = !text.empty() && text.back() == Util::kaigyou_str;
  // Each break is an element of its own, and one at the very end starts no further line. "一",
  // break, "二", break is two lines, which at speed 3 wait 0.7 seconds. An empty text counts as one
  // line, so the index below never falls under 0.
  const auto lines = std::ranges::count(text, std::string_view(Util::kaigyou_str)) + (ends_in_break ? 0 : 1);
  if (textSpeedValue < kFast || textSpeedValue > kFastest || lines > std::ssize(kByLines[0])) return 0;
  return kByLines[textSpeedValue - kFast][lines - 1];
}

}  // namespace velumen::Ikusei::IkuseiUtil
