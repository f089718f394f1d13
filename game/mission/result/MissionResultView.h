/*
 * Declares the result page, whose state passes from a preparing call to an animated one. The
 * counting methods share rankInfo, the drop methods share itemCanvasGroups, and resultSeq ties all
 * the steps together so that one tap can finish them.
 */
#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Tween.h"
#include "game/battle/scene/MissionResultScreen.h"
#include "game/data/tables/rewards/RankTable.h"

namespace velumen {

class CanvasGroup;
class Image;
class Label;
class MiniStand;

class MissionResultDetailView;
class MissionResultWindow;

/// What the last battle has earned. It counts experience and league points up, lets the finds appear,
/// and opens the windows that follow; a tap cuts that short.
class MissionResultView : public MissionResultScreen {
 public:
  // Call this before Animate; it leaves the page hidden.
  void Initialize(Callback<> finish) override;
  void Animate() override;

 private:
  void ShowTroupe();
  void ShowDrops();
  void LayOutDrops();
  // Takes a total, not a gain, and expects it to grow from call to call, as rankInfo only moves on
  // when the bar is full.
  void ShowExp(int exp);
  void RankUp(int exp);
  // Takes the points gained so far, from 0 to the battle's whole gain, and works out which class
  // they belong to.
  void ShowLeague(int gained);
  void ShowClass(int sage_class, int score, int next_score);
  void OpenWindow();
  void OpenMissionTutorial();

  void OnClickTouchScreen() { resultSeq.Complete(); }
  void OnClickDetailButton();
  void OnClickOKButton();

  Link<Image> backdrop{this, "backdrop"}, expBar{this, "expBar"}, leagueBar{this, "leagueBar"},
      sageClassBase{this, "crown"};
  Link<Label> title{this, "resultTitle"}, getUserExp{this, "expGained"}, userRank{this, "rank"},
      expRemaining{this, "expLeft"};
  Link<Label> expRateBonus{this, "expRate"}, sageClassNum{this, "classText"},
      leagueScore{this, "leagueScore"}, getLeagueScore{this, "leagueGained"};
  Link<Label> consencutiveLeagueBonus{this, "streakBonus"}, scoreLeagueBonus{this, "winBonus"};
  Link<Label> missionPoint{this, "pointsHeld"}, getMissionPointText{this, "pointsGained"}, en{this, "coins"};
  Link<Image> pointIcon{this, "pointIcon"}, coinIcon{this, "coinIcon"};
  Link<CanvasGroup> rankUp{this, "rankUp"}, infoView{this, "info"};
  Link<Object> RankMax{this, "rankMax"}, growthPointObject{this, "points"}, itemParent{this, "drops"},
      confetti{this, "confetti"};
  Link<Object> touchScreen{this, "skipCount"}, okButton{this, "leaveButton"};
  Links<MiniStand> troupe{this, "doll"};
  Link<MissionResultDetailView> detailView{this, "details"};
  Link<MissionResultWindow> resultWindow{this, "windows"};
  Operation skip{this, "OnClickTouchScreen", &MissionResultView::OnClickTouchScreen};
  Operation detail{this, "OnClickDetailButton", &MissionResultView::OnClickDetailButton};
  Operation ok{this, "OnClickOKButton", &MissionResultView::OnClickOKButton};

  Callback<> onFinish;
  // rankUpImageSeq is separate from resultSeq because a new rank may restart it in the middle of
  // the count.
  Tween resultSeq, rankUpImageSeq;
  // Filled by ShowDrops, counted by LayOutDrops and faded in by Animate, in the order of the
  // drops.
  std::vector<Ref<CanvasGroup>> itemCanvasGroups;
  RankTable::RankInfo rankInfo;  ///< the one that is shown
  // The first is still true until the rank-up voice has been started; the second is true from then
  // until the voice's callback comes.
  bool rankUpVoiceFlag = true, playingRankUpVoice = false;
};

}  // namespace velumen
