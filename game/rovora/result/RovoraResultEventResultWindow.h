#pragma once

#include "engine/templates/Link.h"
#include "engine/time/Routine.h"
#include "game/rovora/climb/Climb.h"

namespace velumen {

class Image;
class Label;
class ScrollView;
class RovoraEventSympathyView;
namespace Ikusei {
class ResultItem;
}

/// The result's first page: league points, jewels, trust and chests, as `rovoraDungeonInfo()` has them. They
/// are counted up and opened one after another; a touch skips ahead.
class RovoraResultEventResultWindow : public Component {
 public:
  /// `league_border`: where the class ended in which the climb began.
  void Initialize(const Climb& climb, int league_border);
  Task ShowAnim();

 private:
  void DrownJewel(const Climb& climb);
  void DrownBeast(const Climb& climb);
  void DrownItems();
  void ShowLeague(int sage_class, int score, int border);
  void ShowSympathy(int total_exp);
  Task ResultLeagueAnim();
  Task ResultSympathyAnim();
  Task RewardAnim();
  void OnTouchScreen();

  Link<Label> keySettingText{this, "keyRate"}, leagueRankText{this, "leagueClass"},
      leagueScoreText{this, "leagueScore"}, getLeagueScoreText{this, "leagueGain"};
  Link<Image> leagueRankImage{this, "crown"}, leagueBarImage{this, "leagueGauge/fill"},
      beastImage{this, "beastImage"};
  Link<Label> jewelText{this, "jewels/amount"}, jewelAmountText{this, "jewelSum"},
      beastSympathyText{this, "trust/amount"};
  Link<Object> jewelBeastBonus{this, "jewelBlessing"}, jewelTokkouBonus{this, "jewelBonus"},
      beastBless{this, "trustBlessing"};
  Link<Object> beastObj{this, "beast"}, itemParent{this, "boxes"}, effectSkipButton{this, "effectSkipButton"};
  Link<ScrollView> chests{this, "chests"};
  Link<RovoraEventSympathyView> sympathyView{this, "sympathy"};
  TemplateLink specialHalo{this, "specialHalo"};
  Operation touch{this, "Touch", &RovoraResultEventResultWindow::OnTouchScreen};

  std::vector<Ref<Ikusei::ResultItem>> boxes;  // the special ones first
  int nextLeagueScoreBefore = 0;
  bool is_skipped = false;
  Tween resultSeq, itemSeq;
};

}  // namespace velumen
