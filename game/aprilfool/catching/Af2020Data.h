#pragma once

// The catch game's tables and its request.

#include <vector>

#include "engine/values/Random.h"
#include "game/aprilfool/kit/AfResultMessages.h"
#include "game/core/requests/Endpoint.h"

namespace velumen {

/// When which thing may fall.
class AF2020ItemMotionTable {
 public:
  static constexpr int kIndex = 69;

  struct Info {
    int start_time = 0, end_time = 0;  ///< seconds of play; the end is not among them
    int prob = 0;                      ///< percent, in each second
    int item = 0;
  };
  struct Appearance {
    int second = 0, item = 0;
    friend bool operator==(const Appearance&, const Appearance&) = default;
  };

  void Read(const CSV& csv);
  /// Drawn anew at each call.
  std::vector<Appearance> GetList(RandomSource& dice) const;

 private:
  RowList<Info> rows;
};

struct AF2020ResultMessage : AfResultMessages {
  static constexpr int kIndex = 70;
};

struct AF2020ResultAPI : Endpoint {
  AF2020ResultAPI(CharaId id, int score)
      : Endpoint("game/aF2020Result", {{"char_id", id}, {"score", score}}) {}
  void SetResponse(const Json& answer) override { is_high_score = answer.Get("high_score_flag", false); }
  bool is_high_score = false;
};

}  // namespace velumen
