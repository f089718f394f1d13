/*
 * Declares the view that shows an event's points and rewards and offers the ways into it. The
 * links, settings and operations are tied to their counterparts by the names in quotes, so
 * renaming one side breaks the tie. Init runs SwitchScreenUIs, which drives the private Show
 * methods; a caller that only wants fresh figures uses SwitchScreenUIs directly. Apart from these
 * ties the view keeps a single flag of its own.
 */
#pragma once

#include "engine/templates/Link.h"
#include "game/event/screen/EventTopViewBase.h"

namespace velumen {

class EventFavourites;
class Image;
class Label;
class VoteTeamFrame;

/// Logo, points and the next reward, and the buttons that lead into the event.
class EventTopView : public EventTopViewBase {
 public:
  // Connects the buttons that the controller answers; the three that the view answers itself are
  // the operations at the end of the class.
  void Build() override;
  void Init() override;
  /// All that may have changed since: also the event may have ended.
  void SwitchScreenUIs();

 private:
  /// The exclamation mark says that the player has enough for a vote, a draw or a roll.
  void RefreshBikkuriMark();
  void ShowKindButton();
  void ShowNextReward();
  // Lowers selectEventWinRefreshFlag whatever is passed, so the flag must be read before the call.
  void ShowSelectMultipleRreplayWin(bool show);
  void ShowFinish();
  void SwitchTeamIcon(int teamNo);
  void CheckVoteInterimWindow();
  Ref<Object> WinParent() const;

  void OnItemShopButton();
  void OnMissionButton();
  void OnReprintEventButton();

  Link<Image> eventLogoImg{this, "eventLogoImg"}, itemIconImage{this, "itemIconImage"};
  Link<Label> eventPeriodText{this, "eventPeriodText"};
  Link<Label> allPointNameText{this, "allPointNameText"}, allPointCountText{this, "allPointCountText"};
  Link<EventFavourites> favourites{this, "favourites"};
  // Everything under pointRewardParent is destroyed at each refresh, so nothing lasting may be
  // placed there.
  Link<Object> nextPointRewardPos{this, "nextPointRewardPos"}, pointRewardParent{this, "pointRewardParent"};
  Link<Label> nextRewardTitle{this, "nextRewardTitle"};
  Link<Label> pointRewardCountText{this, "pointRewardCountText"};
  Link<Object> eventFinishPos{this, "eventFinishPos"};
  Link<Label> eventFinishText{this, "eventFinishText"};
  Link<Object> eventStoryButton{this, "eventStoryButton"};
  // The name in quotes differs from the field's here, as it does for itemShopButtonPos.
  Link<Object> missionButtonPos{this, "missionButton"};
  Link<Label> missionButtonText{this, "missionButtonText"};
  Link<Object> itemShopButtonPos{this, "itemShopButton"},
      itemShopButtonGrayOut{this, "itemShopButtonGrayOut"};
  Link<Image> itemShopIcon{this, "itemShopIcon"};
  Link<Label> itemShopText{this, "itemShopText"};
  Link<Object> bikkuriObj{this, "bikkuriObj"};
  Link<VoteTeamFrame> teamIconFrameImage{this, "teamIconFrameImage"};
  Link<Object> myTeamImage{this, "myTeamImage"}, winnerTeamImage{this, "winnerTeamImage"};
  Link<Object> multipleRreplayIcon{this, "multipleRreplayIcon"};
  Link<Object> multipleRreplayCountRect{this, "multipleRreplayCountRect"};
  Link<Label> multipleRreplayCountText{this, "multipleRreplayCountText"};
  Link<Object> selectMultipleRreplayWin{this, "selectMultipleRreplayWin"};
  Link<Object> selectEventText{this, "selectEventText"}, finishEventText{this, "finishEventText"};
  Link<Object> eventTokkouPassImage{this, "eventTokkouPassImage"};
  Link<Label> eventTokkouPassText{this, "eventTokkouPassText"};
  Link<Object> veloriCopyrightText{this, "veloriCopyrightText"};
  // The first is the kind button's place for all but a vote, the second that of the team icon once
  // a winner is known.
  Setting<Vec2> stallButtonAt{this, "stallButtonAt"}, winnerAt{this, "winnerAt"};
  Operation on_item_shop{this, "OnItemShopButton", &EventTopView::OnItemShopButton};
  Operation on_mission{this, "OnMissionButton", &EventTopView::OnMissionButton};
  Operation on_reprint{this, "OnReprintEventButton", &EventTopView::OnReprintEventButton};

  // Matters when the points already reach the last rung: without it the window for choosing would
  // open again right after the choice.
  bool selectEventWinRefreshFlag = false;  // a re-run has just been chosen
};

}  // namespace velumen
