#pragma once

#include <string>
#include <vector>

#include "game/data/DataManager.h"

namespace velumen {

class Json;

/// Where a banner of the main screen leads. The server may send others; those lead nowhere.
enum class HomeBannerLink : int {
  Gacha = 1,
  Event,
  Item_shop,
  EventResin,  ///< a training spot
  EventMission,
  Url,
  None,
  Oshirase,  ///< news
  Cooking,
  Party,
  MagicalHouse,
  IndoorTraining,
  StampRally,
  EventStory,
};

/// The banners of the main screen, in their order.
class HomeBannerInfo {
 public:
  struct Info {
    int id = 0;
    int no = 0;
    HomeBannerLink type{};
    std::string linkID;  ///< an id or an address
  };

  HomeBannerInfo() = default;
  explicit HomeBannerInfo(const Json& home_answer);

  const std::vector<Info>& GetList() const { return info_list; }
  Info GetInfoById(int id) const;

 private:
  std::vector<Info> info_list;
};

/// The banners of the news window, in their order.
class NewsBannerInfo {
 public:
  struct Info {
    int id = 0;
    int link = 1;  ///< the id of the news that it opens
    int no = 1;
  };

  NewsBannerInfo() = default;
  explicit NewsBannerInfo(const Json& home_answer);

  const std::vector<Info>& GetList() const { return info_list; }
  Info GetInfoById(int id) const;

 private:
  std::vector<Info> info_list;
};

namespace DataManager {
inline HomeBannerInfo& home_banner_info() { return Record<HomeBannerInfo>(); }
inline NewsBannerInfo& news_banner_info() { return Record<NewsBannerInfo>(); }
}  // namespace DataManager

}  // namespace velumen
