#pragma once

// The air-bike run's tables and requests.

#include <vector>

#include "game/aprilfool/kit/AfResultMessages.h"
#include "game/core/requests/Endpoint.h"

namespace velumen {

/// One number a row, known by its position.
struct AF2021Global {
  static constexpr int kIndex = 85;

  void Read(const CSV& csv);
  /// 0 (SS) to 4 (C).
  int GetRankIndex(int score) const;

  std::vector<int> occurrence;        ///< the second at which each phase ends
  std::vector<float> occurrenceProb;  ///< seconds between two waves, in each phase
  std::vector<int> rankPoint;         ///< the best first
  int heartPoint = 0;
  int scoreIncrease = 0, staminaSpeed = 0;  ///< in each second
};

enum class ObstacleType {
  hurdle = 1,
  shakingSlowBike,
  shakingBike,
  bike,
  fastBike,
  downFastBike,
  rightBard,
  leftBard,
  heart
};

/// What a wave may bring. Rows with the same start are a group, which holds until the next begins.
struct AF2021ItemMotionTable {
  static constexpr int kIndex = 86;

  struct Info {
    int start_time = 0;
    int prob = 0;  ///< out of 101
    ObstacleType item{};
  };

  void Read(const CSV& csv);

  std::vector<Info> infos;
};

struct AF2021ResultMessage : AfResultMessages {
  static constexpr int kIndex = 87;
};

struct AF2021InfoAPI : Endpoint {
  AF2021InfoAPI() : Endpoint("game/aF2021Info") {}
  void SetResponse(const Json& answer) override { highScore = answer.Get("high_score", 0); }
  int highScore = 0;
};

struct AF2021ResultAPI : Endpoint {
  AF2021ResultAPI(CharaId id, int score)
      : Endpoint("game/aF2021Result", {{"char_id", id}, {"score", score}}) {}
  void SetResponse(const Json& answer) override { is_high_score = answer.Get("high_score_flag", false); }
  bool is_high_score = false;
};

}  // namespace velumen
