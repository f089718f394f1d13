#pragma once

#include <string>
#include <vector>

#include "engine/values/DateTime.h"
#include "game/data/DataManager.h"

namespace velumen {

class Json;

enum class CampaignId : int { None };

/// Where the button of a campaign's page leads. The numbers are the server's.
enum class LinkId : int {
  None,
  Home,
  ScenarioCardSelect,
  MissionStage,
  Disaster,
  MissionTop,
  StorySelect,
  Party,
  CardGrow,
  MiniCharacterGrow,
  FriendTop,
  HomeMenu,
  Gacha,
  News,
  EventTop,
  Task,
  NormalManaStoneShop,
  PassManaStoneShop,
  PackManaStoneShop,
  ItemShop,
  MagicalHouseTop,
  Cooking,
  IndoorTraining,
  MagicalHouseMap,
  Url,
  StampRally,
  EventStory,
  SageReport,
};

/// The promotions that have a window of their own. What campaigns change in the rules is in `CampaignInfo`.
class CampaignPageInfo {
 public:
  /// A page: one banner in the window. Both ends belong to its period.
  struct ChildInfo {
    int OrderNo = 0;
    DateTime StartTime, EndTime;
    velumen::LinkId LinkId{};
    std::string LinkOption;  ///< an id or an address
    std::string BannerImageFileName;
    std::string ButtonText;

    bool HasStarted() const;
    bool HasEnded() const;
  };

  struct TitleInfo {
    velumen::CampaignId CampaignId{};
    DateTime StartTime, EndTime;
    std::string HomeButtonFileName, BgFileName, LogoFileName;
    std::vector<ChildInfo> CampaignPages;

    /// By their numbers, those that have ended last.
    std::vector<ChildInfo> OrderedPages() const;
  };

  CampaignPageInfo() = default;
  /// A title or page that can't be read is left out.
  explicit CampaignPageInfo(const Json& home_answer);

  /// Of those that have not ended, the one that starts first. Its id is `None` if there is none.
  TitleInfo GetActiveCampaignList() const;

 private:
  std::vector<TitleInfo> titles;
};

namespace DataManager {
inline CampaignPageInfo& campaign_page_info() { return Record<CampaignPageInfo>(); }
}  // namespace DataManager

}  // namespace velumen
