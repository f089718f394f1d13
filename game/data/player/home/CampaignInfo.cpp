/*
 * Copies the campaigns of the home answer into one list and answers each query by scanning it.
 * Periods are checked at the time of the query, so a campaign opens or closes without any change
 * to the list. The event story queries differ in whether they scan the whole list or only the copy
 * that GetOpenEventStoryList makes.
 */
#include "game/data/player/home/CampaignInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"
#include "game/data/tables/Period.h"

namespace velumen {
namespace {

// Looks at no period: the caller decides by the list it passes. Kinds count from 0 here but from 1
// in `value1`, so kind 0 finds a campaign whose `value1` is 1.
bool OpensEventChapter(const std::vector<CampaignInfo::Info>& campaigns, int chapter, int kind) {
  return std::ranges::any_of(campaigns, [&](const CampaignInfo::Info& campaign) {
    return campaign.type == CampaignType::OpeenEventStory && campaign.value1 == kind + 1 &&
           campaign.value2 == chapter;
  });
}

// Collects both ends of each main story campaign. A 0 means that no chapter is named and is
// skipped, or it would always win as the first chapter. Campaigns (5, 7) and (3, 0) give 5, 7, 3:
// first 3, last 7.
std::vector<MainScenarioChapterId> NamedMainChapters(const std::vector<CampaignInfo::Info>& campaigns) {
  std::vector<MainScenarioChapterId> chapters;
  for (const CampaignInfo::Info& campaign : campaigns) {
    if (campaign.type != CampaignType::OpenMainStory) continue;
    for (const int chapter : {campaign.value1, campaign.value2}) {
      if (chapter != 0) chapters.push_back(MainScenarioChapterId{chapter});
    }
  }
  return chapters;
}

}  // namespace

bool CampaignInfo::Info::CheckOpen() const { return InPeriod(start_time, end_time, Including::BothEnds); }

CampaignInfo::CampaignInfo(const Json& home_answer) {
  for (const Json& entry : DataManager::OptionalItems(home_answer, "campaigns")) {
    // Without an end time a campaign never ends; missing numbers become 0.
    campaignList.push_back(
        {.id = entry.Get("id", 0),
         .type = entry.Get("campaign_type", CampaignType{}),
         .start_time = DataManager::GetDateTimeFromJsonData(entry, "start_time"),
         .end_time = DataManager::GetDateTimeFromJsonData(entry, "end_time", DateTime::Max()),
         .value1 = entry.Get("value1", 0),
         .value2 = entry.Get("value2", 0)});
  }
}

bool CampaignInfo::CheckCampaign(CampaignType type) const {
  return std::ranges::count(campaignList, type, &Info::type) > 0;
}

bool CampaignInfo::IsStoryCampaignOpen() const {
  return std::ranges::any_of(campaignList, [](const Info& campaign) {
    return (campaign.type == CampaignType::OpenMainStory || campaign.type == CampaignType::OpeenEventStory) &&
           campaign.CheckOpen();
  });
}

// Only the first chapter matches: for a campaign from 5 to 7, 5 does, but 6 and 7 don't.
bool CampaignInfo::IsCampaignMainStoryChapterId(MainScenarioChapterId first_chapter) const {
  return std::ranges::any_of(campaignList, [&](const Info& campaign) {
    return campaign.type == CampaignType::OpenMainStory && campaign.value1 == ToInt(first_chapter);
  });
}

MainScenarioChapterId CampaignInfo::GetOpenMainStoryFirstChapterId() const {
  const auto chapters = NamedMainChapters(campaignList);
  // The minimum of an empty range is undefined, hence the check.
  return chapters.empty() ? MainScenarioChapterId{} : std::ranges::min(chapters);
}

// First chapters take part too, so a lone campaign (3, 0) has 3 as its first and its last chapter.
MainScenarioChapterId CampaignInfo::GetOpenMainStoryLastChapterId() const {
  const auto chapters = NamedMainChapters(campaignList);
  return chapters.empty() ? MainScenarioChapterId{} : std::ranges::max(chapters);
}

// The kind of list doesn't matter here, only the chapter.
bool CampaignInfo::IsCampaignEventStoryChapterId(int chapter) const {
  return std::ranges::count(GetOpenEventStoryList(), chapter, &Info::value2) > 0;
}

bool CampaignInfo::IsOpenCampaignEventStoryChapterIdAndType(int chapter, int kind) const {
  return OpensEventChapter(GetOpenEventStoryList(), chapter, kind);
}

bool CampaignInfo::IsCampaignEventStoryChapterIdAndType(int chapter, int kind) const {
  return OpensEventChapter(campaignList, chapter, kind);
}

std::vector<CampaignInfo::Info> CampaignInfo::GetOpenEventStoryList() const {
  std::vector<Info> open;
  for (const Info& campaign : campaignList) {
    if (campaign.type == CampaignType::OpeenEventStory && campaign.CheckOpen()) open.push_back(campaign);
  }
  return open;
}

}  // namespace velumen
