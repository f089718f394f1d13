#pragma once

// The two ranking pages of the reward window. No event that a server sends today has a ranking, so only their
// showings fill them.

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
};

/// The players by their places, below the player's own line.
class EventRankingController : public Component {
 public:
  void InitEventRanking(const EventRankingEntry& self, std::vector<EventRankingEntry> players);
  void ClearRankingInfo();

 private:
  void OnTop100Button();
  void OnMyRankingButton();

  Link<Image> myCharaIcon{this, "myCharaIcon"}, crownImage{this, "myCrown"};
  Link<Label> userNameText{this, "myName"}, userRankingText{this, "myRanking"}, pointText{this, "myPoints"};
  Link<CellList> list{this, "rankingList"};
  Link<Object> filled{this, "rankingContent"};
  Operation on_top{this, "OnTop100Button", &EventRankingController::OnTop100Button};
  Operation on_mine{this, "OnMyRankingButton", &EventRankingController::OnMyRankingButton};
  int my_row = 0;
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
