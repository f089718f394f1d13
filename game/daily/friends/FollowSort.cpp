/*
 * Turns a followed player into one float for the chosen criterion and sorts the list by it. The
 * stable sort by rising number comes first, and a falling order is that result reversed, so equal
 * players change places too.
 */
#include "game/daily/friends/FollowSort.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "game/data/player/events/EventEffective.h"
#include "game/data/tables/cards/CardLevelTable.h"
#include "game/data/tables/cards/CharacterCardTable.h"

namespace velumen {
namespace {

// Given to a card of no known rarity and to a bonus that is not finite. It puts them behind the
// finite keys when rising and ahead of them when descending.
constexpr float kUnknownKey = std::numeric_limits<float>::infinity();

float FollowKey(const FriendInfo::Info& user, FollowSort sort) {
  switch (sort) {
    case FollowSort::LastLogin:
      return static_cast<float>(user.last_login_day);
    case FollowSort::UserRank:
      return static_cast<float>(user.rank);
    case FollowSort::KyaraLevel: {
      const Rarity rarity = DataManager::character_card_table().GetInfo(user.card_id).rarity;
      if (rarity == Rarity::none) return kUnknownKey;
      return static_cast<float>(
          DataManager::card_level_table().GetInfoByExp(user.exp, static_cast<int>(rarity)).level);
    }
    case FollowSort::Tokkou:
      break;
  }
  const float bonus =
      DataManager::eventEffective().GetCardBonusEventStarted(user.card_id, user.limit_break_count, false);
  // The fraction is dropped, so 12.7 and 12.2 both count as 12 and tie. A NaN must not get
  // through, as it would break the ordering that the sort relies on.
  return std::isfinite(bonus) ? std::trunc(bonus) : kUnknownKey;
}

}  // namespace

FriendInfo::List SortFollows(FriendInfo::List users, FollowSort sort, bool is_descending) {
  std::ranges::stable_sort(users, {}, [&](const auto& user) { return FollowKey(*user, sort); });
  if (is_descending) std::ranges::reverse(users);
  return users;
}

}  // namespace velumen
