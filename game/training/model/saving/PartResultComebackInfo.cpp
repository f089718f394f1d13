/*
 * Keeps the figures of a part's result in an enciphered file. Saving goes from the struct through
 * JSON text and two-byte characters to AES bytes, and loading takes the same steps backwards. The
 * helpers throw on bad input; the two public functions turn those exceptions into a log entry and
 * a toast.
 */
#include "game/training/model/saving/PartResultComebackInfo.h"

#include "engine/Engine.h"
#include "engine/storage/Crypto.h"
#include "engine/storage/Encodings.h"
#include "engine/storage/Files.h"
#include "engine/values/Json.h"
#include "game/core/start/ServerListEnv.h"
#include "game/training/model/IkuseiTrace.h"
#include "game/training/model/IkuseiUtil.h"

namespace velumen::Ikusei {

namespace {

/// The record holds no text of its own, so all its characters are ASCII: in UTF-16, a zero follows each.
namespace CryptographyManager {

Bytes Key() { return FromHex(Service<ServerListEnv>().part_result_key).value_or(""); }
Bytes Iv() { return FromHex(Service<ServerListEnv>().part_result_iv).value_or(""); }

Bytes Encrypt(std::string_view text) {
  Bytes wide;
  // '{' becomes the bytes 7B 00. A character beyond ASCII would come out wrong, so a new field
  // must not bring free text.
  for (const char character : text) wide += {character, '\0'};
  return EncryptAes(wide, Key(), Iv());
}

std::string Decrypt(BytesView enciphered) {
  const std::optional<Bytes> wide = DecryptAes(enciphered, Key(), Iv());
  if (!wide || wide->size() % 2 != 0) throw std::runtime_error("the saved part result cannot be deciphered");
  std::string text;
  // A pair whose second byte is not zero becomes one '?': the bytes 41 00 give 'A', 42 30 give
  // '?'.
  for (std::size_t i = 0; i < wide->size(); i += 2) text += (*wide)[i + 1] == '\0' ? (*wide)[i] : '?';
  return text;
}

}  // namespace CryptographyManager

Json ToJson(const PartResultComebackInfo& info) {
  // Stays a default value if there is no list, whereas an empty list becomes an empty array, so
  // that loading can tell the two apart.
  Json rewards;
  if (info.itemInfoList) {
    rewards = Json::Array();
    for (const RewardInfo& reward : *info.itemInfoList) {
      rewards.Add(Json::Object({{"type", reward.type},
                                {"id", reward.id},
                                {"count", reward.count},
                                {"phonograph_id", reward.phonograph_id}}));
    }
  }
  // Names and order are part of the file's form; the test holds a hash of the bytes.
  return Json::Object({{"lastExp", info.lastExp},
                       {"plusExp", info.plusExp},
                       {"plusExpBonus", info.plusExpBonus},
                       {"isRankUp", info.isRankUp},
                       {"plusEn", info.plusEn},
                       {"plusEnBonus", info.plusEnBonus},
                       {"itemInfoList", rewards}});
}

PartResultComebackInfo FromJson(const Json& stored) {
  if (!stored.IsObject()) throw JsonError("the saved part result is no object");
  PartResultComebackInfo info{stored.Get("lastExp", 0),      stored.Get("plusExp", 0),
                              stored.Get("plusExpBonus", 0), stored.Get("isRankUp", false),
                              stored.Get("plusEn", 0),       stored.Get("plusEnBonus", 0)};
  if (const Json* rewards = stored.Find("itemInfoList")) {
    // Before the loop, so that an empty array gives an empty list and not none.
    info.itemInfoList.emplace();
    for (const Json& reward : rewards->Items()) {
      info.itemInfoList->push_back({reward.Get("type", RewardType::none), reward.Get("id", 0),
                                    reward.Get("count", 0), reward.Get("phonograph_id", 0)});
    }
  }
  return info;
}

void Report(const std::exception& error, const std::string& toast) {
  log::Error(error.what());
  IkuseiUtil::DisplayLogIfDebugOrEditor(toast, IkuseiUtil::kToastSeconds);
}

}  // namespace

void SavePartResultComebackData(const PartResultComebackInfo& info) {
  try {
    // The bytes are ready before `Write` is called. If enciphering throws, the file keeps its old
    // content.
    Service<Files>().Write(IkuseiUtil::partResultDataPath(),
                           CryptographyManager::Encrypt(ToJson(info).Dump()));
  } catch (const std::exception& error) {
    Report(error, "パートリザルト復帰用データの\n書き込みに失敗しました");
  }
}

PartResultComebackInfo LoadPartResultComebackData() {
  const Files& files = Service<Files>();
  const std::string path = IkuseiUtil::partResultDataPath();
  if (!files.Exists(path)) return {.itemInfoList = std::vector<RewardInfo>()};
  try {
    return FromJson(Json::Parse(CryptographyManager::Decrypt(files.Read(path).value_or(""))));
  } catch (const std::exception& error) {
    Report(error, "パートリザルト復帰用データの\n読み込みに失敗しました");
    return {};
  }
}

}  // namespace velumen::Ikusei
