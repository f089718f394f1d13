#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/Ids.h"

namespace velumen {

// Around a training run (ikusei). What it reports of each part: PartEndEndpoints.h.

/// Making the record notes party, spot and items in `user_training_data`; the answer opens the run there.
class TrainingStartApi : public Endpoint {
 public:
  /// Parties count from 1. The support is the card of the friend with that code, or else the player's own of
  /// row `self_card_id`, which is -1 for none.
  TrainingStartApi(ResinId resin_id, int party_num, bool is_friend, int self_card_id,
                   const std::string& friend_slot_friend_id, const std::vector<ItemID>& items_id,
                   ItemID event_item_id);
  void SetResponse(const Json& answer) override;

 private:
  int party_num;
  int self_card_id;
};

/// Gives the run up.
struct TrainingStopApi : Endpoint, dont_show_popup_api {
  TrainingStopApi() : Endpoint("game/trainingStop") {}
  void SetResponse(const Json& answer) override;
};

/// Ask `training_friend_info` for the list; it posts this when it has to.
struct TrainingFriendListApi : Endpoint {
  TrainingFriendListApi() : Endpoint("game/trainingFriendList") {}
  void SetResponse(const Json& answer) override;
};

/// The lesson on growing cards begins, and the player is given what it takes.
struct TutorialIkuseiStart : Endpoint {
  TutorialIkuseiStart() : Endpoint("game/tutorialIkuseiStart") {}
  void SetResponse(const Json& answer) override;
};

}  // namespace velumen
