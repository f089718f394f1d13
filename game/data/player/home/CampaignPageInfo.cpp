/*
 * Reads the promotions with their pages from the home answer, picks the one to show, and puts its
 * pages in order. Reading is tolerant entry by entry: a bad page costs only itself, a bad title
 * only that title with its pages. Whether something has started or ended is compared with the
 * server's clock at each call, so nothing about it is stored.
 */
#include "game/data/player/home/CampaignPageInfo.h"

#include <algorithm>

#include "engine/values/Strings.h"
#include "game/data/AnswerReaders.h"
#include "game/data/ServerClock.h"

namespace velumen {
namespace {

using ChildInfo = CampaignPageInfo::ChildInfo;

// The server sends numbers as texts here, and texts as numbers.
std::string Text(const Json& entry, std::string_view key) {
  // A missing key reads as an empty text. Numbers and dates go through here too, so 3 and "3" give
  // the same number.
  const Json* value = entry.Find(key);
  return value ? value->ToText() : "";
}
int Number(const Json& entry, std::string_view key) { return ParseInt(Text(entry, key)); }
DateTime Date(const Json& entry, std::string_view key) { return DateTime::Parse(Text(entry, key)); }

ChildInfo ReadPage(const Json& page) {
  return {.OrderNo = Number(page, "no"),
          .StartTime = Date(page, "start_time"),
          .EndTime = Date(page, "end_time"),
          .LinkId = LinkId{Number(page, "type")},
          .LinkOption = Text(page, "value"),
          .BannerImageFileName = Text(page, "banner_image"),
          .ButtonText = Text(page, "button_text")};
}

CampaignPageInfo::TitleInfo ReadTitle(const Json& title) {
  return {.CampaignId = CampaignId{Number(title, "campaign_page_title_id")},
          .StartTime = Date(title, "start_time"),
          .EndTime = Date(title, "end_time"),
          .HomeButtonFileName = Text(title, "button_image"),
          .BgFileName = Text(title, "background_image"),
          .LogoFileName = Text(title, "logo_image"),
          .CampaignPages = DataManager::ReadSoundEntries(title, "campaign_pages", ReadPage)};
}

}  // namespace

bool ChildInfo::HasStarted() const { return StartTime <= DataManager::GetAcutalServerTime(); }

// Strictly earlier: at the very moment of its end time, a page still runs.
bool ChildInfo::HasEnded() const { return EndTime < DataManager::GetAcutalServerTime(); }

std::vector<ChildInfo> CampaignPageInfo::TitleInfo::OrderedPages() const {
  // Read once, so that the whole sort compares with the same moment; a page that ended midway
  // would otherwise make the order inconsistent.
  const DateTime now = DataManager::GetAcutalServerTime();
  std::vector<ChildInfo> pages = CampaignPages;
  // False sorts before true, so pages still to end come first, each group by number. With page 1
  // ended, pages 1, 3, 2 become 2, 3, 1. The sort works on a copy, and equal numbers keep their
  // order.
  std::ranges::stable_sort(
      pages, {}, [now](const ChildInfo& page) { return std::pair(page.EndTime < now, page.OrderNo); });
  return pages;
}

CampaignPageInfo::CampaignPageInfo(const Json& home_answer) {
  DataManager::EachSoundEntry(home_answer, "campaign_page_titles", [this](const Json& entry) {
    CampaignPageInfo::TitleInfo title = ReadTitle(entry);
    // The first title with an id wins. The throw makes the reader drop this entry and go on with
    // the next.
    if (std::ranges::count(titles, title.CampaignId, &CampaignPageInfo::TitleInfo::CampaignId) > 0)
      throw JsonError("its id is taken");
    titles.push_back(std::move(title));
  });
}

CampaignPageInfo::TitleInfo CampaignPageInfo::GetActiveCampaignList() const {
  const DateTime now = DataManager::GetAcutalServerTime();
  const CampaignPageInfo::TitleInfo* first = nullptr;
  for (const CampaignPageInfo::TitleInfo& title : titles) {
    // One that hasn't started yet may be chosen as well. On equal start times the strict
    // comparison keeps the one that comes first in the list.
    if (now <= title.EndTime && (!first || title.StartTime < first->StartTime)) first = &title;
  }
  return first ? *first : CampaignPageInfo::TitleInfo{};
}

}  // namespace velumen
