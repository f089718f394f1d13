#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/values/Json.h"
#include "game/data/RewardInfo.h"

namespace velumen::DataManager {

// What answers need beyond `Json::Get` and `Json::Find`.

/// `otherwise` if the member is missing or null, and also if its text is no date.
DateTime GetDateTimeFromJsonData(const Json& data, std::string_view key, DateTime otherwise = {});

/// The items of a list that may be missing or null.
const Json::ItemList& OptionalItems(const Json& data, std::string_view key);
/// The members of an object that may be missing or null.
const Json::MemberList& OptionalMembers(const Json& data, std::string_view key);

/// Calls `read` for each item of a list that the game can do without. One that it can't read is logged and
/// left out, and so is a member that is no list.
void EachSoundEntry(const Json& data, std::string_view key, const std::function<void(const Json&)>& read);

template <class Read>
auto ReadSoundEntries(const Json& data, std::string_view key, Read read) {
  std::vector<decltype(read(data))> entries;
  EachSoundEntry(data, key, [&](const Json& item) { entries.push_back(read(item)); });
  return entries;
}

/// Of an object with "type", "id" and "count".
RewardInfo ParseRewardInfo(const Json& data);

}  // namespace velumen::DataManager
