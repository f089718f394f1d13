/*
 * Reads and writes script files and resolves the short names used in them. Loading undoes the LZ4
 * wrapping, if there is one, then reads the fields by position in the order of StoryInfo::Fields;
 * a file that fails there is handed on unchanged to the older loader. A MessagePackError thrown on
 * the way ends in LoadStory as nullopt. SaveStory writes either the plain body or the single-block
 * form, and UnpackBody accepts both.
 */
#include "game/story/StoryScripts.h"

#include "engine/base/Log.h"
#include "engine/storage/Compression.h"
#include "engine/values/MessagePack.h"
#include "engine/values/Strings.h"
#include "game/data/tables/characters/CharacterInfoTable.h"

namespace velumen {

namespace {

constexpr std::size_t kLargestScript = std::size_t{8} << 20, kMostCommands = 100'000;
constexpr int kOneBlock = 99, kManyBlocks = 98;  // types of MessagePack extensions
constexpr std::size_t kLengthBytes = 5;          // a 32-bit integer with its tag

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

void AppendBlock(Bytes& body, BytesView block, std::size_t size) {
  // The limit holds for all blocks together. Comparing with the room left avoids a sum that a huge
  // declared size could wrap.
  const std::optional<Bytes> plain =
      size <= kLargestScript - body.size() ? UnpackLz4(block, size) : std::nullopt;
  if (!plain) throw MessagePackError("a block can't be unpacked");
  body += *plain;
}

/// The extension's contents, if the reader stands before one of that type.
std::optional<BytesView> TryExtension(MessagePackReader& reader, int type) try {
  // Tries on a copy, so a mismatch leaves the caller's reader where it stood.
  MessagePackReader ahead = reader;
  const BytesView contents = ahead.Extension(type);
  reader = ahead;
  return contents;
} catch (const MessagePackError&) { return std::nullopt; }

Bytes UnpackBody(BytesView file) {
  Bytes body;
  MessagePackReader reader(file);
  if (const auto one = TryExtension(reader, kOneBlock)) {
    // The length is cut off below as exactly five bytes, whatever its value.
    if (one->size() < kLengthBytes) throw MessagePackError("a block has no length");
    AppendBlock(body, one->substr(kLengthBytes), MessagePackReader(*one).Read<std::size_t>());
    return body;
  }
  const std::size_t count = reader.Array();
  const auto lengths = count > 0 ? TryExtension(reader, kManyBlocks) : std::nullopt;
  // An array without the lengths is the story itself. It is returned from the start of the file,
  // because the reader has already passed the array's header.
  if (!lengths) return Bytes(file.substr(0, kLargestScript));
  MessagePackReader sizes(*lengths);
  // Element 0 was the extension, so a count of 3 means two blocks, paired in order with two
  // lengths.
  for (std::size_t i = 1; i < count; ++i) AppendBlock(body, reader.Binary(), sizes.Read<std::size_t>());
  return body;
}

/// A nil among them is left out. The count is checked first, since one byte of a file can be a whole command.
void ReadField(MessagePackReader& reader, std::vector<CommandInfo>& commands) {
  const std::size_t count = reader.TakeNil() ? 0 : reader.Array();
  if (count > kMostCommands) throw MessagePackError("there are too many commands");
  for (std::size_t i = 0; i < count; ++i) {
    if (!reader.TakeNil()) reader.Read(commands.emplace_back());
  }
}

void ReadField(MessagePackReader& reader, auto& field) { reader.Read(field); }

// Highest byte first: 300 in two bytes gives 0x01 0x2c.
Bytes BigEndian(std::size_t number, int length) {
  Bytes bytes;
  while (length-- > 0) bytes += static_cast<char>(number >> 8 * length);
  return bytes;
}

}  // namespace

std::optional<StoryInfo> LoadScript(BytesView file, bool is_mission) {
  if (std::optional<StoryInfo> story = LoadStory(file)) return story;
  log::Warning("旧型式スクリプトなので、それ用の読み込みします");
  return LoadOldScript(file, is_mission);
}

std::optional<StoryInfo> LoadStory(BytesView file) try {
  const Bytes body = UnpackBody(file);
  MessagePackReader reader(body);
  StoryInfo story;
  std::size_t left = reader.Array();
  const auto read = [&](auto& field) {
    // Once the array is used up, the remaining fields keep their defaults: five elements leave
    // CommandTypeDict and toolCommandPos empty. With nine, the last two are skipped below.
    if (left > 0) --left, ReadField(reader, field);
  };
  std::apply([&](auto&... field) { (read(field), ...); }, story.Fields());
  reader.Skip(left);
  return story;
} catch (const MessagePackError& error) {
  log::Message(std::string("旧型式スクリプトの場合 Desirialize できないエラーが出ます。ex: ") + error.what());
  return std::nullopt;
}

Bytes SaveStory(const StoryInfo& story) {
  constexpr std::size_t kSmallestPacked = 64;
  Bytes body = Pack(story);
  if (body.size() < kSmallestPacked) return body;
  const Bytes contents = '\xd2' + BigEndian(body.size(), 4) + PackLz4(body);
  // Contents of 300 bytes give width 1, hence tag 0xc8 and a length of two bytes.
  const int width = contents.size() <= 0xff ? 0 : contents.size() <= 0xffff ? 1 : 2;  // ext 8, 16 or 32
  return static_cast<char>(0xc7 + width) + BigEndian(contents.size(), 1 << width) + char{kOneBlock} +
         contents;
}

std::string GetEffectName(std::string_view name) {
  // Numbers count from 0, so "3" is head_kiduki_ec; anything else, including a number past the
  // list, comes back as it was given.
  const int number = TryParseInt(name).value_or(-1);
  return std::string(number >= 0 && number < std::ssize(kEffectNames) ? kEffectNames[number] : name);
}

int GetCharaIcon(std::string_view name) {
  if (const std::optional<int> number = TryParseInt(name)) return *number;
  const CharacterInfoTable& cast = DataManager::chara_info_table();
  // Searched country by country, both ends included, so of two characters with the same name the
  // one in the earlier country wins.
  for (int country = ToInt(KuniType::central); country <= ToInt(KuniType::event_); ++country) {
    for (const CharaId id : cast.GetCharaIdByKuni(KuniType(country))) {
      if (cast.GetCharaInfo(id).chara_name == name) return ToInt(id);
    }
  }
  return 0;
}

}  // namespace velumen
