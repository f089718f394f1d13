#pragma once

#include <span>

#include "engine/templates/Link.h"
#include "game/battle/model/MissionCharacterInfo.h"

namespace velumen {

struct BattleDisaster;
class CanvasGroup;
class DuelCameraman;
class Image;
class MissionDisasterClosingCutIn;

/// The end of every battle, of a mission and of the tower alike: a band announces the duel, the screen
/// splits, both sides fire, all turns white, and a Disaster is seen to fall or to change. It takes 8.85 s
/// until that.
class MissionLeaderBattleView : public Component {
 public:
  /// The halves hide what is behind them; the white hides the halves; the halves have gone.
  Event<> OnCovers, OnWhitedOut, OnOver;

  /// First the own side, then one of the two others.
  void Initialize(const MissionCharacterInfo& leader, std::span<const MissionCharacterInfo> team);
  void SetRival(const MissionCharacterInfo& leader, std::span<const MissionCharacterInfo> team);
  void SetDisaster(const BattleDisaster& disaster);
  /// Its magic joins the finish.
  void SetPositionWon(PositionType position) { won.push_back(finishes.at(LaneOf(position))); }

  void PlayAnimation();
  void SkipToResult() { Node().SetActive(false); }

 private:
  void PlayBand();
  void Split();

  Link<Object> halves{this, "halves"}, cameramen{this, "cameramen"}, clash{this, "clash"};
  TemplateLink ownHalf{this, "ownHalf"}, rivalHalf{this, "rivalHalf"}, disasterHalf{this, "disasterHalf"};
  Links<Image> borders{this, "border"};
  Link<Object> leaderBattleBand{this, "leaderBattleBand"};
  Link<CanvasGroup> leaderBattleBandImage{this, "leaderBattleBandImage"};
  Link<Object> leaderCharParent{this, "leaderCharParent"}, battleCharParent{this, "battleCharParent"};
  Link<Object> battleFinishBase{this, "battleFinishBase"}, scraps{this, "scraps"};
  Links<Object> finishes{this, "battleFinish"};
  Link<Image> fade1{this, "fullScreenFinalFadeImage1"}, fade2{this, "fullScreenFinalFadeImage2"};
  std::vector<Ref<DuelCameraman>> sides;
  std::vector<Ref<Object>> won;
  Ref<MissionDisasterClosingCutIn> disasterClosingCutIn;
};

/// For the words on a band: they rush in, nearly stand in the middle, and rush out.
Curve CrossingEase();

}  // namespace velumen
