#pragma once

#include <algorithm>
#include <string_view>

#include "sample/server/Rules.h"

/// What the rules of many features ask about the caller and his records.
namespace velumen::sample {

/// The one account that has a past: all others begin with nothing.
inline bool IsSampleAccount(const Call& call) { return call.Player().Uid() == Accounts::kSampleUid; }

inline bool Lists(const Json& ids, int id) { return std::ranges::count(ids.Items(), Json(id)) > 0; }
/// For what `Json::Find` gives: a list that is absent holds nothing.
inline bool Lists(const Json* ids, int id) { return ids && Lists(*ids, id); }

inline bool Follows(const Json& user, std::string_view friend_id) {
  return std::ranges::any_of(user["friends"].Items(),
                             [&](const Json& other) { return other.Get("friend_id", "") == friend_id; });
}

}  // namespace velumen::sample
