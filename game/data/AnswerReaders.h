#pragma once

#include <string_view>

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

/// Of an object with "type", "id" and "count".
RewardInfo ParseRewardInfo(const Json& data);

}  // namespace velumen::DataManager
