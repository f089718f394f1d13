#pragma once

#include "game/core/requests/Endpoint.h"
#include "game/core/requests/Traits.h"
#include "game/data/player/training/PartResultInfo.h"

namespace velumen {

// The two ways in which a part of a training run ends. `PartResultInfo` posts them, and hears their answers.

struct TrainingPartEndApi : Endpoint, dont_show_popup_api {
  TrainingPartEndApi(const PartResultInfo& result, bool kakusei_flag) : Endpoint("game/trainingPartEnd") {
    senddata = result.PartEndBody(kakusei_flag);
  }
  void SetResponse(const Json& answer) override {
    DataManager::iku_part_result_info().SetEndPartData(answer);
  }
};

/// In place of the last one, for the run of the forced tutorial. The dialog of a new day would lead away from
/// it, and its turns would have to be played again.
struct TutorialTrainingEnd : Endpoint, dont_check_api {
  explicit TutorialTrainingEnd(const PartResultInfo& result) : Endpoint("game/tutorialTrainingEnd") {
    senddata = result.TutorialEndBody();
  }
  void SetResponse(const Json& answer) override {
    DataManager::iku_part_result_info().SetEndPartData(answer);
  }
};

}  // namespace velumen
