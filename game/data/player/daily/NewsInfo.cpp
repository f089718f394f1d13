#include "game/data/player/daily/NewsInfo.h"

#include <algorithm>

#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/daily/ReadNews.h"

namespace velumen {

NewsInfo::NewsInfo(const Json& home_answer) {
  info_list = DataManager::ReadSoundEntries(home_answer, "news", [](const Json& news) {
    return Info{news.Get<int>("id"), news.Get("tag_code", NewsTag::Important), news.Get("title", ""),
                news.Get("start_time", "")};
  });
  std::ranges::stable_sort(info_list, std::greater{}, &Info::start_time);
}

int NewsInfo::CountUnreadNews() const {
  return static_cast<int>(std::ranges::count_if(info_list, [](const Info& news) {
    return std::ranges::count(DataManager::readNewsList(), news.id) == 0;
  }));
}

bool NewsInfo::HasNewNews() const {
  const auto latest = std::ranges::find_if(info_list, [](const Info& news) {
    return news.tag == NewsTag::Important || news.tag == NewsTag::Event || news.tag == NewsTag::Campaign;
  });
  const int actual_last_news = latest == info_list.end() ? 0 : latest->id;
  if (Util::LoadInt(PPKeys::HOME_LAST_NEWS) == actual_last_news) return false;
  Util::SaveInt(PPKeys::HOME_LAST_NEWS, actual_last_news);
  Util::Save();
  return true;
}

void NewsInfo::SetBikkuriObject(Ref<Object> mark, Callback<> updated) {
  is_new_bikkuri = std::move(mark);
  update_bikkuri = std::move(updated);
  UpdateIsNew();
}

void NewsInfo::UpdateIsNew() const {
  if (is_new_bikkuri) is_new_bikkuri->SetActive(CountUnreadNews() > 0);
  update_bikkuri();
}

}  // namespace velumen
