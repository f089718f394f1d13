#pragma once

// The two ranking pages of the reward window. No event that a server sends today has a ranking, so only their
// showings fill them.

#include <functional>
#include <string>
#include <vector>

#include "engine/templates/Link.h"
#include "game/data/Ids.h"

namespace velumen {

class CellList;
class Image;
class Label;

struct EventRankingEntry {
  std::string uniqueId, username, comment;
  int pos = 0, point = 0;
  MissionCharaId chara_id{};
  int mission_chara_rank = 0;
  ShougouId shougo_id{};
  int sage_class_num = 0;
};

/// The players by their places, below the player's own line.
class EventRankingController : public Component {
 public:
  /// Gives the players of a sage class.
  using Source = std::function<std::vector<EventRankingEntry>(int page)>;
  /// Shows the page of the player's own class.
  void InitEventRanking(const EventRankingEntry& self, Source players);
  void ClearRankingInfo();

 private:
  void LoadPage();
  /// They load the page again; only the first and the last page are left, and without loading.
  void OnLeftButton();
  void OnRightButton();
  void OnTop100Button();
  void OnMyRankingButton();

  Link<Image> myCharaIcon{this, "myCharaIcon"}, crownImage{this, "myCrown"};
  Link<Label> userNameText{this, "myName"}, userRankingText{this, "myRanking"}, pointText{this, "myPoints"};
  Link<CellList> list{this, "rankingList"};
  Link<Object> filled{this, "rankingContent"};
  Operation on_top{this, "OnTop100Button", &EventRankingController::OnTop100Button};
  Operation on_mine{this, "OnMyRankingButton", &EventRankingController::OnMyRankingButton};
  Operation on_left{this, "OnLeftButton", &EventRankingController::OnLeftButton};
  Operation on_right{this, "OnRightButton", &EventRankingController::OnRightButton};
  Source source;
  std::string userUniqueId;
  int showRankingPage = 0, my_row = 0;
};

/// What each place wins.
class EventRankingRewardController : public Component {
 public:
  struct Prize {
    int rank = 0;
    RewardGroupId reward{};
    int point = 0;
  };
  void InitEventRankingReward(const EventRankingEntry& self, std::vector<Prize> prizes);
  void ClearEventRankingReward() { InitEventRankingReward({}, {}); }

 private:
  Link<Label> nowRankingText{this, "nowRankingText"}, nowGetPointText{this, "nowRankingPoints"};
  Link<CellList> list{this, "prizeList"};
};

}  // namespace velumen
