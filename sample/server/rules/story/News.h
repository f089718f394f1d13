#pragma once

#include <vector>

#include "sample/server/Rules.h"

namespace velumen::sample {

/// The notice of newly opened stories. Several rules may add to the same answer. What opens while the forced
/// tutorial leads the player is told behind it.
inline void AnnounceStories(Call& call, const char* kind, const std::vector<int>& opened) {
  const bool is_free = call.User().Get<TutorialStatus>("force_tutorial_status") == TutorialStatus::End;
  Json& held = call.Player().Kept("story_news");
  std::vector<int> news = held.Get(kind, std::vector<int>());
  news.insert(news.end(), opened.begin(), opened.end());
  held.Set(kind, is_free ? std::vector<int>() : news);
  if (!is_free || news.empty()) return;

  if (!call.answer.Has("story")) call.answer.Set("story", Json::Object());
  std::vector<int> all = call.answer["story"].Get(kind, std::vector<int>());
  all.insert(all.end(), news.begin(), news.end());
  call.answer["story"].Set(kind, all);
}

/// Opens those that are still shut, and tells of them.
inline void OpenStories(Call& call, const char* kind, const std::vector<int>& ready) {
  Json& stories = call.User()["scenario_status"][kind];
  std::vector<int> opened;
  for (const int id : ready) {
    if (!AddOnce(stories["unlocked_ids"], id)) continue;
    stories["unread_ids"].Add(id);
    opened.push_back(id);
  }
  AnnounceStories(call, kind, opened);
}

}  // namespace velumen::sample
