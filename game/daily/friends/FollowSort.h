#pragma once

#include "game/data/player/daily/FriendInfo.h"

namespace velumen {

/// `Tokkou`: the lent card's bonus in the running event.
enum class FollowSort { LastLogin, UserRank, KyaraLevel, Tokkou };

/// By rising number, equal ones as they came; descending is the same backwards.
FriendInfo::List SortFollows(FriendInfo::List users, FollowSort sort, bool is_descending);

}  // namespace velumen
