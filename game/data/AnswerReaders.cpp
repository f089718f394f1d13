/*
 * Reads members of a server answer that may be absent or malformed, and gives callers a fallback
 * instead of a failure.
 */
#include "game/data/AnswerReaders.h"

#include "engine/base/Log.h"

namespace velumen::DataManager {

DateTime GetDateTimeFromJsonData(const Json& data, std::string_view key, DateTime otherwise) {
  return DateTime::TryParse(data.Get(key, "")).value_or(otherwise);
}

const Json::ItemList& OptionalItems(const Json& data, std::string_view key) {
  // Static, because the caller gets a reference: a local empty list would be gone on return.
  static const Json::ItemList none;
  const Json* list = data.Find(key);
  return list ? list->Items() : none;
}

const Json::MemberList& OptionalMembers(const Json& data, std::string_view key) {
  static const Json::MemberList none;
  const Json* object = data.Find(key);
  return object ? object->Members() : none;
}

void EachSoundEntry(const Json& data, std::string_view key, const std::function<void(const Json&)>& read) {
  const Json* list = data.Find(key);
  if (!list) return;
  if (!list->IsArray()) return log::Warning("'" + std::string(key) + "' is no list");
  for (const Json& item : list->Items()) {
    // The try stands inside the loop, so a bad entry costs only itself: of three items with a
    // broken second, the first and third are still read.
    try {
      read(item);
    } catch (const std::exception& error) {
      log::Warning("an entry of '" + std::string(key) + "' is left out: " + error.what());
    }
  }
}

RewardInfo ParseRewardInfo(const Json& data) {
  const auto type = data.Get<RewardType>("type");
  // These two kinds are amounts without an id, so "id" isn't read and stays 0.
  const bool has_id = type != RewardType::exp && type != RewardType::stamina_limit_up;
  return {.type = type, .id = has_id ? data.Get<int>("id") : 0, .count = data.Get<int>("count")};
}

}  // namespace velumen::DataManager
