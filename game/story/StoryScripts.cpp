#include "game/story/StoryScripts.h"

#include "engine/storage/Compression.h"
#include "engine/values/MessagePack.h"
#include "engine/values/Strings.h"
#include "game/data/tables/characters/CharacterInfoTable.h"

namespace velumen {

namespace {

constexpr std::size_t kLargestScript = std::size_t{16} << 20;

constexpr std::string_view kEffectNames[] = {
    "head_angry_ec",      "head_ase_ec",     "head_bikuri_ec",    "head_kiduki_ec",
    "head_kira_ec",       "head_onpu_ec",    "head_ooase_ec",     "head_question_ec",
    "head_shock_ec",      "head_tameiki_ec", "flowerpiece_ec",    "flashlight_ec",
    "hinoko_ec",          "kinkira_ec",      "kiri_ec",           "kiri2_ec",
    "kiri3_ec",           "moya_ec",         "rain_hard_ec",      "rain_soft_ec",
    "elevator_ec",        "suityu_ec",       "zangeki_suityu_ec", "zangeki2_suityu_ec",
    "tornado_suityu_ec",  "aurora_ec",       "memai_ec",          "hinoko3_ec",
    "hinoko4_ec",         "hanabi_ec",       "hanabi2_ec",        "flashlight_red_ec",
    "flashlight_red2_ec", "dageki_ec"};

/// A packed file is a MessagePack extension of type 99, which holds the body's length as a 32-bit integer and
/// then the block.
std::optional<Bytes> UnpackBody(BytesView file) {
  const std::size_t length_bytes = file.starts_with('\xc7')   ? 1
                                   : file.starts_with('\xc8') ? 2
                                   : file.starts_with('\xc9') ? 4
                                                              : 0;
  if (length_bytes == 0) return Bytes(file);

  constexpr BytesView kTypeAndInteger = "\x63\xd2";
  constexpr std::size_t kSizeBytes = 4;
  const std::size_t head = 1 + length_bytes + kTypeAndInteger.size();
  if (file.size() < head + kSizeBytes || !file.substr(0, head).ends_with(kTypeAndInteger))
    return std::nullopt;
  std::size_t size = 0;
  for (const unsigned char byte : file.substr(head, kSizeBytes)) size = size << 8 | byte;
  return size <= kLargestScript ? UnpackLz4(file.substr(head + kSizeBytes), size) : std::nullopt;
}

}  // namespace

std::optional<StoryInfo> LoadStory(BytesView file) {
  const std::optional<Bytes> body = UnpackBody(file);
  return body ? Unpack<StoryInfo>(*body) : std::nullopt;
}

std::string GetEffectName(std::string_view name) {
  const int number = TryParseInt(name).value_or(-1);
  return std::string(number >= 0 && number < std::ssize(kEffectNames) ? kEffectNames[number] : name);
}

int GetCharaIcon(std::string_view name) {
  if (const std::optional<int> number = TryParseInt(name)) return *number;
  const CharacterInfoTable& cast = DataManager::chara_info_table();
  for (int country = ToInt(KuniType::central); country <= ToInt(KuniType::event_); ++country) {
    for (const CharaId id : cast.GetCharaIdByKuni(KuniType(country))) {
      if (cast.GetCharaInfo(id).chara_name == name) return ToInt(id);
    }
  }
  return 0;
}

}  // namespace velumen
