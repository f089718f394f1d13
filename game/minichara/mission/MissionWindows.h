#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/data/Ids.h"
#include "game/minichara/data/MissionParty.h"

namespace velumen {

// What the editor before a mission opens and other features own. It finds each by the name of its template,
// whose root derives from the class.

/// The stage's notice board.
class MissionHintWindow : public Component {
 public:
  static constexpr char kTemplate[] = "HintWindow";
  virtual void Init(Callback<> tutorialAction) = 0;
};

class MissionRivalWindow : public Component {
 public:
  static constexpr char kTemplate[] = "TrainingRivalSelectController";
  /// `updateRivals` fetches others, and calls back when they are there.
  virtual void SetTrainingRivalSelect(int partyId, int attack, MissionStageId stageId,
                                      std::vector<ItemID> ids, Callback<> close_callback,
                                      Callback<Callback<>> updateRivals) = 0;
};

/// The last question before the disaster of `mission_select_info`.
class MissionVisitWindow : public Component {
 public:
  static constexpr char kTemplate[] = "VisitationStartConfirmWindow";
  virtual void Init(int party, std::vector<ItemID> use_items, MissionParty::Attack attack) = 0;
};

}  // namespace velumen
