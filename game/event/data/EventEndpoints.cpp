/*
 * Stores the answers to the event requests in the player's data. The handlers write to the
 * DataManager's objects and draw nothing, so a screen has to read those objects again afterwards.
 */
#include "game/event/data/EventEndpoints.h"

#include "game/core/endpoints/Gains.h"
#include "game/data/player/events/EventBoxGachaInfo.h"
#include "game/data/player/events/EventInfo.h"
#include "game/data/player/events/EventVoteInfo.h"
#include "game/data/player/shops/GachaInfo.h"

namespace velumen {

void EventVoteSelectApi::SetResponse(const Json&) {
  // The team comes from the request that was sent, as the answer is not read here.
  DataManager::event_vote_info().vote_chosen_team_no = senddata.Get<int>("team_no");
}

void EventVotePut::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  // An answer without "vote_count" sets the votes to 0.
  DataManager::event_vote_info().vote_count = answer.Get("vote_count", 0);
}

void EventBoxGachaRollAPI::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  DataManager::event_boxgacha_info().UpdateEventBoxGahcaRollAPI(answer);
  Gains::TakePresents(answer, {"box_presents"});
}

void EventBoxGachaResetAPI::SetResponse(const Json& answer) {
  DataManager::event_boxgacha_info().UpdateEventBoxResetAPI(answer);
}

void MultipleReplayEventSelectApi::SetResponse(const Json& answer) {
  DataManager::gacha_info().UpdateInfo(answer);
  Gains::TakeItems(answer);
  // The whole list is replaced, not merged, so nothing of the former event state survives.
  DataManager::event_info_list() = EventInfo(answer);
}

}  // namespace velumen
