/*
 * Builds the news list from the home answer and compares it with what the device remembers. Read
 * ids live in the shared readNewsList, which this code only extends in memory; the id of the last
 * weighty news goes straight to the preferences. After news is marked as read, UpdateIsNew has to
 * be called for the mark to follow.
 */
#include "game/data/player/daily/NewsInfo.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/core/preferences/PPKeys.h"
#include "game/core/preferences/Preferences.h"
#include "game/data/AnswerReaders.h"
#include "game/data/player/daily/ReadNews.h"
#include "game/resources/language/Localized.h"

namespace velumen {

NewsInfo::NewsInfo(const Json& home_answer) {
  info_list = DataManager::ReadSoundEntries(home_answer, "news", [](const Json& news) {
    return Info{news.Get<int>("id"),
                news.Get("tag_code", NewsTag::Important),
                ReplaceAll(news.Get("title", ""), "<br>", "\n"),
                news.Get("start_time", ""),
                news.Get("thumbnail", ""),
                news.Get("x_pass_code", "")};
  });
  // The dates are compared as text, so the order is that of time only while they are all padded
  // alike. News of the same date keep the server's order.
  std::ranges::stable_sort(info_list, std::greater{}, &Info::date);
}

NewsTab NewsInfo::Info::Tab() const {
  if (tag == NewsTag::Bug) return NewsTab::Bug;
  return tag == NewsTag::Event || tag == NewsTag::Campaign ? NewsTab::Event : NewsTab::other;
}

bool NewsInfo::Info::IsRead() const { return std::ranges::count(DataManager::readNewsList(), id) > 0; }

NewsInfo::Info NewsInfo::GetInfoById(int id) const {
  const auto found = std::ranges::find(info_list, id, &Info::id);
  if (found != info_list.end()) return *found;
  return {id, NewsTag::Other, Localized("DATA_MANAGER_HOME_DATA_NEWS_TITLE_DEFAULT"), "2018-12-12 0:00:00"};
}

// The check of IsRead keeps an id from entering the list twice.
void NewsInfo::SetInfoRead(int id) const {
  const auto found = std::ranges::find(info_list, id, &Info::id);
  if (found != info_list.end() && !found->IsRead()) DataManager::readNewsList().push_back(id);
}

int NewsInfo::CountUnreadNews() const {
  return static_cast<int>(std::ranges::count(info_list, false, &Info::IsRead));
}

// The list is sorted, so the first match is the latest. If 7 is stored and 9 is the latest, this
// gives true and stores 9, and the next call gives false. Without a match the id is 0.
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

// Sets both before the update, so the new mark is right at once and the new callback runs already
// here.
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
