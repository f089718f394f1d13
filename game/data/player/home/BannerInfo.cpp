/*
 * Reads the two banner lists from the home answer, sorts them once by `no`, and looks single
 * banners up by id. Lookups return copies, and an unknown id gives a default entry instead of an
 * error.
 */
#include "game/data/player/home/BannerInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"

namespace velumen {

HomeBannerInfo::HomeBannerInfo(const Json& home_answer) {
  info_list = DataManager::ReadSoundEntries(home_answer, "home_banners", [](const Json& banner) {
    // The link is optional and is kept as text, whatever its JSON type.
    const Json* link = banner.Find("link_id");
    return Info{banner.Get<int>("id"), banner.Get<int>("no"), banner.Get<HomeBannerLink>("link_type"),
                link ? link->ToText() : ""};
  });
  // Stable, so banners with the same number stay in the order in which they were sent.
  std::ranges::stable_sort(info_list, {}, &Info::no);
}

HomeBannerInfo::Info HomeBannerInfo::GetInfoById(int id) const {
  const auto found = std::ranges::find(info_list, id, &Info::id);
  return found == info_list.end() ? Info{} : *found;
}

NewsBannerInfo::NewsBannerInfo(const Json& home_answer) {
  info_list = DataManager::ReadSoundEntries(home_answer, "news_banners", [](const Json& banner) {
    return Info{banner.Get<int>("id"), banner.Get<int>("link"), banner.Get<int>("no")};
  });
  std::ranges::stable_sort(info_list, {}, &Info::no);
}

NewsBannerInfo::Info NewsBannerInfo::GetInfoById(int id) const {
  const auto found = std::ranges::find(info_list, id, &Info::id);
  // Unlike a home banner, an unknown one keeps the id asked for, with link 1 and number 1.
  return found == info_list.end() ? Info{.id = id} : *found;
}

}  // namespace velumen
