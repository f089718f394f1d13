#pragma once

namespace velumen {

inline constexpr int kTopSageClass = 10;

/// How full the league's bar is. The top class has no next one, and a full bar.
inline float LeagueShare(int sage_class, int score, int next_score) {
  if (next_score <= 0) return sage_class >= kTopSageClass ? 1 : 0;
  return static_cast<float>(score) / static_cast<float>(next_score);
}

}  // namespace velumen
