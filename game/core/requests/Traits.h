#pragma once

#include <memory>

#include "game/core/requests/IAPI.h"

// What a request says of itself: it derives from these beside `Endpoint`. Most need none.
//
//     struct LanternBuyApi : Endpoint, dont_retry_api {

namespace velumen {

/// It spends something, and the server may have taken that although its answer was lost; or it receives what
/// a second answer would no longer tell of. Not for one that costs nothing and answers alike when it is asked
/// again.
struct dont_retry_api {};

/// It leaves even when a new day has begun or a download is due.
struct dont_check_api {};

/// A presentation follows its answer, which no notice may interrupt.
struct dont_show_popup_api {};

/// It may have counted although its answer was lost, and the player goes on where he is: a retry sends
/// another request, which only asks how things stand.
struct ask_in_place_of_retry {
  virtual ~ask_in_place_of_retry() = default;
  virtual std::shared_ptr<IAPI> Question() const = 0;
};

/// Null if the request says nothing of that kind.
template <class Trait>
const Trait* TraitOf(const IAPI& api) {
  return dynamic_cast<const Trait*>(&api);
}

}  // namespace velumen
