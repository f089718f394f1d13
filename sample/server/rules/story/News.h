#pragma once

#include <vector>

#include "sample/server/Rules.h"

namespace velumen::sample {

/// The notice of newly opened stories. Several rules may add to the same answer.
inline void AnnounceStories(Call& call, const char* kind, const std::vector<int>& opened) {
  if (opened.empty()) return;
  if (!call.answer.Has("story")) call.answer.Set("story", Json::Object());
  std::vector<int> all = call.answer["story"].Get(kind, std::vector<int>());
  all.insert(all.end(), opened.begin(), opened.end());
  call.answer["story"].Set(kind, all);
}

}  // namespace velumen::sample
