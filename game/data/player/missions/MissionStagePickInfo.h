#pragma once

#include <string>
#include <vector>

#include "game/data/Ids.h"

namespace velumen {

class Json;

/// The field of one battle: its weather and ground, and what counts there.
struct MissionStagePickInfo {
  struct EvaluationCharacteristic {
    CharacteristicId tokusei_id{};
    int param = 0;
    int score = 0;
  };

  int weather = 0;  ///< 1 to 9
  int place = 0;    ///< 1 to 8
  int hint_id = 0;
  std::vector<int> magnification = std::vector<int>(5);  ///< percent more, for each parameter
  std::vector<EvaluationCharacteristic> evaluationCharacteristics;

  static MissionStagePickInfo Of(const Json& data);

  /// The id of the trait that counts most here, an event's aside; -1 for none.
  int GetHighScoreCharacteristic() const;
  /// "lake_bg_8"
  std::string GetBGName() const;
};

}  // namespace velumen
