#pragma once

#include <initializer_list>
#include <span>
#include <vector>

#include "engine/values/Json.h"
#include "game/data/RewardInfo.h"

namespace velumen {

/// The steps that answers have in common when they give the player something.
namespace Gains {

/// "items": what the player holds of them now.
void TakeItems(const Json& answer);
/// "user" with its "params" and "items", after something that cost stamina.
void TakeUser(const Json& answer);
/// "user_params", if it is there.
void TakeUserParams(const Json& answer);
/// "character_cards". Gives whether there were any. The album is left to the caller.
bool TakeCards(const Json& answer);

std::vector<RewardInfo> ReadRewards(std::span<const Json> received_items);
/// Backgrounds, titles, music and paintings. The other kinds of reward come by the steps above.
void TakeCollectables(std::span<const RewardInfo> rewards);

/// Whether something did not fit into the bag.
bool HasOverflow(const Json& answer);
/// The lists with these keys go into the present box, and push "deleted_present_ids" out. Any of them may be
/// missing or null. Gives whether the box has a new one.
bool TakePresents(const Json& answer, std::initializer_list<const char*> keys);
/// That with "item_max_presents".
bool TakeOverflow(const Json& answer);
/// The same if there is any, and then a dialog says so.
void TellOverflow(const Json& answer, std::string_view text_key = "API_MANAGER_ITEM_MAX_TEXT");

}  // namespace Gains

}  // namespace velumen
