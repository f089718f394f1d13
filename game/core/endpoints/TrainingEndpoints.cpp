/*
 * Starts and stops a training run and passes the answers to the stores that hold its state. The
 * start is in two steps: the constructor notes the choices in `user_training_data` while it builds
 * the body, and the answer later completes them there with the party and card kept in the record.
 */
#include "game/core/endpoints/TrainingEndpoints.h"

#include "game/core/endpoints/BodyParts.h"
#include "game/core/endpoints/Gains.h"
#include "game/core/words/SharedIds.h"
#include "game/data/player/training/TrainingFriendInfo.h"
#include "game/data/player/training/UserTrainingData.h"

namespace velumen {
namespace {

enum class SupportSlot { Empty = -1, OwnCard, FriendsCard };

}  // namespace

TrainingStartApi::TrainingStartApi(ResinId resin_id, int party_num, bool is_friend, int self_card_id,
                                   const std::string& friend_slot_friend_id,
                                   const std::vector<ItemID>& items_id, ItemID event_item_id)
    : Endpoint("game/trainingStart", {{"resin_id", resin_id}, {"party_no", party_num}}),
      party_num(party_num),
      self_card_id(self_card_id) {
  UserTrainingData& training = DataManager::user_training_data();
  training.party_id = party_num;
  training.resin_id = resin_id;
  training.use_items = items_id;
  training.event_item_id = event_item_id;

  using enum SupportSlot;
  // A friend's slot goes first: `self_card_id` is then not sent, though SetResponse still passes
  // it on. An empty friend code gives slot type -1, a filled one 1; an own card gives 0.
  if (is_friend) {
    senddata.Set("friend_slot_type", friend_slot_friend_id.empty() ? Empty : FriendsCard);
    senddata.Set("friend_slot_friend_id", friend_slot_friend_id);
  } else {
    senddata.Set("friend_slot_type", self_card_id == Util::party_null_card ? Empty : OwnCard);
    senddata.Set("friend_slot_id", self_card_id);
  }
  senddata.Set("items", ChosenItems(items_id));
  // An id of 0 or less means no event item and is left out of the body, but `user_training_data`
  // has noted it as it is.
  if (ToInt(event_item_id) > 0) senddata.Set("event_item_id", event_item_id);
}

void TrainingStartApi::SetResponse(const Json& answer) {
  DataManager::user_training_data().SetIkuseiStartData(answer, party_num, self_card_id);
  Gains::TakeUser(answer);
}

void TrainingStopApi::SetResponse(const Json&) { DataManager::user_training_data().status = 0; }

void TrainingFriendListApi::SetResponse(const Json& answer) {
  DataManager::training_friend_info().SetInfo(answer);
}

void TutorialIkuseiStart::SetResponse(const Json& answer) {
  Gains::TakeItems(answer);
  Gains::TakeOverflow(answer);
}

}  // namespace velumen
