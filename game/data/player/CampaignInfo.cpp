/*
 * Turns the "campaigns" of a home answer into a list and answers questions about it. Entries are
 * kept whatever their period, so being in the list does not mean being open: the period is
 * compared anew at each query that goes through `CheckOpen`.
 */
#include "game/data/player/CampaignInfo.h"

#include <algorithm>

#include "game/data/AnswerReaders.h"
#include "game/data/tables/Period.h"

namespace velumen {

bool CampaignInfo::Info::CheckOpen() const { return InPeriod(start_time, end_time, Including::BothEnds); }

CampaignInfo::CampaignInfo(const Json& home_answer) {
  for (const Json& entry : DataManager::OptionalItems(home_answer, "campaigns")) {
    // The fallback for the end is the latest possible time, so a campaign without one stays open
    // once it has begun.
    campaignList.push_back(
        {.id = entry.Get("id", 0),
         .type = entry.Get("campaign_type", CampaignType{}),
         .start_time = DataManager::GetDateTimeFromJsonData(entry, "start_time"),
         .end_time = DataManager::GetDateTimeFromJsonData(entry, "end_time", DateTime::Max()),
         .value1 = entry.Get("value1", 0),
         .value2 = entry.Get("value2", 0)});
  }
}

// Looks at the type alone: it is also true before the campaign starts and after it ends.
bool CampaignInfo::CheckCampaign(CampaignType type) const {
  return std::ranges::count(campaignList, type, &Info::type) > 0;
}

bool CampaignInfo::IsStoryCampaignOpen() const {
  return std::ranges::any_of(campaignList, [](const Info& campaign) {
    return (campaign.type == CampaignType::OpenMainStory || campaign.type == CampaignType::OpeenEventStory) &&
           campaign.CheckOpen();
  });
}

std::vector<CampaignInfo::Info> CampaignInfo::GetOpenEventStoryList() const {
  std::vector<Info> open;
  for (const Info& campaign : campaignList) {
    if (campaign.type == CampaignType::OpeenEventStory && campaign.CheckOpen()) open.push_back(campaign);
  }
  return open;
}

}  // namespace velumen
