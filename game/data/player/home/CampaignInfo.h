#pragma once

#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"
#include "game/data/Ids.h"

namespace velumen {

class Json;

enum class CampaignType : int {
  OpenMainStory = 7,
  RikaidoItemDropUp = 9,
  OpeenEventStory = 11,
  Omikuji = 12
};

/// The campaigns that run or are announced. One that has ended stays until the next home answer.
struct CampaignInfo {
  struct Info {
    int id = 0;
    CampaignType type{};
    DateTime start_time;
    DateTime end_time = DateTime::Max();
    int value1 = 0;  ///< main story: the first chapter; event story: the kind of list, from 1
    int value2 = 0;  ///< main story: the last chapter, or 0; event story: the chapter

    /// Both ends belong to it.
    bool CheckOpen() const;
  };
  std::vector<Info> campaignList;

  CampaignInfo() = default;
  explicit CampaignInfo(const Json& home_answer);

  /// Whether there is one, open or not.
  bool CheckCampaign(CampaignType type) const;
  bool IsStoryCampaignOpen() const;

  // Of the main story's campaigns, open or not. The ends are 0 if there is none.
  bool IsCampaignMainStoryChapterId(MainScenarioChapterId first_chapter) const;
  MainScenarioChapterId GetOpenMainStoryFirstChapterId() const;
  MainScenarioChapterId GetOpenMainStoryLastChapterId() const;

  // Of the event stories' campaigns. `kind` is that of the list, from 0.
  std::vector<Info> GetOpenEventStoryList() const;
  bool IsOpenEventStory() const { return !GetOpenEventStoryList().empty(); }
  /// Only while it is open.
  bool IsCampaignEventStoryChapterId(int chapter) const;
  bool IsOpenCampaignEventStoryChapterIdAndType(int chapter, int kind) const;
  /// Open or not.
  bool IsCampaignEventStoryChapterIdAndType(int chapter, int kind) const;
};

namespace DataManager {
inline CampaignInfo& campaign_info() { return Record<CampaignInfo>(); }
}  // namespace DataManager

}  // namespace velumen
