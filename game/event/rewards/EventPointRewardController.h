#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/event/data/RewardLadder.h"

namespace velumen {

class CellList;
class Label;
class StallButton;

/// The ladder of the event's points, or that of its votes with the button that casts them.
class EventPointRewardController : public Component {
 public:
  void InitEventPointReward();
  void InitVoteEventPointReward();

 private:
  void ShowLadder(const RewardLadder& ladder, int count, bool isVote);
  void LayOut(bool isVote);
  void OnVoteButton() { Start(Vote()); }
  Routine Vote();
  Routine ShowReached(LadderRung rung);

  Link<CellList> list{this, "rewardList"};
  Link<Object> scrollBgTrans{this, "scrollBg"};
  Link<Label> titleText{this, "listTitle"};
  Link<Object> nowGetPointPos{this, "nowGetPointPos"};
  Link<Label> nowGetItemText{this, "nowGetItemText"}, nowGetPointText{this, "nowGetPointText"};
  Link<Object> voteButtonObj{this, "voteButtonObj"};
  Link<StallButton> voteButton{this, "voteButton"};
  Link<Label> nowVoteItemText{this, "nowVoteItemText"};
  Operation on_vote{this, "OnVoteButton", &EventPointRewardController::OnVoteButton};
  int topNum = -1;  // the last rung that is done
};

}  // namespace velumen
